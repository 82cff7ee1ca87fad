#include "games/airplane_side_scroller/view.h"
#include "engine/motion/follow.h"

namespace airplane_side_scroller {

COMPONENT(SideFlightCamera);
COMPONENT(SideFlightBackground);

void SideFlightCamera::StartPosition(float x) { SetX(x + _cameraOffset._x); }
float SideFlightCamera::Lag() const { return _follow->WorldPosition()._x + _cameraOffset._x - Owner().Position()._x; }

void SideFlightCamera::OnFrame()
{
    if (!_follow)
        return;
    const float x = Owner().Position()._x;
    SetX(Glide(x, x + Lag(), _currentVel, _cameraSmooth, Time::Frame(), _cameraSpeed));
}

void SideFlightCamera::SetX(float x)
{
    Point3 place = Owner().Position();
    place._x = x;
    Owner().SetPosition(place);
}

void SideFlightBackground::OnLateFrame()
{
    const float cameraX = SideFlightCamera::instance()->Owner().Position()._x;
    Owner().SetPosition({cameraX * _cameraPosMultiplier, Owner().Position()._y, 0});
}

}
