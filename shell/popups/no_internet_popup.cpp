#include "shell/popups/no_internet_popup.h"
#include "engine/draw/graphic.h"
#include "engine/ui/button.h"

COMPONENT(NoInternetPopup);

void NoInternetPopup::Show(Action retryListener)
{
    CountShow();
    SetInteractableStatus(true);
    _retryListener = std::move(retryListener);
}

void NoInternetPopup::OnRetryPopup()
{
    if (_retryListener)
        _retryListener();
}

void NoInternetPopup::SetInteractableStatus(bool value)
{
    for (Graphic* image : {_button_img_1.Get(), _button_img_2.Get()})
        if (image)
            image->SetOpacity(value ? 1 : 0.5f);
    _retryButton->SetUsable(value);
}
