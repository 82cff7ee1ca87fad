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
    /// Returns true if the present scene is laid out for a wide screen, such as a phone's. This is decided when the
    /// scene is loaded: a screen is wide if its width is more than 1.61 times its height or, on a laptop, 1.75 times.
    /// The layout stays the same until the next scene is loaded, even if somebody changes the shape of the window. If
    /// the window is too narrow for the layout, bars appear above and below the scene.
    static bool IsWide();
    static Point Pixels(); // size in pixels, without the bars
    static float PixelsInAUnit() { return Pixels()._y / Height(); }
    /// Converts a place in the window to units. In the window, (0, 0) is the lower left corner and (1, 1) the upper
    /// right.
    static Point At(Point partOfWindow);
    /// Returns the factor by which all tolerances for touches are multiplied. A finger covers a larger part of a small
    /// screen than of a large one. So the factor is 1 on a tablet, and 2 on a phone that is half as high.
    static float FingerSize();

    // Called by the window:
    static void SetPixels(int width, int height); // also decides whether the screen IsWide()
    static void Resize(int width, int height);    // leaves IsWide() as it is
    static void SetMillimetres(float height);     // real height of the window; if it is 0 (unknown), FingerSize() is 1
    static float Millimetres();
};

}
