#include "content/hints/hint_hand_controller.h"
#include "engine/draw/camera.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "engine/ui/canvas.h"
#include "engine/ui/finger_way.h"
#include <algorithm>

COMPONENT(HintHandController);

namespace {
constexpr Point3 RestingPlace{0, -950, 0}; // below the screen, even with its fingertip
constexpr int Times = 3;
}

/// Elements have different parents, and some are seen by a camera: this finds where they appear on the screen. An
/// element that is partly below the screen is touched in the middle of its visible part.
Point3 HintHandController::PlaceOf(const Object& element) const
{
    Point3 place = element.WorldPosition();
    const Canvas* canvas = Canvas::Of(element);
    if (const Camera* camera = Camera::Main(); camera && !(canvas && canvas->IsOnScreen()))
        place = camera->ToScreen(place);
    place._z = 0;
    place = Owner().Parent()->ToLocal(place);
    const float below = (element.Size()._y - Screen::Height()) / 2 - place._y;
    place._y += std::max(below, 0.f) / 2;
    return place;
}

void HintHandController::PlayTap(std::vector<Point3> points, Ref<Object> followed)
{
    Begin(std::move(points));
    Start(Tap(followed));
}

void HintHandController::PlayDrag(std::vector<Point3> points)
{
    Begin(std::move(points));
    Start(Drag());
}

void HintHandController::PlayPointing(std::vector<Point3> points)
{
    Begin(std::move(points));
    Start(PointAtAll());
}

void HintHandController::Begin(std::vector<Point3> points)
{
    Stop(); // there is only one hand
    Show();
    _points = std::move(points);
    _isHintActive = true;
}

Routine HintHandController::GoTo(Point3 place) { co_await Tween::MoveTo(Owner(), place, 0.3f); }

Routine HintHandController::Tap(Ref<Object> followed)
{
    co_await GoTo(_points.front());
    _followed = followed;
    for (int time = 0; time < Times; ++time) {
        Get<Animator>()->SetTrigger("tapdown");
        Get<Animator>()->SetTrigger("tapup");
        co_await Seconds(1.5f);
    }
    _followed = nullptr;
    co_await Leave();
}

Routine HintHandController::Drag()
{
    for (int time = 0; time < Times; ++time) {
        co_await GoTo(_points.front());
        co_await Seconds(0.4f);
        Get<Animator>()->SetTrigger("tapdown");
        co_await Seconds(0.6f);
        for (size_t next = 1; next < _points.size(); ++next)
            co_await GoTo(_points[next]);
        co_await Seconds(0.3f);
        Get<Animator>()->SetTrigger("tapup");
        co_await Seconds(0.6f);
    }
    co_await Seconds(0.5f);
    co_await Leave();
}

/// Stays at each place long enough for the child to look at it.
Routine HintHandController::PointAtAll()
{
    constexpr int Rounds = 2;
    for (int round = 0; round < Rounds; ++round)
        for (const Point3 place : _points) {
            co_await GoTo(place);
            co_await Seconds(0.5f);
        }
    co_await Leave();
}

Routine HintHandController::Leave()
{
    co_await GoTo(RestingPlace);
    Stop();
}

void HintHandController::Stop()
{
    _isHintActive = false;
    _followed = nullptr;
    StopAll();
    Tween::StopAll(Owner());
    Owner().SetPosition(RestingPlace);
    Hide();
}

void HintHandController::OnFrame()
{
    constexpr float Haste = 10; // per second
    if (_isHintActive && AnyFingerActs())
        Stop();
    else if (_followed)
        Owner().SetPosition(Lerp(Owner().Position(), PlaceOf(*_followed), std::min(Haste * Time::Frame(), 1.f)));
}
