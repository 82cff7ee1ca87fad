#include "activities/page/me/drag_tooth.h"
#include "activities/page/common/effects/jolts.h"
#include "activities/page/me/tooth_manager.h"
#include "engine/draw/graphic.h"
#include "engine/scene/random.h"
#include "engine/scene/screen.h"
#include "engine/sound/speaker.h"
#include "engine/ui/input.h"
#include <cmath>

namespace me {

COMPONENT(DragTooth);

void DragTooth::FindMistakes(std::vector<std::string>& mistakes) const
{
    MustBeOn::FindMistakes(mistakes);
    if (bubble.Get() == &Owner() || sparkle.Get() == &Owner())
        mistakes.push_back("bubble and sparkle must be other objects, not the component's own");
}

void DragTooth::OnClick()
{
    if (isDragging)
        return;
    Pulse(Owner(), 1.3f, 0.25f, 1);
    toothManager->InitScaleOnHoldBrush();
}

void DragTooth::StartDrag()
{
    isDragging = true;
    isLocked = false;
    Pulse(Owner(), 1, 0, 0); // also stops its flight home
    toothManager->StopEyeAnim();
}

void DragTooth::EndDrag()
{
    isLocked = true;
    _strokes.Lift();
    Get<Speaker>()->Stop();
    Owner().SetScale(1);
    Tween::MoveAnchored(Owner(), startPos, 0.2f).Then([this] { isDragging = isLocked = false; });
}

void DragTooth::OnFrame()
{
    _angle += RotateSpeed * Time::Frame();
    Owner().Child(0).SetAnchored(StopRotating ? Point{} : Point{std::sin(_angle), std::cos(_angle)} * Radius);
    if (!isDragging || isLocked)
        return;
    const Point finger = Input::Pointer()._position;
    Owner().SetWorldPosition(Lerp(Owner().WorldPosition(), Point3{finger._x, finger._y, 0}, 0.6f));
    FollowStroke(finger);
    if (Contains(target->LocalRect(), target->ToLocal(Head()).Flat()))
        Brush();
    else
        Get<Speaker>()->Stop();
    const bool isLeft = Owner().WorldPosition()._x < Screen::Width() / 2;
    Owner().SetScale({isLeft ? -1.f : 1.f, 1, 1});
    if (isLeft)
        Fom->Show();
}

void DragTooth::FollowStroke(Point finger)
{
    if (Input::Touches().size() > 1)
        return _strokes.Reset();
    const std::optional<ToothPlayerGesture> stroke = _strokes.GetGesture(finger);
    if (stroke && *stroke != ToothPlayerGesture::None) // else it is too early to tell
        _stroke = *stroke;
}

void DragTooth::Brush()
{
    using enum ToothPlayerGesture;
    toothManager->OnToothGestureChange(toothManager->TargetGesture() == Circle ? Circle : _stroke);
    ShowEffects();
    if (!Get<Speaker>()->IsPlaying())
        Get<Speaker>()->Play();
}

// ---- foam and sparkles ----

void DragTooth::ShowEffects()
{
    counter += Time::Frame();
    if (counter < 1.3f)
        return;
    counter = 0;
    for (int count = Random::Whole(3, 7); count > 0; --count)
        Bloom(*bubble, *collider, 1.5f, 1.3f);
}

Routine DragTooth::Sparkling()
{
    StopRotating = true;
    co_await Seconds(1);
    for (int count = 0; count < 8; ++count)
        Bloom(*sparkle, *target, 0.8f, 2);
    toothManager->InitScaleOnFinish();
}

/// Shows a copy of `model` that grows, turns and fades. The copy appears at a random place around the middle of
/// `about`, in an area that is `spread` times as wide and high as `about`.
void DragTooth::Bloom(const Object& model, const Object& about, float spread, float fading) const
{
    const Point reach = about.Size() * (spread / 2);
    Object& made = Copy(model, model.Parent()); // under the same parent object, so that the win screen covers the copy
    made.SetWorldPosition(about.WorldPosition() +
                          Point3{Random::Number(-reach._x, reach._x), Random::Number(-reach._y, reach._y), 0});
    made.SetScale(Random::Number(0.6f, 1));
    made.Get<Graphic>()->SetOpacity(0);
    made.Show();
    Tween::ScaleTo(made, 1, float(Random::Whole(1, 3))).Ease(Ease::BackInOut);
    Tween::TurnBy(made, 180, 5);
    Tween::FadeTo(made, 1, 0.95f);
    Tween::FadeTo(made, 0, fading).Delay(Random::Number(1, 2)).Then([&made] { made.Destroy(); });
}

}
