#include "shell/popups/two_button_popup.h"
#include "engine/text/text.h"

COMPONENT(TwoButtonPopup);
COMPONENT(ContentDiscardPopUp);
COMPONENT(ToolsQuitPopup);

void TwoButtonPopup::Show(std::string_view message, std::string_view button1Text, Action button1Callback,
                          std::string_view button2Text, Action button2Callback, std::string_view title)
{
    CountShow();
    _title->SetText(title);
    _message->SetText(message);
    _button1Text->SetText(button1Text);
    _button2Text->SetText(button2Text);
    _button1Callback = std::move(button1Callback);
    _button2Callback = std::move(button2Callback);
    Speak(title);
}

void TwoButtonPopup::ShowCross()
{
    if (_crossButton)
        _crossButton->Show();
}

void TwoButtonPopup::OnButton1()
{
    if (_button1Callback)
        _button1Callback();
}

void TwoButtonPopup::OnButton2()
{
    if (_button2Callback)
        _button2Callback();
}

bool ToolsQuitPopup::HearBack()
{
    const bool canAnswer = _canBeEscaped && !(_crossButton && _crossButton->IsShown());
    if (canAnswer)
        OnButton2();
    return canAnswer;
}
