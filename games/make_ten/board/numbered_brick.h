#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/make_ten/look/themed.h"

namespace engine {
class Graphic;
class Image;
class Text;
}

namespace make_ten {

/// A brick with a number. It is on the board, or still in a figure, which is a group of bricks that the child drags
/// onto the board.
class NumberedBrick final : public Themed, public HearsClick {
public:
    int Number() const { return number; }
    void SetNumber(int value);
    void SetColorIndex(int value);
    void HideNumber();

    /// Moves the brick along this route, and then destroys it. The places are relative to the brick's parent object.
    Routine Walk(std::vector<Point> route);
    void Merge();  // plays an animation; call it after other bricks have slid into this brick
    void Vanish(); // plays an animation, then destroys the brick

    Event<> PointerClick;
    void HearClick(const PointerEvent&) override { PointerClick.Raise(); }

private:
    void Wear(const ThemePreset& theme) override;

    int number = 1;
    int colorIndex = 0;
    float moveDuration = 0.08f; // seconds from cell to cell
    Needed<Text> label;
    Needed<Image> labelImage;
    Needed<Graphic> _face;

    DESCRIBE(NumberedBrick, Themed, moveDuration, label, labelImage, _face)
};

}
