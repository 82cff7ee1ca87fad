#include "activities/page/stories/near_far.h"
#include "activities/page/common/effects/jolts.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/common/shell/page_stars.h"
#include "activities/page/common/tweener/transform_tweener.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace stories {

COMPONENT(NearFar_Character);
COMPONENT(NearFar_Page);
COMPONENT(NearFar_Template);

void NearFar_Character::OnStart() { Tween::ScaleTo(*_bubble, _targetScale, _time).Ease(Ease::BackOut); }
void NearFar_Character::CallNear() { _mouth->SetTrigger("near"); }
void NearFar_Character::CallFar() { _mouth->SetTrigger("far"); }
void NearFar_Character::GoIdle() { _mouth->SetTrigger("idle"); }

// ---- the page ----

void NearFar_Page::FindMistakes(std::vector<std::string>& mistakes) const
{
    for (const Ref<Object>& place : _destinations)
        if (place && (place->ChildCount() == 0 || !place->Child(0).Get<NearFar_Character>()))
            mistakes.push_back("destinations: the first child of " + std::string(place->NameText()) +
                               " needs NearFar_Character");
}

void NearFar_Page::OnStart()
{
    SetNextDest();
    for (const Ref<Object>& cloud : _clouds)
        cloud->Get<TransformTweener>()->TweenToTargetTransform();
}

void NearFar_Page::SetNextDest()
{
    const Ref<NearFar_Template> activity = Owner().GetAbove<NearFar_Template>();
    if (_correctAnswerCount == _destinations.size())
        return activity->GameEnd();
    AudioManager::instance()->PlaySecondarySFXSound(_bubblySFX);
    Object& place = *_destinations.at(_correctAnswerCount);
    place.Get<Button>()->SetUsable(true);
    Pulse(place, 1.15f, 0.3f, -1);
    if (_correctAnswerCount == 2 || _correctAnswerCount == 4)
        activity->PlayStar(int(_correctAnswerCount) / 2 - 1);
}

Hint NearFar_Page::Step() const
{
    const bool isThere = _correctAnswerCount < _destinations.size();
    return isThere ? Hint::FromComponent(*_destinations[_correctAnswerCount]) : Hint();
}

void NearFar_Page::SendQirel(int destination)
{
    Object& place = *_destinations.at(size_t(destination));
    PageSounds::Effect(_pressSFX);
    Pulse(place, 1, 0, 0);
    place.Get<Button>()->SetUsable(false);
    place.MoveLast(); // so that the owl's words cover the other places
    _currentQirel->Hide();
    _currentQirel = &place.Child(0);
    _currentQirel->Show();
    auto& owl = *_currentQirel->Get<NearFar_Character>();
    destination % 2 ? owl.CallFar() : owl.CallNear();
    if (++_correctAnswerCount == _destinations.size())
        Owner().GetAbove<NearFar_Template>()->Solved();
    After(2, [this] { SetNextDest(); });
}

void NearFar_Page::PlayCloudAudio(Ref<Object> cloud)
{
    if (cloud->Get<Speaker>()->IsPlaying())
        return;
    cloud->Get<Speaker>()->Play();
    Tween::Punch(*cloud, 0.25f, 1.2f, 3, 0);
}

// ---- the activity ----

void NearFar_Template::OnStart()
{
    PagedActivity::OnStart();
    PlayHintSoon();
}

void NearFar_Template::PlayStar(int star)
{
    PageSounds::Effect(_correctSFX);
    _stars->Light(star);
}

void NearFar_Template::GameEnd()
{
    PlayStar(2);
    PageSounds::Say(_doneSFX);
    ShowWinScreen();
}

}
