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

/// The data asset (a file that is read, never copied) with all that can lie on the rug.
class Things final : public Component {
public:
    std::vector<Thing> objectList;
    DESCRIBE(Things, Component, objectList)
};

/// One thing on the rug. Only those that are to be found take touches.
class HOGHiddenObject final : public Component, public HearsDown {
public:
    void Appear(const Thing& thing, float delay);
    void Hidden(float clickRadius);
    void ObjectHint();
    void Tumble(Point speed, float spin); // falls off the screen, and is destroyed

    void HearDown(const PointerEvent&) override;

    bool isHidden = false; // to be found, and not found yet
    Event<Point> Found;    // where, on the screen

private:
    Routine Fall(Point speed, float spin);

    DESCRIBE(HOGHiddenObject, Component)
};

}
