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
#include <cmath>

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

/// A child feels where its own thing is, and sees the other a moment later.
void Driver::Steer(const Words& words)
{
    constexpr float Finger = 90, Quickness = 12, Fastest = 2400;
    SlowEyes eyes;
    const float frame = float(SteppedClock::FrameTime());
    for (const double until = Time::UnscaledNow() + NumberAt(words, 2); Time::UnscaledNow() < until;) {
        const Object *own = Onlooker::Find(words[0]), *other = Onlooker::Find(words[1]);
        const auto seen = own && other ? eyes.Look(ShownHand{Hand::Middle(*other)}) : std::nullopt;
        const Point at = Input::Pointer()._position, middle = Screen::Size() / 2;
        const bool hasRoom =
            std::abs(at._y - middle._y) < middle._y - 100 && std::abs(at._x - middle._x) < middle._x - 100;
        if (!seen)
            SteppedClock::Step();
        else if (!Hand::IsPressing(_finger))
            Hand::Press(middle + Random::InDisc(Finger), _finger);
        else if (!hasRoom)
            Hand::Release(_finger);
        else {
            const Point way = (seen->_place - Hand::Middle(*own)) * std::min(Quickness * frame, 1.0f);
            Hand::MoveTo(at + way * std::min(Fastest * frame / std::max(Length(way), 1.0f), 1.0f), 0, _finger);
        }
    }
    if (Hand::IsPressing(_finger))
        Hand::Release(_finger);
}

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
