#include "content/activity/tests/playing_activity.h"
#include "engine/draw/pictures/picture_sheet.h"
#include "engine/scene/screen.h"
#include "templates/letters_words/composing/tests/pupil.h"
#include <cstdio>
#include <cstdlib>
#include <fmt/format.h>

namespace {

/// If the environment variable PICTURES names a folder, the test saves screenshots there. They show each page
/// at its beginning and when it is solved.
class HardWords : public PlayingActivity, public testing::WithParamInterface<const char*> {
protected:
    HardWords()
    {
        int width = 0, height = 0;
        if (const char* size = std::getenv("SIZE"); size && std::sscanf(size, "%dx%d", &width, &height) == 2)
            Screen::SetPixels(width, height);
    }
    ~HardWords() override
    {
        if (_folder)
            _sheet.Save(fmt::format("{}/{}.png", _folder, GetParam()));
    }
    void Look()
    {
        if (_folder)
            _sheet.AddScreen();
    }

private:
    const char* _folder = std::getenv("PICTURES");
    PictureSheet _sheet;
};

}

TEST_P(HardWords, CanBeSolvedByFinger)
{
    Play(Content(GetParam()));
    RunUntilReady();
    Pupil pupil(*_activity, Content(GetParam()), Drag);
    TemplateProgress& progress = _activity->Progress();
    for (int pages = progress.TotalPages; pages > 0; --pages) {
        const int page = progress.ActivePage;
        Run(1.5f);
        Look();
        for (int moves = 0; progress.CorrectAttempts() == 0; ++moves) {
            ASSERT_LT(moves, 60) << "on page " << page;
            pupil.Move();
            Run(0.3f);
        }
        pupil.Move();                  // after the first right move, some words still miss a second mark
        Run(Seen("Sheet") ? 3 : 0.6f); // slots merge after a while
        Look();
        for (int waits = 0; waits < 100 && !_reports && progress.ActivePage == page; ++waits)
            Run(0.5f);
    }
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

INSTANTIATE_TEST_SUITE_P(Samples, HardWords,
                         testing::Values("Dash_4", "DashShortSound_4", "ComposeWords_4", "AnalyzeWords_4",
                                         "WritingSentence_4", "Emphasis_7", "ShapeEndLetter_29", "LetterSelection_29"));
