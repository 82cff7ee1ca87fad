#include "activities/letters/letter_cube.h"
#include "core/extensions/collections.h"
#include "engine/sound/speaker.h"
#include "engine/text/text.h"
#include <algorithm>

namespace letters {

COMPONENT(LetterCube);
COMPONENT(OnCubeCollision);

LetterCube& LetterCube::Make(const Object& cube, Object& parent, const Object& body, Point place)
{
    LetterCube& made = *Copy(cube, &parent).Get<LetterCube>();
    made._body = Copy(body, body.Parent()).Get<Body>();
    made._body->Owner().SetPosition({place._x, place._y, 0});
    made._body->Show();
    made.Show();
    return made;
}

void LetterCube::Dress(int number, const CubeFace& face)
{
    Owner()._name = Name("Cube" + std::to_string(number));
    Get<Graphic>()->SetTint(face.colour);
    Owner().GetBelow<Text>()->SetText(face.letter);
}

void LetterCube::SetSize(float scale)
{
    Owner().SetScale(scale);
    _body->Owner().SetScale(scale);
}

static float TableScale(const Body& body) { return body.Owner().Parent()->WorldScale()._x; }

Point LetterCube::Place() const { return {_body->Owner().Position()._x, _body->Owner().Position()._y}; }
Point LetterCube::Velocity() const { return _body->Velocity() * (1 / TableScale(*_body)); }
void LetterCube::SetVelocity(Point velocity) { _body->SetVelocity(velocity * TableScale(*_body)); }

void LetterCube::HearDown(const PointerEvent& event)
{
    _isClicked = true;
    HearHeld(event);
    Pressed.Raise();
}

void LetterCube::HearHeld(const PointerEvent& event)
{
    const Point3 at = Owner().Parent()->ToLocal({event._position._x, event._position._y, 0});
    _finger = {std::clamp(at._x, _reach._x, _reach._x + _reach._width),
               std::clamp(at._y, _reach._y, _reach._y + _reach._height)};
}

void LetterCube::HearUp(const PointerEvent&)
{
    _isClicked = false;
    Released.Raise();
}

void LetterCube::OnPhysicsStep()
{
    if (_isClicked)
        SetVelocity((_finger - Place()) * _speedOfDrag);
}

void LetterCube::OnLateFrame() { Owner().SetPosition(_body->Owner().Position()); }

void OnCubeCollision::HearCollision(const Contact& contact)
{
    constexpr float Faintest = 0.3f, Loudest = 6;
    Speaker& knocker = *_knocker->Get<Speaker>();
    if (!contact._body || contact._speed < Faintest || knocker.IsPlaying())
        return;
    knocker.SetVolume(std::min(contact._speed / Loudest, 1.f));
    knocker.PlayClip(GetRandom(_cubeClips));
}

}
