#pragma once
#include "engine/core.h"

/// In the loading picture, for a wait that may last: soon a button shows that leads out of it. Where nobody offers a
/// way, it comes later, and breaks off what is waited for: whoever asked tells the child that there is no network.
class WayOut final : public Component {
public:
    static void Offer(Action leave); // while the loading picture shows; the next wait has its own, or none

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
