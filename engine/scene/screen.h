#pragma once
#include "values.h"

namespace engine {

/// What the child looks at, in units: 1536 high on every device, origin at the bottom left.
class Screen {
public:
    static float Width();
    static constexpr float Height() { return 1536; }
    static Point Size() { return {Width(), Height()}; }
    static bool IsWide(); // a phone: wider than 1.61 times its height
    static Point Pixels();
    static float PixelsInAUnit() { return Pixels()._y / Height(); }

    static void SetPixels(int width, int height); // by the window
};

}
