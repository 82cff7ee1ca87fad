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

    /// Something that waits for the internet. `_goOn` runs when the internet is back. `_leave` runs when the child
    /// gives up with the back key or the cross. `_leave` may be null if the child can't give up. The cross is only
    /// shown if everything that waits has a `_leave`.
    struct Waiting {
        Action _goOn;
        Action _leave;
    };
    /// Everything that waits. This is a shared pointer, as a retry needs the list even if the popup closes meanwhile.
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
