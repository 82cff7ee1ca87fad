#pragma once
#include "engine/text/text.h"

namespace engine {
class Button;
}

/// Arabic without marks, for labels. In English it shows its text as it is.
class ArabicTextElement final : public Text {
public:
    std::string GetText() const override;
    const std::string& BaseText() const { return _text; }

    static bool (*IsEnglish)(); // set by the localization service

    DESCRIBE(ArabicTextElement, Text)
};

/// Gives the text beside it the colour that fits a button which may be greyed.
class TextColorAdjust final : public Component {
    void OnCreate() override;

    Ref<Button> _btn;
    Colour _enabledColor, _disabledColor;

    DESCRIBE(TextColorAdjust, Component, _btn, _enabledColor, _disabledColor)
};

/// Keeps a rectangle as wide as a text wants to be.
class SetTextBasedWidth final : public Component {
    void OnCreate() override;
    void OnFrame() override;

    Ref<Text> _textToLook;
    Ref<Object> _rectTransform; // none: its own
    Point _size;

    DESCRIBE(SetTextBasedWidth, Component, _textToLook, _rectTransform, _size)
};
