#include "activities/page/common/tests/playing_pages.h"
#include "backend/services/metadata_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/scene_manager.h"
#include "tests/driver/ear.h"
#include "tests/driver/sample_play.h"
#include <algorithm>

namespace {

/// Returns one content of each kind of exercise and book, and some activities in which the child traces or draws.
std::vector<std::string> OneOfEachKind()
{
    std::vector<std::string> contents{"TraceLetters_1", "TraceShapes_1", "TraceCards_1", "TraceNumbers_1",
                                      "MatchShapes_1",  "FreeDraw_1",    "ColourName_1", "FromTo_1"};
    for (const ContentMetadata& content : SamplePlay::Chosen("all", [](const ContentMetadata& each) -> std::string {
             const ContentType type = each._contentType;
             const bool hasPath = IsLesson(type) || IsGuidedReading(type);
             const bool isFilm = type == ContentType::InteractiveVideoTemplate; // has its own sound
             return hasPath || isFilm || !PlaysInTemplateScene(type) ? "" : std::string(NameOfType(type));
         }))
        contents.push_back(content._id);
    return contents;
}

class Hearing : public PlayingPages {
protected:
    static void Leave()
    {
        const bool isAtDoor = Shows("Begin"); // an assessment's first page: Back may open the choice of children
        Shows("Back") && !isAtDoor ? Tap("Back") : SceneManager::_instance().PushScene(StudentScene());
        WaitUntil([] { return !ContentPlayProgressHandler::IsPlaying(); });
    }
    static std::vector<Ear::Sound> Spoken(const Ear& ear)
    {
        std::vector<Ear::Sound> spoken = ear.Heard();
        std::erase_if(spoken, [](const Ear::Sound& sound) { return !sound.IsSpoken(); });
        return spoken;
    }
};

}

TEST_F(Hearing, AChildWhoCantReadIsToldWhatToDoAtOnceAndOnlyOnce)
{
    for (const std::string& content : OneOfEachKind()) {
        SCOPED_TRACE(content);
        OpenAsHomework(content);
        Ear ear;
        ear.ListenFor(15);
        const std::vector<Ear::Sound> spoken = Spoken(ear);
        EXPECT_TRUE(!spoken.empty() && spoken[0]._begins < 3);
        for (size_t i = 1; i < spoken.size(); ++i) {
            if (spoken[i]._begins > spoken[i - 1]._ends + 9) // a child who does nothing is told again
                break;
            EXPECT_GE(spoken[i]._begins, spoken[i - 1]._ends) << "two voices at once";
            for (size_t earlier = 0; earlier < i; ++earlier)
                EXPECT_NE(spoken[i]._clip.GetSamples()->_values, spoken[earlier]._clip.GetSamples()->_values)
                    << "again";
        }
        Leave();
    }
}

TEST_F(Hearing, TheVoiceStopsWhenTheChildLeaves)
{
    for (const std::string& content : OneOfEachKind()) {
        SCOPED_TRACE(content);
        OpenAsHomework(content);
        Ear before;
        while (Spoken(before).empty() && before.Now() < 10)
            before.ListenFor(0.1);
        ASSERT_FALSE(Spoken(before).empty());
        Leave();
        Wait(0.1);
        Ear after;
        after.ListenFor(0.1);
        for (const Ear::Sound& sound : Spoken(after))
            EXPECT_NE(sound._voice, Spoken(before).back()._voice);
    }
}
