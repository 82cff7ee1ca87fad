#include "content/activity/tests/playing_activity.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"
#include "engine/scene/data.h"
#include "templates/letters_words/compose_words_grid/cwg_grid_creator.h"
#include <algorithm>

namespace {

class ComposeWordsGrid : public PlayingActivity {
protected:
    const GridPage& Page() const { return _input._gridPages[size_t(_activity->Progress().ActivePage)]; }
    void TapAnswers(size_t count = 3) const
    {
        for (size_t i = 0; i < count; ++i) {
            TapSeen(Page()._gridCellsAnswers[i]);
            Run(0.3f);
        }
    }
    void TapWrongly() const
    {
        const auto isWrong = [this](const GridCell& cell) {
            return std::ranges::find(Page()._gridCellsAnswers, cell._gridValue) == Page()._gridCellsAnswers.end();
        };
        TapSeen(std::ranges::find_if(Page()._gridCells, isWrong)->_gridValue);
    }
    void RunUntilNextPage()
    {
        const int page = _activity->Progress().ActivePage;
        for (int i = 0; i < 30 && !_reports && _activity->Progress().ActivePage == page; ++i)
            Run(0.5f);
        Run(0.1f);
    }

    const ContentMetadata& _content = Content("CWG_1"); // three pages with a picture beside the grid
    const ComposeWordsGridInput& _input = *PlayableInput<ComposeWordsGridInput>(_content);
};

}

TEST_F(ComposeWordsGrid, IsPlayedToTheEnd)
{
    Play(_content);
    RunUntilReady();
    for (size_t page = 0; page < _input._gridPages.size(); ++page) {
        EXPECT_EQ(_activity->Progress().ActivePage, int(page));
        TapAnswers();
        RunUntilNextPage();
    }
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(ComposeWordsGrid, AWrongCellLetsGoOfAll)
{
    Play(_content);
    RunUntilReady();
    TapAnswers(2);
    TapWrongly();
    Run(0.5f);
    EXPECT_TRUE(Seen("Blocker"));
    Run(1.2f);
    EXPECT_FALSE(Seen("Blocker"));
    TapAnswers(1);
    Run(4);
    EXPECT_EQ(_activity->Progress().ActivePage, 0) << "one answer isn't three";
    TapSeen(Page()._gridCellsAnswers[1]);
    TapSeen(Page()._gridCellsAnswers[2]);
    RunUntilNextPage();
    EXPECT_EQ(_activity->Progress().ActivePage, 1);
}

TEST_F(ComposeWordsGrid, AHostHearsHowManyWereRight)
{
    const struct {
        bool _wins;
        int _correct, _total; // the average of all pages
    } cases[] = {{true, 1, 3}, {false, 0, 2}};
    for (const auto& [wins, correct, total] : cases) {
        _reports = 0;
        PlayAsQuestion(_content, LearningType::SUMMATIVE_ASSESSMENT);
        RunUntilReady();
        while (!_reports) {
            if (wins)
                TapAnswers();
            else
                for (int mistake = 0; mistake < 2; ++mistake) {
                    TapWrongly();
                    Run(1.7f);
                }
            RunUntilNextPage();
        }
        EXPECT_EQ(_correct, correct);
        EXPECT_EQ(_total, total);
        _canvases->Destroy();
    }
}

TEST_F(ComposeWordsGrid, AnAnswerMayBeAskedForTwice)
{
    GridPage page = _input._gridPages[0];
    page._gridCellsAnswers[1] = page._gridCellsAnswers[0];
    Object& activity = Copy(*Packed("Prefabs/Templates/CWG"), nullptr);
    auto& grid = *activity.GetBelow<compose_words_grid::CWGGridCreator>(Hidden::Too);
    grid.Populate(page, nullptr);
    EXPECT_EQ(grid.Cells().size(), 9u);
    activity.DestroyNow();
}
