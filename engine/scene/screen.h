#pragma once
#include "values.h"

namespace engine {

/// The area in which the app is drawn. It is measured in units: on every device it is 1536 units high, and (0, 0) is
/// its lower left corner.
class Screen {
public:
    static float Width();
    static constexpr float Height() { return 1536; }
    static Point Size() { return {Width(), Height()}; }
    /// Returns true if the screen has the shape of a phone: its width is more than 1.61 times its height or, on a
    /// laptop, 1.75 times. The answer only changes when the next scene is loaded, because the present scene was laid
    /// out for one shape. If somebody makes the window too narrow for the present scene, bars appear above and below
    /// it. A wide scene needs a width of at least 1.61 times the height, and any other scene 4/3 times.
    static bool IsWide();
    static Point Pixels(); // size in pixels, without the bars
    static float PixelsInAUnit() { return Pixels()._y / Height(); }
    /// Converts a place in the window to units. In the window, (0, 0) is the lower left corner and (1, 1) the upper
    /// right.
    static Point At(Point partOfWindow);
    /// Returns how large a finger is in units, compared with a finger on a tablet: 1 on a tablet, 2 on a phone that is
    /// half as high. All tolerances for touches are multiplied by this.
    static float FingerSize();

    // Called by the window:
    static void SetPixels(int width, int height); // also decides whether the screen IsWide()
    static void Resize(int width, int height);    // leaves IsWide() as it is
    static void SetMillimetres(float height);     // real height of the window; if it is 0 (unknown), FingerSize() is 1
    static float Millimetres();
};

}
