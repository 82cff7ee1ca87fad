#include "games/hill_driving/hills/parallax.h"
#include "engine/draw/camera.h"
#include <cmath>

namespace hill_driving {

COMPONENT(Parallax);

void Parallax::OnLateFrame()
{
    const Camera* camera = Camera::Main();
    if (!camera)
        return;
    const float moved = camera->Owner().WorldPosition()._x * _part / Owner().WorldScale()._x;
    Owner().SetAnchored(_start - Point{std::fmod(std::fmod(moved, _repeat) + _repeat, _repeat), 0});
}

}
