#include "activities/page/sorting/heavy_light/heavy_light_template.h"
#include "activities/page/common/shell/page_sounds.h"

namespace heavy_light {

COMPONENT(DraggedObject_Weight);
COMPONENT(HeavyLightPageTemplate);
COMPONENT(HeavyLightTemplate);

// ---- a weight ----

bool DraggedObject_Weight::IsOnTarget() const
{
    return isWorldSpaceDrag ? DroppedInScene(Owner()) : Intersects(Owner(), Target->Owner(), 0.5f);
}

void DraggedObject_Weight::Refuse()
{
    PageSounds::Effect(Page<HeavyLightTemplate>().wrongSfx);
    WiggleAndReturn();
}

void DraggedObject_Weight::Land()
{
    OnCorrectAnswer(Target->LandingPlace(secondaryIndex));
    if (Target->Owner().ChildCount() == 0)
        Owner().SetParent(&Target->Owner(), Keep::World);
}

/// Moves the weight onto the pan, which has begun to sink while the weight was flying to it.
void DraggedObject_Weight::OnTweenEndOnCorrectAns()
{
    if (Owner().Parent() == &Target->Owner())
        Tween::MoveTo(Owner(), Point{}, 0.1f);
}

Routine DraggedObject_Weight::GoToNextPage()
{
    co_await Seconds(3.5f);
    LoadNextPage();
}

// ---- the balance ----

void HeavyLightPageTemplate::HeavyWeight(bool onLeftHand)
{
    constexpr float Tilt = 25, TiltSeconds = 1;
    const float degrees = onLeftHand ? Tilt : -Tilt;
    Tween tilt = Tween::TurnBy(*_stick, degrees, TiltSeconds);
    if (_lightOn)
        tilt.Then([this] { LightJump(); });
    for (const Ref<Object>& hand : _hands)
        Tween::TurnBy(*hand, -degrees, TiltSeconds); // so the pan stays level
}

void HeavyLightPageTemplate::LightJump()
{
    Tween::MoveY(*_lightObj, _lightObj->WorldPosition()._y + 15, 0.2f).InWorld().ThereAndBack(3);
}

// ---- the pages ----

void HeavyLightTemplate::OnStart()
{
    PagedActivity::OnStart();
    if (currentPage)
        EndHint = currentPage->Get<HeavyLightPageTemplate>()->_hands.at(0);
    PlayHintSoon();
}

void HeavyLightTemplate::PageDone(size_t page)
{
    PlayDoneSFX();
    _stars->Light(int(page));
}

void HeavyLightTemplate::PlayDoneSFX() { PageSounds::Say(_doneSFX); }

}
