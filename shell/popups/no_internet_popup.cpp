#include "shell/popups/no_internet_popup.h"
#include "engine/draw/graphic.h"
#include "engine/ui/button.h"
#include "shell/popups/network_watch.h"
#include <algorithm>
#include <utility>

COMPONENT(NoInternetPopup);

void NoInternetPopup::Show(Action retryListener)
{
    CountShow();
    SetInteractableStatus(true);
    _retryListener = std::move(retryListener);
    _crossButton->SetShown(std::ranges::all_of(*_waiting, [](const Waiting& each) { return bool(each._leave); }));
}

void NoInternetPopup::OnRetryPopup()
{
    if (_retryListener)
        _retryListener();
}

void NoInternetPopup::Leave()
{
    NetworkWatch::NoteChildKnows();
    std::vector<Action> left;
    for (Waiting& each : std::exchange(*_waiting, {}))
        each._leave ? left.push_back(std::move(each._leave)) : _waiting->push_back(std::move(each));
    const Action leave = [left] {
        for (const Action& next : left)
            next();
    };
    _waiting->empty() ? RunAndClose(leave) : leave();
}

bool NoInternetPopup::HearBack()
{
    Leave();
    return true; // nothing behind the popup may hear the key
}

void NoInternetPopup::SetInteractableStatus(bool value)
{
    for (Graphic* image : {_button_img_1.Get(), _button_img_2.Get()})
        if (image)
            image->SetOpacity(value ? 1 : 0.5f);
    _retryButton->SetUsable(value);
}
