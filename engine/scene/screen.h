#pragma once
#include "values.h"

namespace engine {

/// What the child looks at, in units: 1536 high on every device, origin at the bottom left.
class Screen {
public:
    static float Width();
    static constexpr float Height() { return 1536; }
    static Point Size() { return {Width(), Height()}; }
    /// A phone: wider than 1.61 times its height. It stays so until the next scene: what stands on the screen was laid
    /// out for this shape. A window that is narrower than that, or than a 4:3 tablet, gets bars above and below.
    static bool IsWide();
    static Point Pixels(); // without the bars
    static float PixelsInAUnit() { return Pixels()._y / Height(); }
    static Point At(Point partOfWindow); // from its lower left corner
    /// A finger doesn't shrink with the glass: so many times as many units as on a tablet does it take here, 2 on a
    /// phone of half its height. What a hand may miss by grows with it.
    static float FingerSize();

    // By the window:
    static void SetPixels(int width, int height); // chooses the shape
    static void Resize(int width, int height);    // keeps it
    static void SetMillimetres(float height);     // 0: the device doesn't tell, and counts as a tablet
    static float Millimetres();
};

}
