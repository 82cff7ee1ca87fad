#pragma once
#include "engine/core.h"
#include "engine/physics/body.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/ui/pointer.h"

namespace letters {

struct CubeFace {
    std::string letter;
    Colour colour;
    Clip voice;
    DESCRIBE_RECORD(CubeFace, letter, colour, voice)
};

/// A cube that a finger pulls along. Physics doesn't move the cube itself but its body: a separate object, whose parent
/// is smaller and doesn't scroll. In every frame the cube gets the same position in its parent as the body has in the
/// body's parent.
class LetterCube final : public Component, public HearsDown, public HearsHeld, public HearsUp, public HearsDrag {
public:
    static LetterCube& Make(const Object& cube, Object& parent, const Object& body, Point place);
    void Dress(int number, const CubeFace& face); // also names it "Cube1" and so on
    void SetSize(float scale);
    Body& GetBody() const { return *_body; }
    Point Place() const;
    void SetVelocity(Point velocity); // in the units of its parent
    Point Velocity() const;
    bool IsHeld() const { return _isClicked; }

    void HearDown(const PointerEvent& event) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent&) override;
    // Takes the drag, so that no list around it scrolls.
    void HearDragBegin(const PointerEvent&) override {}
    void HearDrag(const PointerEvent&) override {}
    void HearDragEnd(const PointerEvent&) override {}

    Event<> Pressed, Released;

private:
    void OnPhysicsStep() override;
    void OnLateFrame() override;

    Ref<Body> _body;
    Rectangle _reach; // how far a finger can pull it
    float _speedOfDrag = 15;
    Point _finger;
    bool _isClicked = false;

    DESCRIBE(LetterCube, Component, _reach, _speedOfDrag)
};

/// Belongs on a cube's body: knocks when it hits another one, louder the harder they hit.
class OnCubeCollision final : public Component, public HearsCollision {
    void HearCollision(const Contact& contact) override;

    Needed<Object> _knocker; // has the Speaker that all cubes share
    std::vector<Sound> _cubeClips;

    DESCRIBE(OnCubeCollision, Component, _knocker, _cubeClips)
};

}
