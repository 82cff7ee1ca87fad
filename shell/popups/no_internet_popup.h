#pragma once
#include "shell/popups/shrinking_popup.h"
#include <memory>

namespace engine {
class Button;
class Graphic;
}

/// Has a retry button, which rests while a retry is under way.
class NoInternetPopup final : public ShrinkingPopup {
public:
    void Show(Action retryListener);
    void OnRetryPopup();
    void SetInteractableStatus(bool value);

    /// All that goes on when the internet is back. A retry that is under way keeps it, even if the popup goes.
    const std::shared_ptr<std::vector<Action>> _waiting = std::make_shared<std::vector<Action>>();

private:
    Ref<Button> _retryButton;
    Ref<Graphic> _button_img_1;
    Ref<Graphic> _button_img_2;
    Action _retryListener;

    DESCRIBE(NoInternetPopup, ShrinkingPopup, _retryButton, _button_img_1, _button_img_2, OnRetryPopup,
             SetInteractableStatus)
};
