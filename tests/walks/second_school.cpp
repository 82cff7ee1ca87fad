// Plays at a school whose texts and media are very different from those of the sample school (school/second). Even
// there, every text must fit on its card. PICTURES=out/second saves every screen; SIZE=1280x576 gives the child a
// phone; ONLY=MCQ plays one kind.
#include "backend/services/metadata_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include "tests/driver/eye.h"
#include "tests/driver/sample_play.h"
#include "tests/walks/learner.h"
#include <filesystem>
#include <set>
#include <unistd.h>

namespace {

/// Must exist before the school opens.
struct OtherSchool {
    const std::string _made = (std::filesystem::temp_directory_path() / ("second" + std::to_string(getpid()))).string();
    OtherSchool()
    {
        if (std::system(("school/second/make " + _made).c_str()) != 0)
            throw std::runtime_error("school/second/make has failed");
        setenv("SCHOOL", _made.c_str(), 1);
    }
    ~OtherSchool() { std::filesystem::remove_all(_made); }
};

class SecondSchool : private OtherSchool, public Walk {
protected:
    void See(const std::string& screen)
    {
        Look(screen);
        for (const std::string& fault : Eye::Faults())
            if (_told.insert(fault).second)
                ADD_FAILURE() << screen << ": " << fault;
    }
    static void OpenInLesson(const ContentMetadata& content)
    {
        UIManager::DestroyAllUIs();
        SceneManager::_instance().PushScene(StudentScene());
        SteppedClock::Wait(0.5);
        SamplePlay::Open(SamplePlay::Lesson);
        SteppedClock::Wait(0.5);
        SamplePlay::HandlerInLesson(content).Play();
    }
    void Play(const ContentMetadata& content, int patience)
    {
        OpenInLesson(content);
        Learner learner(Learner::Manner::AllRight);
        for (int move = 0; move < patience; ++move) {
            SteppedClock::Wait(1.5);
            if (!ContentPlayProgressHandler::IsPlaying())
                return;
            if (move % 5 == 1)
                See(fmt::format("{}_{}", content._id, move));
            learner.Move();
        }
    }
    /// Plays the first content of each kind. Books, games and the like come first, and are played only for a moment.
    /// Then exercises are played to their end.
    void PlayOneOfEachKind()
    {
        const char* only = std::getenv("ONLY");
        for (const bool isExercise : {false, true})
            for (const ContentMetadata& content :
                 SamplePlay::Chosen(only ? only : "all", [isExercise](const ContentMetadata& each) {
                     const ContentType type = each._contentType;
                     const bool hasPath = IsLesson(type) || IsGuidedReading(type);
                     return hasPath || SamplePlay::IsExercise(type) != isExercise ? "" : std::string(NameOfType(type));
                 })) {
                Play(content, isExercise ? 100 : 7);
                EXPECT_FALSE(isExercise && ContentPlayProgressHandler::IsPlaying())
                    << content._id << " never comes to its end";
            }
    }

private:
    std::set<std::string> _told;
};

TEST_F(SecondSchool, EverythingKeepsToItsPlace)
{
    Do({"microphone school/files/Qirelora-VO/Stories/shy_duck.mp3", "camera school/files/videos/sun.mp4"});
    Do({"until Ways showing", "wait 0.1", "tap Field", "type SECOND000001", "tap Enter", "wait 4"});
    See("who_is_it");
    Do({"tap Child#2", "until TopStars showing", "until LoadingUI gone", "wait 4"});
    See("home");
    Do({"tap List/View/Content/Row/Cells/Card", "until \"Content 0\" showing", "wait 3"});
    See("path");

    PlayOneOfEachKind();
    if (std::getenv("ONLY")) // a book may still be open
        return;
    Do({"wait 3", "tap Back", "until TopStars showing", "wait 3"});
    See("home_again");
    for (const char* tab : {"Qirelora", "Play"}) {
        Do({fmt::format("tap {}", tab), "wait 5"});
        See(tab);
    }
    EXPECT_EQ(_school.School().UnusedManners(), school::Texts())
        << "these entries of the school's manners.json change nothing";
}

}
