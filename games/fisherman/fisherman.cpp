#include "games/fisherman/fisherman.h"
#include "engine/draw/line.h"
#include "engine/physics/flat/joints.h"
#include "engine/ui/input.h"

namespace fisherman {

COMPONENT(Fisherman);

void Fisherman::OnFrame()
{
    Line& line = *Get<Line>();
    if (Input::Pointer()._wentUp) {
        _roadHook->Get<HingeJoint>()->SwitchOn(false);
        _roadHook->AddForce({-_throwForce, 1.5f * _throwForce});
        _generateRope = true;
        line.SetColour({0, 0, 0, 1});
        line.SetWidth(0.04f);
    }
    if (_generateRope)
        line.Add(_roadHook->Owner().Position());
}

}
