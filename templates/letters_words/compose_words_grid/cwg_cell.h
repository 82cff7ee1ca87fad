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

/// One of the nine cells: a letter, a word or a picture.
class CWGCell final : public BaseOption {
public:
    void Populate(const GridCell& cell);
    void Press(); // bound to the button: it lights up until the page is won or something else was wrong
    void PlayWrongState() override;   // only pressed cells: they tremble and are free again
    void PlayCorrectState() override; // only those on the line
    bool IsPressed() const { return isPressed; }

private:
    void Light(Colour colour);
    void ResetUI();
    void SetPressed(bool pressed);

    Needed<Text> _cellText;
    Needed<ImageCache> _cellImage;
    Needed<Button> _button;
    Needed<Graphic> _imageComponent; // the rim of light
    Ref<Object> _sparkle;
    Colour _selectionColor;
    bool isPressed = false;

    DESCRIBE(CWGCell, BaseOption, _cellText, _cellImage, _button, _imageComponent, _sparkle, _selectionColor, Press)
};

}
