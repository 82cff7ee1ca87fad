#pragma once
#include "engine/core.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"
#include <gtest/gtest.h>

/// Base of tests that play an activity in the whole app. A child is signed in at a school server that runs only for the
/// tests. Only the clock and the fingers are simulated. An error in the log fails the test.
/// You can set two environment variables. With PICTURES=out/folder, Look() saves pictures in that folder. With
/// SIZE=1280x576, the app's screen is as large as a phone's.
class PlayingPages : public testing::Test {
protected:
    static constexpr const char *ShelfOfActivities = "6", *ShelfOfLetters = "8",
                                *ShelfOfGames = "11"; // the ids of three shelves in the library
    /// Opens the content as a child does: by tapping through the library.
    static void Open(const std::string& content, const std::string& shelf = ShelfOfActivities);
    /// Opens the content as assigned work, so that the school is told the result.
    static void OpenAsHomework(const std::string& content);
    /// Returns true if the school knows that the child has finished the content. Call it after OpenAsHomework.
    static bool IsDoneAtSchool(const std::string& content);

    static void Do(const std::string& command); // runs a command of the test driver (tests/driver), such as "wait 3"
    static void Wait(double seconds) { SteppedClock::Wait(seconds); }
    /// Waits until `holds` returns true. Returns how many seconds that took. The test fails after a minute.
    static double WaitUntil(Function<bool()> holds);
    static void Look(const std::string& name); // saves a picture of the screen under this name, if PICTURES is set

    static bool Shows(std::string_view path);
    /// Returns the visible object at this path. tests/driver/onlooker.h explains such paths. The test fails if there is
    /// no such object.
    static Object& Seen(std::string_view path);
    template <class T>
    static T& The() // returns the first visible component of this class
    {
        for (T& found : All<T>())
            return found;
        throw std::runtime_error("there is no " + std::string(NameOf<T>()));
    }
    static void Tap(std::string_view path) { Hand::Tap(Hand::Middle(Seen(path))); }
    /// Drags the thing to `to` and waits there until the thing has caught up with the finger. Then lets go, and waits
    /// until the thing has stopped flying.
    static void Drag(const Object& thing, Point to);
    static void Drag(const Object& thing, const Object& to) { Drag(thing, Hand::Middle(to)); }

    /// Waits for the win screen, then taps and drags all over it, as a child might. This mustn't disturb the ending:
    /// the test fails if the activity doesn't count as completed, or doesn't close.
    static void ExpectEnding();

    void TearDown() override;
};
