#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "shell/popups/shrinking_popup.h"
#include <memory>

namespace engine {
class Button;
class Graphic;
}

/// Has a retry button, which rests while a retry is under way.
class NoInternetPopup final : public ShrinkingPopup, public HearsBack {
public:
    void Show(Action retryListener);
    void OnRetryPopup();
    void SetInteractableStatus(bool value);

    /// Whatever needs the internet. It goes on when that is back, or is left, where it can be left: by the back key, or
    /// by the cross, which shows if nothing then stays to wait.
    struct Waiting {
        Action _goOn;
        Action _leave;
    };
    /// A retry that is under way keeps it, even if the popup goes.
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
