#include "engine/scene/frame.h"
#include "engine/scene/space.h"
#include "engine/scene/time.h"
#include "engine/ui/devices/steps.h"

namespace engine {

// A direction from arrow keys, or by tilting the device.

namespace {
constexpr float FullTiltsASecond = 3;
Point glided;

void Glide()
{
    const Point raw = Input::RawStick();
    const float most = FullTiltsASecond * Time::UnscaledFrame();
    // Turning round starts from the middle, else the figure goes on the wrong way for a while.
    const auto next = [most](float from, float to) { return Towards(from * to < 0 ? 0 : from, to, most); };
    glided = {next(glided._x, raw._x), next(glided._y, raw._y)};
}
FramePart gliding{Phase::Input, 1, &Glide};

bool AnyDown(Key a, Key b) { return Input::IsDown(a) || Input::IsDown(b); }
}

Point Input::RawStick()
{
    return {float(AnyDown(Key::Right, Key('D'))) - float(AnyDown(Key::Left, Key('A'))),
            float(AnyDown(Key::Up, Key('W'))) - float(AnyDown(Key::Down, Key('S')))};
}
Point Input::Stick() { return glided; }

Point3 Input::Tilt()
{
    if (pretendedTilt)
        return *pretendedTilt;
    Point3 tilt;
    if (!ReadTilt(tilt))
        tilt = {glided._x, glided._y, 0};
    return tilt;
}

}
