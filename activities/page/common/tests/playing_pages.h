#pragma once
#include "engine/core.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"
#include <gtest/gtest.h>

/// Plays the whole app as a child who is signed in at a school server that runs only for the tests. Only the clock and
/// the fingers are simulated. An error in the log fails the test. With PICTURES=out/folder, Look() saves pictures
/// there; SIZE=1280x576 gives it a phone's screen.
class PlayingPages : public testing::Test {
protected:
    static constexpr const char *ShelfOfActivities = "6", *ShelfOfLetters = "8",
                                *ShelfOfGames = "11"; // shelves of the library
    /// Opens the content as a child does: by tapping through the library.
    static void Open(const std::string& content, const std::string& shelf = ShelfOfActivities);
    static void OpenAsHomework(const std::string& content); // so that the school hears of it
    static bool IsDoneAtSchool(const std::string& content); // after OpenAsHomework

    static void Do(const std::string& command); // a command as in tests/journeys
    static void Wait(double seconds) { SteppedClock::Wait(seconds); }
    static double WaitUntil(Function<bool()> holds); // returns the seconds that it took; fails after a minute
    static void Look(const std::string& name);

    static bool Shows(std::string_view path);
    static Object& Seen(std::string_view path); // named as in tests/driver/onlooker.h; fails if it isn't shown
    template <class T>
    static T& The() // the first that is shown
    {
        for (T& found : All<T>())
            return found;
        throw std::runtime_error("there is no " + std::string(NameOf<T>()));
    }
    static void Tap(std::string_view path) { Hand::Tap(Hand::Middle(Seen(path))); }
    /// Rests at `to` until the thing has caught up, then waits until the thing has flown.
    static void Drag(const Object& thing, Point to);
    static void Drag(const Object& thing, const Object& to) { Drag(thing, Hand::Middle(to)); }

    /// Waits for the win screen, and taps and drags all over it. Expects that the activity still ends as completed, and
    /// then closes.
    static void ExpectEnding();

    void TearDown() override;
};
