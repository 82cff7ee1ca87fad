#include "activities/page/stories/watch_manager.h"
#include "activities/page/common/effects/jolts.h"
#include "activities/page/common/shell/page_sounds.h"
#include "core/audio/audio_manager.h"
#include "core/extensions/collections.h"
#include "engine/draw/graphic.h"
#include "engine/motion/animator.h"
#include "engine/sound/speaker.h"
#include "engine/ui/button.h"
#include <utility>

namespace stories {

COMPONENT(WatchManager);

constexpr Colour Tapped{1, 0.52f, 0, 1}, Waiting{0.64f, 0.33f, 1, 1};
constexpr size_t Noon = 0, Midnight = 12;
constexpr int TapsBeforeMidnight = 6;

void WatchManager::OnStart()
{
    LetHoursBeTapped(Noon, Noon + 1);
    Pulse(*ClockNums.at(Noon), 1.5f, 0.25f, -1);
    Tween::ColourTo(*ClockNums.at(Noon), Tapped, 0.5f).ThereAndBack(-1);
}

Routine WatchManager::TellTask() { return counter == 0 ? PageActivity::TellTask() : Tell(_allHours); }

void WatchManager::LetHoursBeTapped(size_t from, size_t below) const
{
    for (size_t hour = 0; hour < NumsPositions.size(); ++hour)
        NumsPositions.at(hour)->Get<Graphic>()->_takesTouches = from <= hour && hour < below;
}

void WatchManager::PopOut(int hour)
{
    if (AudioManager::instance()->IsVoPlaying())
        return;
    const size_t at = size_t(hour);
    const int pulses = int(2 * PageSounds::From(VOs, at).Seconds());
    if (++counter == int(NumsPositions.size()))
        Solved();
    NumsPositions.at(at)->Get<Button>()->SetUsable(false);
    LetHoursBeTapped(0, 0);
    Cursor->Hide();
    Pulse(*ClockNums.at(at), 1.5f, 0.25f, pulses);
    ClockNums.at(at)->Get<Graphic>()->SetTint(Tapped);
    ShowPicture(at, pulses);
    TurnHands(hour);
    PageSounds::Effect(ClockDing);
    maxVol = IsOneOf(hour, 1, 2, 6, 7, 11, 12) ? 0.15f : hour == 3 ? 0.25f : maxVol;
    Start(SwitchCursorToNext(at));
    ShowDaylight(hour);
}

void WatchManager::ShowPicture(size_t hour, int pulses)
{
    if (hour != currentIndex)
        Tween::FadeTo(*Items.at(currentIndex), 0, 1);
    currentIndex = hour;
    Pulse(*Items.at(hour), 1.2f, 0.25f, pulses);
    Tween::FadeTo(*Items.at(hour), 1, 1);
    After(0.5f * float(pulses), [this] { FadeOut(1); });
}

void WatchManager::TurnHands(int hour)
{
    Tween::TurnTo(*ClockHand, -30.f * float(hour), 1);
    Tween::TurnBy(*ClockLongHand, -360, 1);
    ClockHand->Get<Animator>()->SetTrigger("shine");
    After(1, [this] { ClockHand->Get<Animator>()->SetTrigger("Idle"); });
}

void WatchManager::ShowDaylight(int hour) const
{
    Tween::FadeTo(*BG.at(1), hour >= 8, 2);
    Tween::FadeTo(*BG.at(2), hour == Midnight, 2);
    Tween::ColourTo(*BG.at(3), {0.2f, 0.23f, 0.44f, hour == Midnight ? 0.15f : 0}, 2);
}

/// No hint while the scene's own cursor points at an hour.
HintSequence WatchManager::GetHints() { return Cursor->IsShown() ? HintSequence() : PageActivity::GetHints(); }

Routine WatchManager::SwitchCursorToNext(size_t hour)
{
    co_await PageSounds::Hear(PageSounds::From(VOs, hour), 1);
    if (counter == 1)
        SayTask();
    maxVol = 1;
    LetHoursBeTapped(Noon + 1, counter < TapsBeforeMidnight ? Midnight : Midnight + 1);
    if (counter == TapsBeforeMidnight)
        ClockNums.at(Noon)->Get<Graphic>()->SetTint(Waiting);
    if (counter == int(NumsPositions.size()))
        After(1, [this] { ShowWinScreen(); });
}

// ---- sounds and the character ----

void WatchManager::PlaySFX(Clip sfx)
{
    auto speaker = Get<Speaker>();
    speaker->SetLoop(true);
    speaker->SetVolume(0);
    speaker->PlayClip(sfx);
    Tween::Value(*this, 0, maxVol, maxVol / 0.4f, [speaker](float volume) { speaker->SetVolume(volume); });
}

void WatchManager::StopSFX() { Get<Speaker>()->Stop(); }

void WatchManager::FadeOut(float seconds)
{
    auto speaker = Get<Speaker>();
    const auto set = [speaker](float volume) { speaker->SetVolume(volume); };
    Tween::Value(*this, speaker->Volume(), 0, seconds, set).Then([this] { StopSFX(); });
}

void WatchManager::SetEyeAnimationTrigger(std::string_view trigger)
{
    if (std::exchange(eyeState, trigger) != trigger)
        eyes->SetTrigger(eyeState.c_str());
}

void WatchManager::SetMouthAnimationTrigger(std::string_view trigger)
{
    if (std::exchange(mouthState, trigger) != trigger)
        mouth->SetTrigger(mouthState.c_str());
}

}
