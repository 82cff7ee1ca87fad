#include "shell/popups/time_up_popup.h"
#include "engine/text/text.h"
#include "shell/language/localized_text.h"

COMPONENT(TimeUpPopup);
COMPONENT(TimeUpPopupUI);

void TimeUpPopup::ShowLocalizedTheseKeys(std::string_view message, std::string_view buttonText, Action button1Callback,
                                         std::string_view)
{
    CountShow();
    if (_message)
        _message->SetText(Localized(message));
    if (_buttonText)
        _buttonText->SetText(Localized(buttonText));
    _buttonCallback = std::move(button1Callback);
}

void TimeUpPopup::ShowTimeupLimitWithMessage(std::string_view messageKey, std::string_view timeLimit,
                                             Action button1Callback)
{
    CountShow();
    if (_message) {
        std::string message = Localized(messageKey);
        for (size_t at = message.find('5'); at != message.npos; at = message.find('5', at + timeLimit.size()))
            message.replace(at, 1, timeLimit);
        _message->SetText(message);
    }
    if (_title)
        _title->SetText(timeLimit);
    _buttonCallback = std::move(button1Callback);
}

void TimeUpPopup::OnButtonPress()
{
    if (_buttonCallback)
        _buttonCallback();
}
