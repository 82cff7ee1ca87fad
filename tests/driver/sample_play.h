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
    /// Returns true if contents of this type can also be questions of an assessment. Books, games and lessons, for
    /// example, can't.
    static bool IsExercise(ContentType type);
    /// Id and kind of everything that the app can play, one on each line.
    static std::string Contents(const school::School& school);

    /// Opens a content for the child who is signed in. The result is the same as if the child had tapped the content's
    /// card: on the home screen for assigned work, on the games path for a game, in the library for anything else.
    /// Returns when the content has loaded, or throws std::runtime_error. `onTap` is called at the moment when a child
    /// would tap the card.
    static void Open(const std::string& contentId, Action onTap = [] {});

    /// A function that divides contents into series, because most tests play only the first content of each series. It
    /// returns a name for the series to which the content belongs, or "" if the test must not play the content.
    using SeriesOf = Function<std::string(const ContentMetadata&)>;
    /// Returns the contents that a test has to play.
    /// - If `which` is an id or a kind, returns all contents that have it.
    /// - If `which` is "all", returns the first content of each series.
    /// - If `which` is a share such as "3/8", returns the third of eight parts of "all".
    static std::vector<ContentMetadata> Chosen(const std::string& which, SeriesOf seriesOf);
    /// Does the same as Chosen(), but throws std::runtime_error if no content fits `which`.
    static std::vector<ContentMetadata> Named(const std::string& which, SeriesOf seriesOf);
    /// Pass this function as `seriesOf` to play every content that has its own bundle, such as each game, and the first
    /// content of each remaining kind.
    static std::string GameOrKind(const ContentMetadata& content);

    static constexpr const char* Lesson = "Lesson_1";
    /// Returns a handler that plays the content as an item of this lesson, even if the lesson doesn't contain it.
    static ContentPlayProgressHandler& HandlerInLesson(const ContentMetadata& content);
    /// Ends an activity as if its last page were done, so the praise comes next.
    static void End(ActivityBase& activity);
    static bool BringToItsEnd(); // ends what is being played; returns false if that isn't possible
};
