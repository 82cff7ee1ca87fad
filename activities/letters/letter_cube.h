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

/// A cube with a letter, which the child can drag about. The physics engine moves an invisible object, the cube's body.
/// In every frame, the cube copies the body's local position. Cubes and bodies have different parent objects: when the
/// child scrolls the row of cubes, the bodies don't move.
class LetterCube final : public Component, public HearsDown, public HearsHeld, public HearsUp, public HearsDrag {
public:
    /// Makes copies of `cube` and `body`. `place` is the new cube's position in its parent.
    static LetterCube& Make(const Object& cube, Object& parent, const Object& body, Point place);
    /// Gives the cube a letter and its colour, and names the cube's object "Cube1", "Cube2" and so on.
    void Dress(int number, const CubeFace& face);
    void SetSize(float scale);
    Body& GetBody() const { return *_body; }
    Point Place() const;
    void SetVelocity(Point velocity); // units per second, in the coordinates of the body's parent object
    Point Velocity() const;
    bool IsHeld() const { return _isClicked; }

    void HearDown(const PointerEvent& event) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent&) override;
    // These do nothing, on purpose: without them, a list around the cube would scroll when the child drags the cube.
    void HearDragBegin(const PointerEvent&) override {}
    void HearDrag(const PointerEvent&) override {}
    void HearDragEnd(const PointerEvent&) override {}

    Event<> Pressed, Released;

private:
    void OnPhysicsStep() override;
    void OnLateFrame() override;

    Ref<Body> _body;
    Rectangle _reach; // the area in which the child can drag the cube
    float _speedOfDrag = 15;
    Point _finger;
    bool _isClicked = false;

    DESCRIBE(LetterCube, Component, _reach, _speedOfDrag)
};

/// Plays a knock when two cubes hit each other. A harder hit makes a louder knock. Put this component on the cube's
/// body.
class OnCubeCollision final : public Component, public HearsCollision {
    void HearCollision(const Contact& contact) override;

    Needed<Object> _knocker; // the object with the Speaker that all cubes share
    std::vector<Sound> _cubeClips;

    DESCRIBE(OnCubeCollision, Component, _knocker, _cubeClips)
};

}
