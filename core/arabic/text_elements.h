#pragma once
#include "engine/text/text.h"

namespace engine {
class Button;
}

/// A label that shows its Arabic text without marks. While the app is in English, it shows the text as it is.
class ArabicTextElement final : public Text {
public:
    std::string GetText() const override;
    const std::string& BaseText() const { return _text; }

    static bool (*IsEnglish)(); // set by the localization service

    DESCRIBE(ArabicTextElement, Text)
};

/// Gives the text on the same object one of two colours, depending on whether a button can be used.
class TextColorAdjust final : public Component {
    void OnCreate() override;

    Ref<Button> _btn;
    Colour _enabledColor, _disabledColor;

    DESCRIBE(TextColorAdjust, Component, _btn, _enabledColor, _disabledColor)
};

/// Sets the width of a rectangle to the width that a text needs on a single line. When the text changes, the width of
/// the rectangle changes, too.
class SetTextBasedWidth final : public Component {
    void OnCreate() override;
    void OnFrame() override;

    Ref<Text> _textToLook;
    Ref<Object> _rectTransform; // if empty, the object of this component
    Point _size;

    DESCRIBE(SetTextBasedWidth, Component, _textToLook, _rectTransform, _size)
};
