#include "content/activity/tests/playing_activity.h"
#include "engine/ui/canvas.h"
#include "templates/questions/memory/memory_game_card.h"
#include "templates/questions/memory/memory_game_template_behaviour.h"

using namespace memory;

namespace {

class Memory : public PlayingActivity {
protected:
    std::vector<MemoryGameCard*> Cards() const // pair by pair
    {
        auto cards = _canvases->Owner().GetAllBelow<MemoryGameCard>();
        std::ranges::stable_sort(cards, {}, &MemoryGameCard::Pair);
        return cards;
    }
    void Turn(size_t card)
    {
        RunUntil([this] { return CanvasGroup::TakesTouches(*Seen("Sheet")); });
        Touch(Cards()[card]->Owner());
    }
};

}

TEST_F(Memory, TapsWaitForThePreviewAndForEachWord)
{
    PlayAsQuestion(Content("MemoryOpposite_1"), LearningType::FORMATIVE_ASSESSMENT);
    RunUntilReady();
    Run(1);
    EXPECT_TRUE(Seen("Word") && !Seen("Pattern"));
    Touch(Cards()[0]->Owner());
    EXPECT_FALSE(Cards()[0]->IsFlipped());

    Turn(0);
    Run(1);
    Touch(Cards()[1]->Owner());
    EXPECT_FALSE(Cards()[1]->IsFlipped());
    Turn(0); // only says it again
    Turn(2);
    for (size_t i = 0; i < 6; ++i)
        Turn(i);
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_correct, 1) << "a won page is one right answer";
    EXPECT_EQ(_total, 4);
}

TEST_F(Memory, TheLargestBoardsArePlayedToTheirEnd)
{
    for (const char* id : {"MemoryPun_3", "MemoryOpposite_3"}) {
        _outcome.reset();
        Play(Content(id));
        RunUntilReady();
        for (size_t i = 0; i < Cards().size(); ++i)
            Turn(i);
        RunUntil([this] { return _outcome.has_value(); });
        EXPECT_EQ(_outcome, GameplayProgress::Complete);
    }
}

TEST(MemoryBoard, FollowsCardsAndScreen)
{
    const struct {
        int _cards;
        bool _isPhone;
        int _count;
        float _cell;
    } cases[] = {{4, true, 2, 300},  {6, false, 3, 300},  {10, true, 5, 300}, {10, false, 5, 280},
                 {12, true, 6, 280}, {12, false, 4, 280}, {14, true, 2, 250}};
    for (const auto& each : cases) {
        EXPECT_EQ(CustomConstraintCount(each._cards, each._isPhone), each._count);
        EXPECT_EQ(CustomCellSize(each._cards, each._isPhone), each._cell);
    }
}
