#include "content/activity/tests/playing_activity.h"
#include "content/dragging/t_drag.h"
#include "content/feedback/feedback_ui_for_content.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"

namespace {

class DropInBox : public PlayingActivity {
protected:
    void Put(std::string_view word, size_t box) const
    {
        Drag(*Seen(word), *Seen(_input._droptemplateOptions[box]._audioKey));
        Run(0.5f);
    }

    const ContentMetadata& _content = Content("DropInBox_1"); // animals, fruit and a car
    const DropInBoxInput& _input = *PlayableInput<DropInBoxInput>(_content);
};

}

TEST_F(DropInBox, EveryWordFindsItsBox)
{
    Play(_content);
    RunUntilReady();
    Run(0.4f);
    const std::string& extra = _input._extraWords[0];
    const Point3 home = Seen(extra)->WorldPosition();
    Put(extra, 0);
    EXPECT_LT(Length(Seen(extra)->WorldPosition() - home), 1) << "it belongs nowhere and goes back";
    int right = 0;
    for (size_t box = 0; box < _input._droptemplateOptions.size(); ++box)
        for (const std::string& word : _input._droptemplateOptions[box]._words) {
            EXPECT_FALSE(_reports);
            if (!right)
                Put(word, 1);
            Put(word, box);
            EXPECT_FALSE(Seen(word));
            EXPECT_EQ(_activity->Progress().TotalAttempts(), ++right + 2);
        }
    Put(extra, 0);
    EXPECT_EQ(_activity->Progress().TotalAttempts(), right + 2) << "a child who goes on after it isn't wrong";
    EXPECT_EQ(_activity->Progress().CorrectAttempts(), 1) << "a won page is one right answer";
    RunUntil([] { return UIManager::IsShowingUI<FeedbackUIForContent>(); });
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(DropInBox, OfTwoEqualWordsEitherFitsTheBox)
{
    auto& input = const_cast<DropInBoxInput&>(_input);
    const DropInBoxInput usual = input;
    const std::string word = input._droptemplateOptions[0]._words[0];
    input._extraWords.push_back(word);
    Play(_content);
    RunUntilReady();
    Run(0.4f);
    const auto twins = [&] {
        const auto cards = _canvases->Owner().GetAllBelow<TDrag>();
        return std::ranges::count_if(cards, [&](const TDrag* card) { return card->Owner().NameText() == word; });
    };
    EXPECT_EQ(twins(), 2);
    Put(word, 0);
    EXPECT_EQ(twins(), 1) << "whichever it was";
    Put(word, 0);
    EXPECT_EQ(twins(), 1) << "there is no room for both";
    input = usual;
}

TEST_F(DropInBox, FromTheSecondMistakeOnTheRightBoxBeckonsUnlessTheChildIsGraded)
{
    const std::string& word = _input._droptemplateOptions[0]._words[0];
    for (const LearningType use : {LearningType::FORMATIVE_ASSESSMENT, LearningType::SUMMATIVE_ASSESSMENT}) {
        PlayAsQuestion(_content, use);
        RunUntilReady();
        Run(0.4f);
        for (const bool isSecond : {false, true}) {
            Drag(*Seen(word), *Seen(_input._droptemplateOptions[1]._audioKey));
            Run(0.1f);
            const bool beckons = Seen(_input._droptemplateOptions[0]._audioKey)->Scale()._x != 1;
            EXPECT_EQ(beckons, isSecond && use == LearningType::FORMATIVE_ASSESSMENT);
            Run(1.5f);
        }
    }
}
