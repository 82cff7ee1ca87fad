#include "engine/ui/devices/hand.h"
#include "engine/draw/camera.h"
#include "engine/scene/screen.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/steps.h"
#include "engine/ui/fingers.h"
#include "engine/ui/mask.h"
#include "engine/ui/second_tap.h"
#include <algorithm>
#include <cmath>

namespace engine {

// ---- where ----

/// The main camera if it sees the object, else any camera that shows the object on the screen.
static const Camera* CameraOf(const Object& object)
{
    const Canvas* canvas = Canvas::Of(object);
    if (canvas ? canvas->IsOnScreen() : object.HasRect())
        return nullptr;
    if (canvas && canvas->_camera)
        return canvas->_camera.Get();
    const auto shows = [&](const Camera& camera) {
        return camera.IsOn() && !camera.Target() &&
               (camera._sees._bits == ~0u || camera._sees._bits & object.LayerBits());
    };
    const Camera* main = Camera::Main();
    if (!main || !shows(*main))
        for (const Camera& camera : All<Camera>())
            if (shows(camera))
                return &camera;
    return main;
}

Point Hand::PlaceOf(const Object& object, Point3 inItsOwnSpace)
{
    const Point3 place = object.ToWorld(inItsOwnSpace);
    const Camera* camera = CameraOf(object);
    return (camera ? camera->ToScreen(place) : place).Flat();
}

Point Hand::Middle(const Object& object)
{
    const Rectangle area = object.LocalRect();
    return PlaceOf(object, {area._x + area._width / 2, area._y + area._height / 2, 0});
}

bool Hand::CanReach(const Object& object)
{
    const Point at = Middle(object);
    if (at._x < 0 || at._y < 0 || at._x > Screen::Width() || at._y > Screen::Height())
        return false;
    const Object* hit = Pointers::Topmost(at);
    if (!hit || IsInside(hit, &object))
        return hit;
    // A button's label can be reached, as a tap there reaches the button. What has been scrolled out of view can't.
    for (const Object* above = object.Parent(); above; above = above->Parent()) {
        if (above->Get<Mask>() && !Contains(above->LocalRect(), Pointers::PlaceOn(*above, at)))
            return false;
        if (above == hit)
            return true;
    }
    return false;
}

bool Hand::IsCovered(const Object& screen)
{
    const Object* top = Pointers::Topmost(Screen::Size() / 2);
    const Canvas* canvas = Canvas::Of(screen);
    return top && canvas && !IsInside(top, &canvas->Owner());
}

// ---- fingers ----

bool Hand::IsPressing(int finger)
{
    const Finger* found = Fingers::Find(finger);
    return found && !found->HasEnded();
}

int Hand::PlacesInAFrame() { return std::max(int(std::lround(PlacesInASecond * SteppedClock::FrameTime())), 1); }

/// Runs frames for the given time. Calls `move` whenever a touch screen would report a position, and passes the
/// fraction of the time that is over: 1 at the end.
static void During(float seconds, Function<void(float)> move)
{
    double passed = 0;
    do {
        for (int left = Hand::PlacesInAFrame(); left > 0; --left) {
            passed += SteppedClock::FrameTime() / Hand::PlacesInAFrame();
            move(passed < seconds ? float(passed / seconds) : 1);
        }
        SteppedClock::Step();
    } while (passed < seconds);
}

/// Waits until the thing at this point responds to taps, and returns where it is then, as it may still have moved.
static Point Look(Point at)
{
    const Ref<Object> seen = Pointers::Topmost(at);
    const Point spot = seen ? Pointers::PlaceOn(*seen, at) : Point{};
    while (!SecondTap::IsHeardAt(at)) {
        SteppedClock::Step();
        if (seen)
            at = Hand::PlaceOf(*seen, Point3(spot));
    }
    return at;
}

void Hand::Press(Point at, int finger)
{
    Input::InjectDown(Look(at), finger);
    SteppedClock::Step();
    if (!IsPressing(finger)) // replacing another finger takes one more frame
        SteppedClock::Step();
}

void Hand::MoveTo(Point to, float seconds, int finger)
{
    const Point from = Fingers::PlaceOf(finger);
    During(seconds, [&](float part) { Input::InjectMove(Lerp(from, to, part), finger); });
}

void Hand::MoveAlong(const std::vector<Point>& points, float speed, int finger)
{
    Point at = Fingers::PlaceOf(finger);
    int told = 0;
    for (size_t next = 0; next < points.size();) {
        float left = std::max(speed, 1.0f) * float(SteppedClock::FrameTime()) / float(PlacesInAFrame());
        for (; next < points.size() && Length(points[next] - at) <= left; at = points[next++])
            left -= Length(points[next] - at);
        if (next < points.size())
            at = Lerp(at, points[next], left / Length(points[next] - at));
        Input::InjectMove(at, finger);
        if (++told % PlacesInAFrame() == 0 || next == points.size())
            SteppedClock::Step();
    }
}

void Hand::Release(int finger)
{
    Input::InjectUp(finger);
    SteppedClock::Step();
    SteppedClock::Step(); // so that components made by the release have started
}

void Hand::Tap(Point at, int finger)
{
    if (MoveLikeAChild && finger == 0)
        return MoveLikeAChild({at});
    Press(at, finger);
    Release(finger);
}

void Hand::Hold(Point at, float seconds)
{
    Press(at);
    SteppedClock::Wait(seconds);
    Release();
}

void Hand::Drag(Point from, Point to, float seconds)
{
    if (MoveLikeAChild)
        return MoveLikeAChild({from, to});
    Press(from);
    MoveTo(to, seconds);
    Release();
}

void Hand::Stroke(const std::vector<Point>& points, float speed)
{
    if (points.empty())
        return;
    if (MoveLikeAChild)
        return MoveLikeAChild(points);
    Press(points.front());
    MoveAlong(points, speed);
    Release();
}

void Hand::Pinch(Point middle, float from, float to, float seconds)
{
    Input::InjectDown(middle - Point{from / 2, 0}, 0);
    Press(middle + Point{from / 2, 0}, 1);
    During(seconds, [&](float part) {
        const Point half{(from + (to - from) * part) / 2, 0};
        Input::InjectMove(middle - half, 0);
        Input::InjectMove(middle + half, 1);
    });
    Input::InjectUp(1);
    Release(0);
}

// ---- keys, wheel, tilt ----

void Hand::Type(std::string_view utf8)
{
    Input::InjectText(utf8);
    SteppedClock::Step();
}

void Hand::HoldKey(Key key)
{
    while (key == Key::Escape && Fingers::IgnoresBack())
        SteppedClock::Step();
    Input::InjectKey(key, true);
    SteppedClock::Step();
}

void Hand::ReleaseKey(Key key)
{
    Input::InjectKey(key, false);
    SteppedClock::Step();
}

void Hand::PressKey(Key key, const std::vector<Key>& heldMeanwhile)
{
    for (const Key held : heldMeanwhile)
        Input::InjectKey(held, true);
    HoldKey(key);
    for (const Key held : heldMeanwhile)
        Input::InjectKey(held, false);
    ReleaseKey(key);
}

void Hand::TurnWheel(Point at, Point steps)
{
    Input::InjectWheel(at, steps);
    SteppedClock::Step();
}

void Hand::Tilt(std::optional<Point3> gravity)
{
    pretendedTilt = gravity;
    SteppedClock::Step();
}

}
