#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Animator;
}

namespace stories {

/// A clock on which the child taps each hour from noon to midnight once. Noon comes first, then the other hours in any
/// order. The 12 means noon at first, and midnight once the child has tapped six hours.
/// ClockNums, NumsPositions, Items and VOs have thirteen entries each, from noon to midnight.
class WatchManager final : public PageActivity {
public:
    /// Called when the child taps an hour; 0 is noon, 12 is midnight. Shows the hour's picture, which pulses while a
    /// voice speaks.
    void PopOut(int hour);

    // A scene can call these functions to play a sound for an hour, and to move the eyes and mouth of a character.
    void PlaySFX(Clip sfx); // fades the sound in, and repeats it until the hour's picture stops pulsing
    void StopSFX();
    void SetEyeAnimationTrigger(std::string_view trigger);
    void SetMouthAnimationTrigger(std::string_view trigger);

private:
    void OnStart() override;
    Routine TellTask() override; // asks the child to tap noon; later, to tap all hours
    void ShowPicture(size_t hour, int pulses);
    void TurnHands(int hour);
    void ShowDaylight(int hour) const;
    HintSequence GetHints() override;
    Routine SwitchCursorToNext(size_t hour);
    void LetHoursBeTapped(size_t from, size_t below) const;
    void FadeOut(float seconds);

    Needed<Object> ClockLongHand, ClockHand, Cursor;
    Clip ClockDing, _allHours;
    std::vector<Ref<Object>> BG; // the backgrounds for day, evening and night, and a dark veil in front of them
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
