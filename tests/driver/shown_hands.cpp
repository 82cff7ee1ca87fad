#include "copier.h"
#include "driver.h"
#include "engine/scene/random.h"
#include "engine/scene/screen.h"
#include "engine/scene/time.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"
#include "onlooker.h"
#include "words.h"
#include <algorithm>

/// Copies the hand. Whenever none has shown for a second, the child goes on without it.
static void PlayOn(int finger, double seconds, Function<void(Copier&)> withoutHand)
{
    constexpr double Patience = 1;
    Copier child(finger);
    double did = Time::UnscaledNow();
    for (const double until = did + seconds; Time::UnscaledNow() < until;) {
        const bool copies = child.DoAFrame();
        if (!copies && Time::UnscaledNow() - did < Patience)
            continue;
        if (!copies)
            withoutHand(child);
        did = Time::UnscaledNow();
    }
}

void Driver::CopyHand(const Words& words)
{
    PlayOn(_finger, NumberAt(words, 0), [](Copier& child) { child.Repeat(); });
}

/// Again, on to the next level, or mostly the same as before; else anything below the header.
static void TryOn(Copier& child)
{
    for (const char* button : {"Next", "Restart"})
        if (const Object* way = Onlooker::Find(button); way && Hand::CanReach(*way))
            return Hand::Tap(Hand::Middle(*way));
    std::vector<Object*> things = Onlooker::Touchable();
    std::erase_if(things, [](const Object* thing) { return Hand::Middle(*thing)._y > Screen::Height() - 260; });
    if (Random::Chance(0.7f) || things.empty())
        child.Repeat();
    else
        Hand::Tap(Hand::Middle(*things[size_t(Random::Whole(0, int(things.size())))]));
}

void Driver::Stay(const Words& words) { PlayOn(_finger, NumberAt(words, 0), TryOn); }

void Driver::FollowHand(const Words& words)
{
    constexpr double UntilFirst = 20, Longest = 60; // seconds
    const double untilNext = words.empty() ? 3 : NumberAt(words, 0);
    constexpr const char* Lost[] = {"GameOverPopup", "HighScorePopup", "GameOver", "Lost"};
    SteppedClock::Wait(Random::Number(0, 3)); // some look on at first
    const double begin = Time::UnscaledNow();
    Copier child(_finger);
    for (double seen = 0; !seen || Time::UnscaledNow() - seen < untilNext;) {
        if (child.DoAFrame())
            seen = Time::UnscaledNow();
        if (const auto* end = std::ranges::find_if(Lost, Onlooker::Find); end != std::end(Lost))
            Fail("who does what the hand shows gets \"{}\"", *end);
        if (Onlooker::Find("LevelCompletePopup"))
            return;
        if (!seen && Time::UnscaledNow() - begin > UntilFirst)
            Fail("no hand shows");
        if (Time::UnscaledNow() - begin > Longest)
            Fail("the hand doesn't go, though all that it shows is done");
    }
}
