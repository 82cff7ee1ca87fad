#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"

namespace hill_driving {

class Game2DCarManager;

/// A component for the driver's head. When the head touches the ground, the child has 3 seconds to get the car upright
/// again. Otherwise the run ends.
class DeadTrigger final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;
    void HearTriggerLeave(const Contact& contact) override;

private:
    static bool IsGround(const Contact& contact);
    int _touched = 0; // how many pieces of road the head touches; where two pieces meet, it touches both

    DESCRIBE(DeadTrigger, Component)
};

/// A component for the finish line: shows the finish menu when the car gets there.
class FinishTrigger final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

private:
    Needed<Object> finishMenu;

    DESCRIBE(FinishTrigger, Component, finishMenu)
};

}
