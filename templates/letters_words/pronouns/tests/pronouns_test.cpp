#include "backend/services/metadata_service.h"
#include "content/activity/tests/playing_activity.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"
#include "engine/text/text.h"

namespace {

class Pronouns : public PlayingActivity {
protected:
    void Drop(bool theRightOne)
    {
        bool isFirst = false;
        for (const SelectPronounInput& page : _input._inputs)
            if (Metadata().GetAudible(page._questionKey)._letters == Seen("Word")->Get<Text>()->Written())
                isFirst = page._correctOption == _input.option1Key;
        Drag(*Seen(isFirst == theRightOne ? "First" : "Second"), *Seen("Place"));
    }
    std::string_view Placed() const { return Seen("Place")->GetBelow<Text>()->Written(); }
    void PlayRightlyFrom(int first)
    {
        for (int page = first; page < int(_input._inputs.size()); ++page) {
            RunUntil([&] { return _activity->Progress().ActivePage == page; });
            Run(1.5f);
            EXPECT_EQ(Placed(), "");
            Drop(true);
            EXPECT_NE(Placed(), "");
        }
        RunUntil([this] { return _reports > 0; });
    }

    const ContentMetadata& _content = Content("PronounSelection_1");
    const SelectPronounInputs& _input = *PlayableInput<SelectPronounInputs>(_content);
};

}

TEST_F(Pronouns, APageWaitsForTheRightCard)
{
    Play(_content);
    RunUntilReady();
    for (int mistake = 0; mistake < 3; ++mistake) {
        Drop(false);
        Run(2);
    }
    EXPECT_EQ(Placed(), "");
    Drop(true);
    Drop(true);
    EXPECT_EQ(_activity->Progress().TotalAttempts(), 4) << "a filled place takes no more";
    EXPECT_EQ(_activity->Progress().CorrectAttempts(), 1);
    PlayRightlyFrom(1);
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(Pronouns, AnAssessmentGetsTheAttempts)
{
    PlayAsQuestion(_content, LearningType::SUMMATIVE_ASSESSMENT);
    RunUntilReady();
    PlayRightlyFrom(0);
    EXPECT_GT(_total, 0);
    EXPECT_EQ(_correct, _total);
}
