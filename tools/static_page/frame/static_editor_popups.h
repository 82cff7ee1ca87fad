#pragma once
#include "engine/scene/needed.h"
#include "tools/editing/color_pallete_popup.h"

namespace engine {
class Toggle;
}

// The two input popups work alike. Open() shows the popup. When the author presses "Apply", the popup calls the
// listener that was passed to Open(), and closes.

/// A popup that asks for the words of a text, and for the sound file in which they are spoken.
class TextInputPopup final : public Component {
public:
    using Listener = Function<void(std::string_view text, std::string_view audioName)>;
    void Open(std::string_view text, std::string_view audioName, Listener onTextApply);
    void TellContent(const Listener& listener) const; // calls the listener with what is typed now
    void OnApplyClick();

private:
    Needed<InputField> inputField, audioInputField;
    Listener OnTextApply;

    DESCRIBE(TextInputPopup, Component, inputField, audioInputField, OnApplyClick)
};

/// A popup that asks for the file of a picture, and for the sound and the animation that a tap on the picture plays.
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
