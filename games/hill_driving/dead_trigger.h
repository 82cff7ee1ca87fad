#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"

namespace hill_driving {

class Game2DCarManager;

/// On the driver's head: notices when it touches the ground.
class DeadTrigger final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;
    void HearTriggerLeave(const Contact& contact) override;

private:
    static bool IsGround(const Contact& contact);
    int _touched = 0; // how many pieces of the road it touches: two where they meet

    DESCRIBE(DeadTrigger, Component)
};

/// At the end of the road: shows the finish menu when the car arrives.
class FinishTrigger final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

private:
    Needed<Object> finishMenu;

    DESCRIBE(FinishTrigger, Component, finishMenu)
};

}
