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

/// A cube that a finger pulls along. Its body lies apart, on a small table that no scrolling moves; the cube stands in
/// its own parent where the body stands on the table.
class LetterCube final : public Component, public HearsDown, public HearsHeld, public HearsUp, public HearsDrag {
public:
    static LetterCube& Make(const Object& cube, Object& parent, const Object& body, Point place);
    void Dress(int number, const CubeFace& face); // it is named "Cube1" and so on
    void SetSize(float scale);
    Body& GetBody() const { return *_body; }
    Point Place() const;
    void SetVelocity(Point velocity); // in the units of its parent
    Point Velocity() const;
    bool IsHeld() const { return _isClicked; }

    void HearDown(const PointerEvent& event) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent&) override;
    // No list around it scrolls with it.
    void HearDragBegin(const PointerEvent&) override {}
    void HearDrag(const PointerEvent&) override {}
    void HearDragEnd(const PointerEvent&) override {}

    Event<> Pressed, Released;

private:
    void OnPhysicsStep() override;
    void OnLateFrame() override;

    Ref<Body> _body;
    Rectangle _reach; // of a finger that holds it
    float _speedOfDrag = 15;
    Point _finger;
    bool _isClicked = false;

    DESCRIBE(LetterCube, Component, _reach, _speedOfDrag)
};

/// On a cube's body: knocks when it meets another one, as loudly as they met.
class OnCubeCollision final : public Component, public HearsCollision {
    void HearCollision(const Contact& contact) override;

    Needed<Object> _knocker; // with the Speaker of all cubes
    std::vector<Sound> _cubeClips;

    DESCRIBE(OnCubeCollision, Component, _knocker, _cubeClips)
};

}
