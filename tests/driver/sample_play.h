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
    static bool IsExercise(ContentType type); // that can also be a question: no host, no book, no game
    /// Id and kind of all that the app can play, one a line.
    static std::string Contents(const school::School& school);

    /// Opens it for the child who is signed in: assigned work as from the home, a game as from its path, all else as
    /// from the library. Returns when it has loaded; what doesn't work is thrown as std::runtime_error.
    static void Open(const std::string& contentId, Action onTap = [] {}); // the tap on its card

    /// What a sweep is asked for: all of this name or kind; of "all", or a share such as "3/8", the first of each
    /// series. Empty: this content is nothing for the sweep.
    using SeriesOf = Function<std::string(const ContentMetadata&)>;
    static std::vector<ContentMetadata> Chosen(const std::string& which, SeriesOf seriesOf);
    static std::vector<ContentMetadata> Named(const std::string& which, SeriesOf seriesOf); // throws if there is none
    static std::string GameOrKind(const ContentMetadata& content); // a series: every game is one, and every kind

    static constexpr const char* Lesson = "Lesson_1";
    /// Plays any content as an item of this lesson: the school isn't asked whether the lesson holds it.
    static ContentPlayProgressHandler& HandlerInLesson(const ContentMetadata& content);
    /// As after its last page: the praise is next.
    static void End(ActivityBase& activity);
    static bool BringToItsEnd(); // what plays now; no: nobody can end this kind from outside
};
