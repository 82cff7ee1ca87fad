#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "shell/popups/shrinking_popup.h"
#include <memory>

namespace engine {
class Button;
class Graphic;
}

/// Tells the child that there is no internet, and has a button to try again. While the app tries, the button can't be
/// pressed.
class NoInternetPopup final : public ShrinkingPopup, public HearsBack {
public:
    void Show(Action retryListener);
    void OnRetryPopup();
    void SetInteractableStatus(bool value);

    /// A task that waits for the internet, such as opening a lesson. Several tasks can wait in the same popup. The
    /// popup only shows a cross if the child can give up all of them.
    struct Waiting {
        Action _goOn;  // runs when the child tries again and the internet is back
        Action _leave; // runs when the child gives up, with the cross or the back key; null: the child can't give up
    };
    /// All waiting tasks. This is a shared pointer because the popup may disappear while the app checks whether there
    /// is internet. If there is internet, the tasks go on even without the popup.
    const std::shared_ptr<std::vector<Waiting>> _waiting = std::make_shared<std::vector<Waiting>>();
    void Leave();
    bool HearBack() override;

private:
    Needed<Button> _retryButton;
    Ref<Graphic> _button_img_1;
    Ref<Graphic> _button_img_2;
    Action _retryListener;

    DESCRIBE(NoInternetPopup, ShrinkingPopup, _retryButton, _button_img_1, _button_img_2, OnRetryPopup, Leave,
             SetInteractableStatus)
};
