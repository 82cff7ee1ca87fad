#pragma once
#include "core/vocabulary/content_type.h"
#include "engine/core.h"

class ActivityBase;
class ContentPlayProgressHandler;
struct ContentMetadata;
namespace school {
class School;
}

/// The short way to any content of the sample school.
struct SamplePlay {
    static bool CanBePlayed(const ContentMetadata& content);
    /// True if it can also be a test's question. False for books, games, and contents that play others.
    static bool IsExercise(ContentType type);
    /// Id and kind of everything that the app can play, one on each line.
    static std::string Contents(const school::School& school);

    /// Opens a content for the child who is signed in: assigned work as from the home, a game as from its path, all
    /// else as from the library. Returns when it has loaded, or throws std::runtime_error.
    static void Open(const std::string& contentId, Action onTap = [] {}); // onTap: called when its card is tapped

    /// The contents that a sweep (a test that plays many contents) has to play. For a name or kind, these are all that
    /// have it; for "all", or a share such as "3/8" (the third of eight), the first one of each series. SeriesOf
    /// returns nothing for a content that the sweep leaves out.
    using SeriesOf = Function<std::string(const ContentMetadata&)>;
    static std::vector<ContentMetadata> Chosen(const std::string& which, SeriesOf seriesOf);
    static std::vector<ContentMetadata> Named(const std::string& which, SeriesOf seriesOf); // throws if there is none
    static std::string GameOrKind(const ContentMetadata& content); // a SeriesOf: id of a game or bundle, else the kind

    static constexpr const char* Lesson = "Lesson_1";
    /// Lets any content be played as an item of this lesson: the school isn't asked whether the lesson contains it.
    static ContentPlayProgressHandler& HandlerInLesson(const ContentMetadata& content);
    /// Ends an activity as after its last page: the praise comes next.
    static void End(ActivityBase& activity);
    static bool BringToItsEnd(); // ends what plays now; false if this kind can't be ended from outside
};
