#include "content/activity/options/base_option.h"
#include "content/activity/tests/playing_activity.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"
#include <utility>

namespace {

class Adjectives : public PlayingActivity {
protected:
    std::string Heading() const { return Seen("Heading") ? Seen("Heading")->Get<BaseOption>()->OptionKey : ""; }
    /// Answers all headings, each after a wrong tap, and returns how many there were.
    int Answer(const ContentMetadata& content)
    {
        int asked = 0;
        for (std::string last;; ++asked) {
            RunUntil([&] { return _reports > 0 || (!Heading().empty() && Heading() != last); });
            if (_reports > 0 || HasFailure())
                return asked;
            last = Heading();
            for (const AdjectivePage& page : PlayableInput<AdjectiveDabInput>(content)->_pages)
                for (const HeadingWordPair& pair : page._correctPairs)
                    if (pair._heading == last)
                        MissThenHit(page, pair._word);
        }
    }
    void MissThenHit(const AdjectivePage& page, const std::string& right)
    {
        Run(0.3f);
        const int before = _activity->Progress().TotalAttempts();
        Touch(*Seen(page._options[page._options[0] == right]));
        Run(1.5f);
        Touch(*Seen(right));
        Touch(*Seen(right));
        EXPECT_EQ(_activity->Progress().TotalAttempts(), before + 2) << "no tap counts while the answer is spoken";
    }
};

}

TEST_F(Adjectives, EveryHeadingIsAskedOnce)
{
    for (const auto& [id, headings] : {std::pair{"AdjectiveDab_2", 8}, {"AdjectiveDab_4", 4}}) {
        _reports = 0;
        Play(Content(id));
        RunUntilReady();
        EXPECT_EQ(Answer(Content(id)), headings);
        EXPECT_EQ(_outcome, GameplayProgress::Complete);
        _canvases->Destroy();
    }
}

TEST_F(Adjectives, APageThatAsksNothingIsOnlyShown)
{
    const ContentMetadata& content = Content("AdjectiveDab_2");
    std::vector<AdjectivePage>& pages = PlayableInput<AdjectiveDabInput>(content)->_pages;
    const std::vector<HeadingWordPair> asked = std::exchange(pages[0]._correctPairs, {});
    Play(content);
    RunUntilReady();
    EXPECT_EQ(Answer(content), 8 - int(asked.size()));
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
    pages[0]._correctPairs = asked;
}

TEST_F(Adjectives, AnAssessmentGetsTheMistakes)
{
    PlayAsQuestion(Content("AdjectiveDab_1"), LearningType::SUMMATIVE_ASSESSMENT);
    RunUntilReady();
    Answer(Content("AdjectiveDab_1"));
    EXPECT_EQ(_correct, 1) << "a won page is one right answer";
    EXPECT_EQ(_total, 8);
}
