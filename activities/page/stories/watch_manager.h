#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Animator;
}

namespace stories {

/// A clock whose hours the child taps, each once. Noon comes first. Midnight is at the same place, and can be tapped
/// after five other hours. Every list has thirteen entries, from noon to midnight.
class WatchManager final : public PageActivity {
public:
    void PopOut(int hour);

    // For scenes with sounds and a character.
    void PlaySFX(Clip sfx); // fades in, and loops until its hour's picture stops pulsing
    void StopSFX();
    void SetEyeAnimationTrigger(std::string_view trigger);
    void SetMouthAnimationTrigger(std::string_view trigger);

private:
    void OnStart() override;
    Routine TellTask() override; // asks for noon first, then for all hours
    void ShowPicture(size_t hour, int pulses);
    void TurnHands(int hour);
    void ShowDaylight(int hour) const;
    HintSequence GetHints() override;
    Routine SwitchCursorToNext(size_t hour);
    void LetHoursBeTapped(size_t from, size_t below) const;
    void FadeOut(float seconds);

    Needed<Object> ClockLongHand, ClockHand, Cursor;
    Clip ClockDing, _allHours;
    std::vector<Ref<Object>> BG; // day, evening, night, and a veil over all
    std::vector<Needed<Object>> ClockNums, NumsPositions, Items;
    std::vector<Clip> VOs;
    Needed<Animator> eyes, mouth;

    std::string eyeState = "sleep", mouthState = "sleep";
    float maxVol = 1;
    size_t currentIndex = 0;
    int counter = 0;

    DESCRIBE(WatchManager, PageActivity, ClockLongHand, ClockHand, Cursor, ClockDing, _allHours, BG, ClockNums,
             NumsPositions, Items, VOs, eyes, mouth, PopOut, PlaySFX, StopSFX, SetEyeAnimationTrigger,
             SetMouthAnimationTrigger)
};

}
