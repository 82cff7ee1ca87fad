#include "content/activity/tests/playing_activity.h"
#include "engine/ui/canvas.h"
#include "templates/questions/picture_ordering/picture_ordering_card.h"

using picture_ordering::PictureOrderingCard;

namespace {

class PictureOrdering : public PlayingActivity {
protected:
    std::vector<PictureOrderingCard*> Cards() const { return _canvases->Owner().GetAllBelow<PictureOrderingCard>(); }
    void Put(size_t picture, size_t card)
    {
        Drag(*Seen(Cards()[picture]->ImageKey), Cards()[card]->DropTarget());
        Run(0.6f);
    }
    void AwaitTurn()
    {
        RunUntil([this] { return CanvasGroup::TakesTouches(*Seen("Blanket")); });
        Run(1.3f); // the page fades in
    }
    /// In a wrong row the first two pictures are swapped.
    void Answer(bool isRight)
    {
        AwaitTurn();
        for (size_t i = 0; i < Cards().size(); ++i)
            if (!Cards()[i]->IsFilled())
                Put(isRight || i > 1 ? i : 1 - i, i);
    }
};

}

TEST_F(PictureOrdering, TheHostHearsOfEveryFullRow)
{
    using enum LearningType;
    const struct {
        LearningType _type;
        int _allowed;
        std::vector<bool> _rows;
    } cases[] = {{FORMATIVE_ASSESSMENT, 2, {false, true}},
                 {FORMATIVE_ASSESSMENT, 2, {false, false}},
                 {FORMATIVE_ASSESSMENT, 1, {false}},
                 {SUMMATIVE_ASSESSMENT, 2, {false}}};
    for (const auto& each : cases) {
        _reports = 0;
        PlayAsQuestion(Content("PictureOrdering_1"), each._type, each._allowed);
        RunUntilReady();
        for (const bool isRight : each._rows)
            Answer(isRight);
        RunUntil([this] { return _reports > 0; });
        EXPECT_EQ(_correct, int(each._rows.back()));
        EXPECT_EQ(_total, int(each._rows.size()));
        const bool hasFeedback = each._type == FORMATIVE_ASSESSMENT;
        EXPECT_EQ(std::ranges::all_of(Cards(), &PictureOrderingCard::IsCorrect), hasFeedback);
        EXPECT_EQ(Seen("Tick") != nullptr, hasFeedback);
    }
}

TEST_F(PictureOrdering, OnlyWrongCardsEmptyAndAFullOneTakesNothing)
{
    Play(Content("PictureOrdering_3"));
    RunUntilReady();
    Put(2, 2);
    Put(0, 2);
    Put(2, 0);
    EXPECT_TRUE(Cards()[2]->IsCorrect() && !Cards()[0]->IsFilled());

    Answer(false);
    EXPECT_TRUE(Seen("Cross") && Seen("Tick"));
    AwaitTurn();
    EXPECT_FALSE(Seen("Cross") || Cards()[0]->IsFilled() || Cards()[1]->IsFilled());
    EXPECT_TRUE(Cards()[2]->IsCorrect());

    for (int page = 0; page < 3; ++page)
        Answer(true);
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}
