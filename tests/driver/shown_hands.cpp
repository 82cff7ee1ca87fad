#include "copier.h"
#include "driver.h"
#include "ear.h"
#include "engine/scene/random.h"
#include "engine/scene/screen.h"
#include "engine/scene/time.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "games/host/guide/guide.h"
#include "games/host/store/game_constants.h"
#include "onlooker.h"
#include "words.h"
#include <algorithm>
#include <cmath>

/// A child who copies the hand on the screen. If two hands show, the child uses both of its own.
class TwoHands {
public:
    explicit TwoHands(int finger) : _first(finger), _second(finger + 1, 1) {}
    bool DoAFrame()
    {
        if (_second.IsNeeded())
            _second.DoAFrame();
        return _first.DoAFrame();
    }
    void Repeat() { _first.Repeat(); }

private:
    Copier _first, _second;
};

/// Copies the hand on the screen. Whenever no hand has shown for a second, calls `withoutHand`.
static void PlayOn(int finger, double seconds, Function<void(TwoHands&)> withoutHand)
{
    constexpr double Patience = 1;
    TwoHands child(finger);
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
    PlayOn(_finger, NumberAt(words, 0), [](TwoHands& child) { child.Repeat(); });
}

/// Goes on to the next level or starts again, if there is a button. Otherwise the child mostly repeats what it did, or
/// taps anything below the header.
static void TryOn(TwoHands& child)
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

/// Steers one thing to another. The child feels where its own thing is, but sees the other one a moment late.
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

static constexpr const char* Lost[] = {"GameOverPopup", "HighScorePopup", "GameOver", "Lost"};
static constexpr const char* Won[] = {"LevelCompletePopup", "WinPopup", "Next"};
static bool IsOver() { return std::ranges::any_of(Lost, Onlooker::Find) || std::ranges::any_of(Won, Onlooker::Find); }

void Driver::FollowHand(const Words& words)
{
    constexpr double UntilFirst = 20, Longest = 60; // seconds
    const double untilNext = words.empty() ? 3 : NumberAt(words, 0);
    SteppedClock::Wait(Random::Number(0, 3)); // some children watch first
    const double begin = Time::UnscaledNow();
    TwoHands child(_finger);
    for (double seen = 0; !seen || Time::UnscaledNow() - seen < untilNext;) {
        if (child.DoAFrame())
            seen = Time::UnscaledNow();
        if (const auto* end = std::ranges::find_if(Lost, Onlooker::Find); end != std::end(Lost))
            Fail("a child who does what the hand shows loses: \"{}\" is showing", *end);
        if (Onlooker::Find("LevelCompletePopup"))
            return;
        if (!seen && Time::UnscaledNow() - begin > UntilFirst)
            Fail("no hand shows what to do");
        if (Time::UnscaledNow() - begin > Longest)
            Fail("the hand stays, although the child has done everything that it shows");
    }
}

/// A random place on the screen where there is no button.
static Point BesideEverything()
{
    const std::vector<Object*> touchable = Onlooker::Touchable();
    const auto covers = [](const Object* thing, Point place) {
        const Point away = place - Hand::Middle(*thing), size = thing->Size() * thing->WorldScale().Flat() / 2;
        return thing->Get<Button>() && std::abs(away._x) < size._x && std::abs(away._y) < size._y;
    };
    for (int tries = 0; tries < 100; ++tries) {
        const Point place = Screen::Size() * Point{Random::Number(0.1f, 0.9f), Random::Number(0.1f, 0.8f)};
        if (std::ranges::none_of(touchable, [&](const Object* thing) { return covers(thing, place); }))
            return place;
    }
    return Screen::Size() / 2;
}

static std::optional<ShownHand> WhatShows()
{
    if (const auto hand = ShownHand::Find())
        return hand;
    const auto lesson = FirstInScene<ShowsHow>(); // anything else that shows what to do, such as a pen that draws
    const bool isInPlay = lesson && lesson->Owner().WorldScale()._x != 0 && !Onlooker::Find("Stage");
    return isInPlay ? std::optional(ShownHand{Hand::Middle(lesson->Owner())}) : std::nullopt;
}

static Ref<Object> ButtonAt(Point place)
{
    for (WayOn& way : All<WayOn>())
        if (Distance(Hand::Middle(way.Owner()), place) < Length(way.Owner().Size()) / 4)
            return &way.Owner();
    return {};
}

struct Help {
    std::optional<ShownHand> _hand;
    bool _isTold = false;
};

/// Waits at most `patience` seconds until a hand shows what to do and a voice says it. With `taps`, the child meanwhile
/// keeps tapping where there is no button.
static Help WaitForHelp(Ear& ear, double patience, bool taps)
{
    constexpr double Pause = 1.2;
    const double from = ear.Now();
    const auto isSaidNow = [from](const Ear::Sound& sound) { return sound.IsSpoken() && sound._ends > from; };
    Help help{WhatShows()};
    for (double tapped = 0; !(help._hand && help._isTold) && ear.Now() < from + patience;) {
        if (taps && ear.Now() > tapped + Pause) {
            tapped = ear.Now();
            Hand::Tap(BesideEverything());
        }
        ear.ListenFor(0.1);
        help._isTold = std::ranges::any_of(ear.Heard(), isSaidNow);
        if (const auto shown = WhatShows())
            help._hand = shown;
    }
    return help;
}

/// Plays as a child who only does what it is told. Begins on the splash screen or during play, and ends when no menu is
/// left.
void Driver::BeLost(const Words& words)
{
    constexpr int Screens = 8;
    constexpr double Opening = 1.5;
    const bool taps = !words.empty() && words[0] == "tapping";
    const double patience = taps ? 14 : 20; // seconds; 14 are enough for three taps and ten more seconds
    Ear ear;
    _hasWon = false; // becomes true if the child wins during this test; then no help is needed
    ear.ListenFor(Opening);
    for (int screen = 0; screen < Screens; ++screen) {
        const auto [hand, isTold] = WaitForHelp(ear, patience, taps);
        const bool hasDoneIt = IsOver() || _hasWon || (taps && hand && !WhatShows());
        if (!(hand && isTold) && !hasDoneIt)
            Fail("for {:.0f} s, the child isn't {} what to do", patience,
                 hand     ? "told"
                 : isTold ? "shown"
                          : "told or shown");
        if (!Onlooker::Find("OnButton"))
            return;
        const Ref<Object> button = ButtonAt(hand->_place);
        Hand::Tap(hand->_place);
        ear.ListenFor(Opening);
        if (button && Hand::CanReach(*button))
            return; // this was no menu's button, but one of the game's controls
    }
    Fail("the child never gets from the menus into play");
}
