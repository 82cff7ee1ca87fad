#include "templates/questions/words_games/fishing.h"
#include "core/audio/audio_manager.h"
#include "engine/draw/sprite.h"
#include "engine/motion/animation.h"
#include "engine/motion/tween.h"
#include "engine/physics/collider.h"
#include "engine/scene/random.h"
#include <cmath>

namespace words_games {

COMPONENT(FishBehavior);
COMPONENT(HookController);
COMPONENT(BoatController);
COMPONENT(FishingGameplay);

void FishingGameplay::GameLoop()
{
    for (const Ref<WordCarrier>& carrier : _wordsCarriers)
        if (carrier->IsSwimming())
            carrier->Get<FishBehavior>()->PlayCarrierEffect(_bubbleParticles);
    WrapDrifters(_movingClouds);
}

// ---- a fish ----

void FishBehavior::PlayCarrierEffect(Ref<Object> bubbles)
{
    After(Random::Number(0, 2), [this, bubbles] {
        Object& made = CopyTo(*bubbles, _hookPoint.Get(), {0.5f, 0, 0});
        made.Show();
        made.DestroyAfter(3);
    });
}

void FishBehavior::OnCorrectHit(Point3 hitterPosition)
{
    _wordCarrierState = WordCarrierState::CAUGHT;
    _textPosition->Hide();
    for (Animation* swimming : Owner().GetAllBelow<Animation>())
        swimming->SwitchOn(false);
    Owner().SetAngle(FacesRight() ? 90 : -90);
    Owner().SetWorldPosition(Owner().WorldPosition() + hitterPosition - _hookPoint->WorldPosition());
}

// ---- the hook ----

void HookController::OnStart()
{
    _defaultYPosition = Owner().Position()._y;
    SetDepth(_defaultYPosition);
}

void HookController::SetDepth(float y)
{
    Owner().SetPosition({Owner().Position()._x, y, 0});
    _ropeTransform->SetSize({_ropeTransform->Size()._x, std::abs(y)});
}

void HookController::Throw(BoatController& boat, float targetY)
{
    if (_way == Way::Home)
        Start(Fish(&boat, targetY));
}

void HookController::HearTriggerEnter(const Contact& contact)
{
    WordCarrier* fish = CarrierOf(contact);
    if (!fish || !fish->IsSwimming() || _way != Way::Down || _fishOnHook)
        return;
    _fishOnHook = fish->Get<FishBehavior>();
    if (!fish->IsCorrect())
        Owner().GetAbove<WordsGameBehavior>()->OnWordHit(*fish);
}

Routine HookController::Fish(Ref<BoatController> boat, float targetY)
{
    AudioManager& audio = *AudioManager::instance();
    _way = Way::Down;
    audio.PlayVOSound(_hookReelAudio);
    while (Owner().WorldPosition()._y > targetY && !_fishOnHook) {
        SetDepth(Owner().Position()._y - _hookThrowSpeed * Time::Frame());
        co_await Seconds(0);
    }
    _way = Way::Up;
    TakeFish();
    co_await Seconds(2 * _pullBackDelay);

    audio.PlayVOSound(_hookReelAudio);
    while (Owner().Position()._y < (_fishOnHook ? -1 : _defaultYPosition)) {
        SetDepth(Owner().Position()._y + _hookThrowSpeed * Time::Frame());
        co_await Seconds(0);
    }
    if (_fishOnHook)
        boat->Start(boat->CollectWord(_fishOnHook));
    _fishOnHook = nullptr;
    SetDepth(_defaultYPosition);
    _way = Way::Home;
}

/// Hangs the fish on the hook if its word is right. A fish with a wrong word escapes.
void HookController::TakeFish()
{
    if (!_fishOnHook)
        return;
    if (!_fishOnHook->IsCorrect()) {
        _fishOnHook->MoveSpeed = Owner().GetAbove<WordsGameBehavior>()->GameVariables().wordCarrierEscapeSpeed;
        _fishOnHook = nullptr;
        return;
    }
    _fishOnHook->OnCorrectHit(_hookCatchPoint->WorldPosition());
    _fishOnHook->Owner().SetParent(_hookCatchPoint.Get(), Keep::World);
}

// ---- the boat ----

Routine BoatController::CollectWord(Ref<FishBehavior> fish)
{
    Object& body = fish->Owner();
    body.Get<Collider>()->SwitchOn(false);
    body.SetParent(_fishCollectingPoint.Get(), Keep::World);
    const Point beside = Random::InDisc(0.5f); // so that the fish in the boat's tank don't hide each other
    co_await Tween::MoveTo(body, beside, 1).Speed(25).Ease(Ease::Linear);
    body.SetAngle(0);
    body.SetScale(0.4f);
    Owner().GetAbove<WordsGameBehavior>()->OnWordHit(*fish);
}

}
