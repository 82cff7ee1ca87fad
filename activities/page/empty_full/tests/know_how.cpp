#include "tests/walks/know_how.h"
#include "activities/page/empty_full/marbles.h"
#include "engine/ui/devices/hand.h"
#include "tests/driver/onlooker.h"

using namespace empty_full;

/// Lifts the container to pour it out. In the last level, taps the jar and then drops marbles into it.
static const KnowHow Pouring([] {
    if (const Object* full = Onlooker::Find("Container"); full && Hand::CanReach(*full)) {
        const Point from = Hand::Middle(*full);
        Hand::Stroke({from, from + Point{0, 600}}, 700);
        return true;
    }
    for (const HandleDraggedObjects& level : All<HandleDraggedObjects>()) {
        const Point jar = Hand::Middle(*Onlooker::Find("Jar"));
        if (!level.HasStarted())
            return Hand::Tap(jar), true;
        for (const DragMarbles& marble : All<DragMarbles>())
            if (Hand::CanReach(marble.Owner()))
                return Hand::Drag(Hand::Middle(marble.Owner()), jar + Point{0, 500}), true;
    }
    return false;
});
