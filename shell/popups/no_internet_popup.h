#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "shell/popups/shrinking_popup.h"
#include <memory>

namespace engine {
class Button;
class Graphic;
}

/// Tells the child that there is no internet, and offers to try again. The button is disabled while a retry is under
/// way.
class NoInternetPopup final : public ShrinkingPopup, public HearsBack {
public:
    void Show(Action retryListener);
    void OnRetryPopup();
    void SetInteractableStatus(bool value);

    /// Something that waits for the internet. `_goOn` runs when the internet is back. `_leave`, if set, runs when the
    /// child gives up, by the back key or the cross. The cross only shows if everything that waits has a `_leave`.
    struct Waiting {
        Action _goOn;
        Action _leave;
    };
    /// A shared pointer, as a retry that is under way needs the list even after the popup is gone.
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
