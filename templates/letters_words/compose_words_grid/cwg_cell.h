#pragma once
#include "content/activity/options/base_option.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class Text;
}
class ImageCache;
struct GridCell;

namespace compose_words_grid {

/// One of the nine cells of a grid. It shows a letter, a word or a picture.
class CWGCell final : public BaseOption {
public:
    void Populate(const GridCell& cell);
    /// Called when the child taps the cell. The cell is highlighted until all answers are found, or until the child
    /// taps a wrong cell.
    void Press();
    void PlayWrongState() override;   // does nothing unless the cell is highlighted
    void PlayCorrectState() override; // does nothing unless the cell is one of the answers
    bool IsPressed() const { return isPressed; }

private:
    void Light(Colour colour);
    void ResetUI();
    void SetPressed(bool pressed);

    Needed<Text> _cellText;
    Needed<ImageCache> _cellImage;
    Needed<Button> _button;
    Needed<Graphic> _imageComponent; // shown around the cell while it is highlighted
    Ref<Object> _sparkle;
    Colour _selectionColor;
    bool isPressed = false;

    DESCRIBE(CWGCell, BaseOption, _cellText, _cellImage, _button, _imageComponent, _sparkle, _selectionColor, Press)
};

}
