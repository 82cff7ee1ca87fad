#pragma once
#include "engine/scene/needed.h"
#include "tools/editing/color_pallete_popup.h"

namespace engine {
class Toggle;
}

// A popup reports its "Apply" only to whoever opened it last.

/// Asks for the words of a text, and for the sound file that says them.
class TextInputPopup final : public Component {
public:
    using Listener = Function<void(std::string_view text, std::string_view audioName)>;
    void Open(std::string_view text, std::string_view audioName, Listener onTextApply);
    void TellContent(const Listener& listener) const; // gives the listener what is typed now
    void OnApplyClick();

private:
    Needed<InputField> inputField, audioInputField;
    Listener OnTextApply;

    DESCRIBE(TextInputPopup, Component, inputField, audioInputField, OnApplyClick)
};

/// Asks for the file of a picture and for what a tap on it does.
class ImageInputPopup final : public Component {
public:
    using Listener = Function<void(std::string_view imageName, std::string_view audioName, bool playAnimation)>;
    void Open(std::string_view imageName, std::string_view audioName, bool playAnimation, Listener onImageApply);
    void TellContent(const Listener& listener) const;
    void OnApplyClick();

private:
    Needed<InputField> imageInputField, audioInputField;
    Needed<Toggle> playAnimationToggle;
    Listener OnImageApply;

    DESCRIBE(ImageInputPopup, Component, imageInputField, audioInputField, playAnimationToggle, OnApplyClick)
};

class StaticEditorPopups final : public Component {
public:
    bool IsActive() const;

    Needed<TextInputPopup> textInputPopup;
    Needed<ColorPalletePopup> colorPalletePopup;
    Needed<ImageInputPopup> imageInputPopup;

    DESCRIBE(StaticEditorPopups, Component, textInputPopup, colorPalletePopup, imageInputPopup)
};
