#include "activities/page/taps/emoji_balloons.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/common/shell/shuffles.h"
#include "activities/page/common/tweener/transform_tweener.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/animator.h"
#include "engine/text/text.h"
#include "engine/ui/devices/hand.h"
#include <fmt/format.h>

namespace taps {

COMPONENT(Emojiballoon_moveManager);
COMPONENT(EmojiManager);

void Emojiballoon_moveManager::SetInit(const Object& start) { Owner().SetWorldPosition(start.WorldPosition()); }

void Emojiballoon_moveManager::RiseTo(Object& destination, float seconds)
{
    auto tweener = Get<TransformTweener>();
    Tween::StopAll(Owner());
    Tween::MoveX(Owner(), Owner().Position()._x + 80, Random::Number(1, 2)).Ease(Ease::SineInOut).ThereAndBack(5);
    Tween::MoveY(Owner(), destination.WorldPosition()._y, seconds)
        .InWorld()
        .Ease(tweener->toTargetEaseCurve)
        .Then([tweener] { tweener->onTagetTransformReached.Raise(); });
}

// ---- flying ----

void EmojiManager::OnStart()
{
    _remainedBalloons = int(_balloons.size());
    _scoreText->SetNumber(0);
    GetAllBalloons();
}

void EmojiManager::GetAllBalloons()
{
    SwapWithAnother(_orders);
    for (size_t i = 0; i < _balloons.size(); ++i) {
        const Object& balloon = *_balloons[i];
        balloon.Get<Emojiballoon_moveManager>()->RiseTo(*_PathsData.dests.at(_orders[i]),
                                                        balloon.Get<TransformTweener>()->tweeningTime);
    }
}

void EmojiManager::FlyABalloon(int balloon)
{
    if (HasWon() || size_t(balloon) >= _balloons.size())
        return;
    const size_t path = _orders[size_t(balloon)];
    auto mover = _balloons.at(size_t(balloon))->Get<Emojiballoon_moveManager>();
    mover->SetInit(*_PathsData.starts.at(path));
    mover->RiseTo(*_PathsData.dests.at(path), float(Random::Whole(7, 10)));
}

void EmojiManager::CheckReachEnd()
{
    if (++_countperloop != _remainedBalloons)
        return;
    SwapWithAnother(_orders);
    _countperloop = 0;
}

/// Points at the lowest balloon, as that one stays in sight longest.
HintSequence EmojiManager::GetHints()
{
    const Object* lowest = nullptr;
    for (const Ref<Object>& balloon : _balloons)
        if (Hand::CanReach(*balloon) && (!lowest || balloon->WorldPosition()._y < lowest->WorldPosition()._y))
            lowest = balloon.Get();
    return lowest ? HintSequence().Add(Hint::Following(*lowest)) : HintSequence();
}

// ---- popping ----

void EmojiManager::ShowBurstEffect(int balloon)
{
    if (HasWon() || _ispressed)
        return;
    AudioManager::instance()->PlaySecondarySFXSound(_jiggleFX);
    PageSounds::Say(PageSounds::From(_emojiVOs, size_t(balloon)));
    _scoreText->SetNumber(int(++_score));
    --_remainedBalloons;
    CheckReachEnd();
    if (_score == _balloons.size() + _balloons_RoundTwo.size())
        Solved();
    Start(Burst(_balloons.at(size_t(balloon))));
}

Routine EmojiManager::Burst(Ref<Object> balloon)
{
    _ispressed = true;
    Tween::StopAll(*balloon);
    Tween::MoveX(*balloon, balloon->Position()._x + 20, 0.1f).ThereAndBack();
    co_await Tween::ScaleTo(*balloon, balloon->Scale() * 1.1f, 0.1f).ThereAndBack();

    PageSounds::Effect(_burstFX);
    auto darting = balloon->Get<TransformTweener>(); // the balloon darts about while its air escapes
    darting->tweeningTime = 0.15f;
    darting->currentTargetIndex = 0;
    darting->StartTweenToAllTarget();
    co_await Tween::ScaleTo(*balloon, balloon->Scale() * 0.2f, 0.75f);
    Tween::StopAll(*balloon);
    balloon->Hide();
    _ispressed = false;

    if (_score == _balloons.size()) {
        _balloons = _balloons_RoundTwo;
        GetAllBalloons();
    } else if (_score == _balloons.size() + _balloons_RoundTwo.size())
        Complete();
}

// ---- the time ----

static constexpr float TimeIsUp = 1;

void EmojiManager::FindMistakes(std::vector<std::string>& mistakes) const
{
    PageActivity::FindMistakes(mistakes);
    if (_countDownTimer <= TimeIsUp)
        mistakes.push_back("countDownTimer is too short: the activity would be won at once");
}

void EmojiManager::OnFrame()
{
    if (HasWon())
        return;
    if (_countDownTimer <= TimeIsUp)
        return Complete();
    if (_score > 0) // the time runs only once the child has popped a balloon
        _countDownTimer -= Time::Frame();
    const int seconds = int(_countDownTimer);
    if (seconds == 10)
        _timerText->Get<Animator>()->SwitchOn(true);
    if (const std::string left = fmt::format("{:02}:{:02}", seconds / 60, seconds % 60); left != _timerText->Written())
        _timerText->SetText(left);
}

void EmojiManager::Complete()
{
    _timerText->Hide();
    ShowWinScreen();
}

}
