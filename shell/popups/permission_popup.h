#pragma once
#include "engine/device/permissions.h"
#include "engine/scene/needed.h"
#include "shell/popups/shrinking_popup.h"

namespace engine {
class Text;
}

/// Asks whether the app may use the microphone or the camera. This is for systems that don't ask by themselves. Closing
/// the popup without an answer has the same effect as Wait(), the "Not now" button.
class PermissionPopup final : public ShrinkingPopup {
public:
    using Listener = Function<void(PermissionAnswer)>;
    void Show(Permission permission, Listener listener); // the listener is called once the popup is gone
    void Allow() { Answer(PermissionAnswer::Granted); }
    void Wait() { Answer(PermissionAnswer::Refused); }
    void Refuse() { Answer(PermissionAnswer::RefusedForGood); }

private:
    void OnDestroy() override;
    void Answer(PermissionAnswer answer);

    Needed<Text> _message;
    Needed<Object> _microphone, _camera; // pictures
    Listener _listener;
    PermissionAnswer _answer = PermissionAnswer::Refused;

    DESCRIBE(PermissionPopup, ShrinkingPopup, _message, _microphone, _camera, Allow, Wait, Refuse)
};
