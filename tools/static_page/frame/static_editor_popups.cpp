#include "tools/static_page/frame/static_editor_popups.h"
#include "engine/ui/toggle.h"
#include "engine/ui/typing/input_field.h"

COMPONENT(TextInputPopup);
COMPONENT(ImageInputPopup);
COMPONENT(StaticEditorPopups);

void TextInputPopup::Open(std::string_view text, std::string_view audioName, Listener onTextApply)
{
    OnTextApply = std::move(onTextApply);
    Show();
    inputField->SetSilently(text);
    audioInputField->SetSilently(audioName);
    inputField->Focus();
}

void TextInputPopup::TellContent(const Listener& listener) const
{
    listener(inputField->Value(), audioInputField->Value());
}

void TextInputPopup::OnApplyClick()
{
    if (OnTextApply)
        TellContent(OnTextApply);
    Hide();
}

void ImageInputPopup::Open(std::string_view imageName, std::string_view audioName, bool playAnimation,
                           Listener onImageApply)
{
    OnImageApply = std::move(onImageApply);
    Show();
    imageInputField->SetSilently(imageName);
    audioInputField->SetSilently(audioName);
    playAnimationToggle->SetSilently(playAnimation);
    imageInputField->Focus();
}

void ImageInputPopup::TellContent(const Listener& listener) const
{
    listener(imageInputField->Value(), audioInputField->Value(), playAnimationToggle->Value());
}

void ImageInputPopup::OnApplyClick()
{
    if (OnImageApply)
        TellContent(OnImageApply);
    Hide();
}

bool StaticEditorPopups::IsActive() const
{
    return textInputPopup->IsShown() || colorPalletePopup->IsShown() || imageInputPopup->IsShown();
}
