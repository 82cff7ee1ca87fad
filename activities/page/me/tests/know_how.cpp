#include "tests/walks/know_how.h"
#include "activities/page/me/tooth_manager.h"
#include "engine/ui/devices/hand.h"
#include "tests/driver/onlooker.h"

/// Scrubs one tooth after the other from side to side.
static const KnowHow Teeth([] {
    static size_t tooth = 0;
    const Object *grip = Onlooker::Find("Grip"), *spots = Onlooker::Find("Teeth/Spots");
    if (!me::ToothManager::Running<me::ToothManager>() || !grip || !spots || !Hand::CanReach(*grip))
        return false;
    const Point spot = Hand::Middle(spots->Child(tooth++ % spots->ChildCount()));
    Hand::Press(Hand::Middle(*grip));
    Hand::MoveTo(spot, 0.2f);
    for (const float side : {-90, 90, -90, 90, -90, 90, 0})
        Hand::MoveTo(spot + Point{side, 0}, 0.15f);
    Hand::Release();
    return true;
});
