#pragma once
#include "values.h"

namespace engine {

/// What the child looks at, in units: 1536 high on every device, origin at the bottom left.
class Screen {
public:
    static float Width();
    static constexpr float Height() { return 1536; }
    static Point Size() { return {Width(), Height()}; }
    /// Whether it has the shape of a phone: wider than 1.61 times its height, on a laptop 1.75 times. This stays so
    /// until the next scene, as the present one was laid out for this shape. If the window becomes too narrow for it
    /// (1.61 for a phone, 4:3 for a tablet), there are bars above and below.
    static bool IsWide();
    static Point Pixels(); // without the bars
    static float PixelsInAUnit() { return Pixels()._y / Height(); }
    static Point At(Point partOfWindow); // from its lower left corner
    /// How large a finger is in units, compared with a tablet: 2 on a phone of half the tablet's height. All tolerances
    /// for touches grow with it.
    static float FingerSize();

    // Called by the window:
    static void SetPixels(int width, int height); // chooses the shape
    static void Resize(int width, int height);    // keeps the shape
    static void SetMillimetres(float height);     // 0 if the device doesn't tell; then it counts as a tablet
    static float Millimetres();
};

}
