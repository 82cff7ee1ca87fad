#pragma once
#include "engine/core.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"
#include <gtest/gtest.h>

/// A child in the whole app, signed in at a school of its own. Only the clock and the fingers are not real; an error in
/// the log fails the test. With PICTURES=out/folder, Look() saves what it sees; SIZE=1280x576 gives it a phone.
class PlayingPages : public testing::Test {
protected:
    static constexpr const char *ShelfOfActivities = "6", *ShelfOfLetters = "8",
                                *ShelfOfGames = "11"; // shelves of the library
    static void Open(const std::string& content, const std::string& shelf = ShelfOfActivities); // by finger
    static void OpenAsHomework(const std::string& content); // so that the school hears of it
    static bool IsDoneAtSchool(const std::string& content); // of homework

    static void Do(const std::string& command); // a line of the driver's scripts
    static void Wait(double seconds) { SteppedClock::Wait(seconds); }
    static double WaitUntil(Function<bool()> holds); // answers how long that took; a minute is a failure
    static void Look(const std::string& name);

    static bool Shows(std::string_view path);
    static Object& Seen(std::string_view path); // "Item0", "Page/Item0", "Item#2"; a failure if it doesn't show
    template <class T>
    static T& The() // the first that shows
    {
        for (T& found : All<T>())
            return found;
        throw std::runtime_error("there is no " + std::string(NameOf<T>()));
    }
    static void Tap(std::string_view path) { Hand::Tap(Hand::Middle(Seen(path))); }
    static void Drag(const Object& thing, Point to); // rests there until it has followed, and until it has flown
    static void Drag(const Object& thing, const Object& to) { Drag(thing, Hand::Middle(to)); }

    /// Waits for the win screen, taps and drags all over it, and expects one finish and the way back.
    static void ExpectEnding();

    void TearDown() override;
};
