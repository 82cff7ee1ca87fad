#pragma once
#include "engine/core.h"

/// A button in the loading picture that ends a long wait. It shows soon if a way out was offered. Otherwise it shows
/// later, and a tap breaks off the requests; the screen that sent them then tells the child that there is no network.
class WayOut final : public Component {
public:
    static void Offer(Action leave); // call it while the loading picture shows; it is for this wait only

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
