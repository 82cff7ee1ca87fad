#pragma once
#include "engine/core.h"

/// A button in the loading picture with which the child can end a long wait. If Offer() was called, the button appears
/// soon, and a tap on it runs `leave`. Otherwise the button appears later, and a tap on it cancels all network
/// requests. The screen that has sent the requests then tells the child that there is no network.
class WayOut final : public Component {
public:
    static void Offer(Action leave); // call this while the loading picture is shown; applies to this wait only

private:
    void OnCreate() override;
    void OnFrame() override;
    void ShowIn(float seconds, Action leave);
    void ShowLate();
    void Leave();
    Ref<Object> _button;
    Ref<Job> _soon;
    Action _leave;
    bool _isOpen = false;

    DESCRIBE(WayOut, Component, _button, Leave)
};
