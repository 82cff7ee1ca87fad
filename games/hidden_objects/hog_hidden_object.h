#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"
#include "engine/ui/pointer.h"

namespace hidden_objects {

struct Thing {
    std::string objectName, namePlural;
    Picture _MySprite;
    Clip _voice;
    DESCRIBE_RECORD(Thing, objectName, namePlural, _MySprite, _voice)
};

/// All things that can lie on the rug. A data asset (a JSON file of shared data).
class Things final : public Component {
public:
    std::vector<Thing> objectList;
    DESCRIBE(Things, Component, objectList)
};

/// One thing on the rug. It only reacts to touches if the child has to find it.
class HOGHiddenObject final : public Component, public HearsDown {
public:
    void Appear(const Thing& thing, float delay);
    void Hidden(float clickRadius); // makes this a thing that the child has to find
    void ObjectHint();
    void Tumble(Point speed, float spin); // makes the thing fall off the screen, and then destroys it

    void HearDown(const PointerEvent&) override;

    bool isHidden = false; // true while the child still has to find this thing
    Event<Point> Found;    // the child has found this thing; the value is the place of the tap on the screen

private:
    Routine Fall(Point speed, float spin);

    DESCRIBE(HOGHiddenObject, Component)
};

}
