#pragma once
#include "values.h"

namespace engine {

/// What the child looks at, in units: 1536 high on every device, origin at the bottom left.
class Screen {
public:
    static float Width();
    static constexpr float Height() { return 1536; }
    static Point Size() { return {Width(), Height()}; }
    /// Whether the screen has the shape of a phone: wider than 1.61 times its height, or on a laptop, 1.75 times. The
    /// answer only changes with the next scene, because the present scene was laid out for one shape. If the window
    /// becomes too narrow for the scene (below 1.61 for a wide one, 4:3 for others), there are bars above and below.
    static bool IsWide();
    static Point Pixels(); // size without the bars
    static float PixelsInAUnit() { return Pixels()._y / Height(); }
    static Point At(Point partOfWindow); // the units at a place in the window: (0, 0) is lower left, (1, 1) upper right
    /// How large a finger is in units, compared with a tablet: 2 on a phone of half the tablet's height. All tolerances
    /// for touches grow with it.
    static float FingerSize();

    // Called by the window:
    static void SetPixels(int width, int height); // also decides whether the screen IsWide()
    static void Resize(int width, int height);    // leaves IsWide() as it is
    static void SetMillimetres(float height);     // 0 if the device doesn't tell; then it counts as a tablet
    static float Millimetres();
};

}
