#pragma once
#include "core/vocabulary/content_type.h"
#include "engine/core.h"

class ActivityBase;
class ContentPlayProgressHandler;
struct ContentMetadata;
namespace school {
class School;
}

/// Opens any content of the sample school directly, without a child's way through the screens.
struct SamplePlay {
    static bool CanBePlayed(const ContentMetadata& content);
    /// Whether it can also be a question of an assessment. Books, games, and contents that play others can't.
    static bool IsExercise(ContentType type);
    /// Id and kind of everything that the app can play, one on each line.
    static std::string Contents(const school::School& school);

    /// Opens a content for the child who is signed in: assigned work as from the home screen, a game as from the
    /// games path, and anything else as from the library. Returns when it has loaded, or throws std::runtime_error.
    /// `onTap` is called when a child would tap the content's card.
    static void Open(const std::string& contentId, Action onTap = [] {});

    /// The contents that a sweep (a test that plays many contents) has to play. If `which` is an id or a kind, these
    /// are all contents that have it. If it is "all", or a share such as "3/8" (the third of eight), these are the
    /// first contents of each series. SeriesOf names the series of a content, or returns nothing to leave the content
    /// out.
    using SeriesOf = Function<std::string(const ContentMetadata&)>;
    static std::vector<ContentMetadata> Chosen(const std::string& which, SeriesOf seriesOf);
    static std::vector<ContentMetadata> Named(const std::string& which, SeriesOf seriesOf); // throws if there is none
    static std::string GameOrKind(const ContentMetadata& content); // a SeriesOf: id of a game or bundle, else the kind

    static constexpr const char* Lesson = "Lesson_1";
    /// Returns a handler that plays the content as an item of this lesson, even if the lesson doesn't contain it.
    static ContentPlayProgressHandler& HandlerInLesson(const ContentMetadata& content);
    /// Ends an activity as if its last page were done, so the praise comes next.
    static void End(ActivityBase& activity);
    static bool BringToItsEnd(); // ends what is being played; returns false if that isn't possible
};
