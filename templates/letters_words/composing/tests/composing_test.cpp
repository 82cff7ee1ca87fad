#include "backend/services/metadata_service.h"
#include "content/activity/tests/playing_activity.h"
#include "content/hints/way_on.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "templates/letters_words/compose_words/compose_card_options.h"
#include "templates/letters_words/composing/board.h"
#include "templates/letters_words/composing/written_word.h"
#include "templates/letters_words/glyphs/char_list_handler.h"
#include <algorithm>
#include <fmt/format.h>

using namespace composing;

TEST(WrittenWord, LettersKeepTheirMarksAndJoin)
{
    EXPECT_EQ(JoinedLettersOf("سَلام"), (std::vector<std::string>{"سَـ", "ـلـ", "ـا", "م"}));
    EXPECT_EQ(JoinedLettersOf("شَيْء"), (std::vector<std::string>{"شَـ", "ـيْ", "ء"}));
    EXPECT_EQ(GlyphsOf("سلام", {3, 3}), (IntPair{0, 1}));
    EXPECT_EQ(GlyphsOf("سلام", {1, 2}), (IntPair{1, 2}));
    EXPECT_EQ(GlyphsOf("لاعب", {2, 2}), (IntPair{1, 2}));
}

class Composing : public PlayingActivity, public testing::WithParamInterface<const char*> {
protected:
    void FillAndSubmit(bool rightly)
    {
        const Board& board = *Seen("Sheet")->GetAbove<Board>();
        Object& tray = *board._view._optionsContainer;
        for (const Ref<Slot>& slot : board.AllSlots())
            for (int i = 0; i < int(tray.ChildCount()); ++i)
                if ((tray.Child(i)._name == slot->Owner()._name) == rightly) {
                    Drag(tray.Child(i), slot->Owner());
                    Run(0.1f);
                    break;
                }
        EXPECT_TRUE(WayOn::Open()) << "nothing leads to the button";
        Touch(board._view._submitButton->Owner());
        Run(0.2f);
    }
    long RightLetters()
    {
        const Slots& slots = Seen("Sheet")->GetAbove<Board>()->AllSlots();
        return std::ranges::count_if(slots, [](const Ref<Slot>& slot) { return slot->IsCorrect; });
    }
};

TEST_P(Composing, IsPlayedToTheEndAfterMistakes)
{
    Play(Content(GetParam()));
    RunUntilReady();
    for (int page = 0; !_reports; ++page) {
        Run(3);
        FillAndSubmit(false);
        ASSERT_EQ(_activity->Progress().TotalAttempts(), 1);
        Run(5);
        EXPECT_FALSE(WayOn::Open()) << "it would hand in the same again";
        FillAndSubmit(page > 0); // wrong again on the first page, so that the app corrects it
        ASSERT_EQ(_activity->Progress().TotalAttempts(), 2);
        EXPECT_EQ(_activity->Progress().CorrectAttempts(), int(page > 0));
        if (page == 0) {
            const long own = RightLetters();
            Run(2.1f);
            EXPECT_EQ(RightLetters(), own) << "the child still looks at its mistakes";
            Run(0.6f);
            EXPECT_EQ(RightLetters(), own + 1);
        }
        for (int i = 0; i < 120 && !_reports && _activity->Progress().ActivePage == page; ++i)
            Run(0.5f);
    }
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(Composing, WithoutFeedbackAMistakeLocksNobodyIn)
{
    PlayAsQuestion(Content("WritingSentence_1"), LearningType::SUMMATIVE_ASSESSMENT);
    RunUntilReady();
    TapSeen("Say"); // there is no header that would say the sentence
    Run(3);
    FillAndSubmit(false);
    Run(4);
    FillAndSubmit(true);
    EXPECT_EQ(_activity->Progress().GetPageAttempts(0).totalAttempts, 2);
    EXPECT_EQ(_activity->Progress().GetPageAttempts(0).correctAttempts, 1);
}

TEST_F(Composing, NothingMovesWhileTheSentenceIsHeard)
{
    Play(Content("WritingSentence_1"));
    RunUntilReady();
    Run(1);
    Touch(*Seen("Play"));
    const Object& sheet = *Seen("Sheet");
    RunUntil([&] { return !CanvasGroup::TakesTouches(sheet); });
    RunUntil([&] { return CanvasGroup::TakesTouches(sheet); });
}

TEST_F(Composing, SomePairsOfLamAndAlefMayHaveOneKey)
{
    const ContentMetadata& content = Content("WritingSentence_1");
    auto& words = PlayableInput<WritingSentenceInput>(content)->_inputItems[0]._wordsData;
    words = {{"الآن", {"ا", "لآ", "ن"}}, {"كلأ", {"ك", "لأ"}}, {"سلام", {"س", "ل", "ا", "م"}}};
    Play(content);
    RunUntilReady();
    Run(3);
    const Board& board = *Seen("Sheet")->GetAbove<Board>();
    ASSERT_EQ(board.AllSlots().size(), 9u);
    for (const Ref<Slot>& slot : board.AllSlots())
        Drag(*board._view._optionsContainer->Find(std::string(slot->Owner().NameText())), slot->Owner());
    EXPECT_EQ(board.AllSlots()[1]->_txt->Written(), "لآ");
    EXPECT_EQ(board.AllSlots()[4]->_txt->Written(), "ـلأ");
    Touch(board._view._submitButton->Owner());
    Run(1);
    EXPECT_EQ(_activity->Progress().CorrectAttempts(), 1);
}

TEST_F(Composing, TheNearestAcceptedOrderCounts)
{
    const ContentMetadata& content = Content("ComposeWords_5");
    const auto& pages = PlayableInput<ComposeTemplateInput>(content)->_inputs;
    const auto lay = [this](const std::vector<std::string>& keys) {
        const Board& board = *Seen("Sheet")->GetAbove<Board>();
        for (size_t i = 0; i < keys.size(); ++i)
            Drag(*board._view._optionsContainer->Find(keys[i]), board.AllSlots()[i]->Owner());
        Touch(board._view._submitButton->Owner());
        Run(4);
    };
    Play(content);
    RunUntilReady();
    lay(pages[0]._extraSequences[0]._composeOptions);
    EXPECT_EQ(_activity->Progress().GetPageAttempts(0).correctAttempts, 1);
    EXPECT_EQ(Seen("Whole")->Get<TextOption>()->OptionKey, pages[0]._extraSequences[0]._composeString);

    RunUntil([this] { return _activity->Progress().ActivePage == 1; });
    Run(2);
    const std::vector<std::string> asFarFromBoth(3, pages[1]._composeOptions[0]);
    lay(asFarFromBoth);
    lay(asFarFromBoth);
    RunUntil([this] { return Seen("Whole"); });
    EXPECT_EQ(Seen("Whole")->Get<TextOption>()->OptionKey, pages[1]._composeString);
    EXPECT_EQ(_activity->Progress().GetPageAttempts(1).correctAttempts, 0);
}

TEST_F(Composing, EachKindOfPageHasItsOwnButton)
{
    const ContentMetadata& content = Content("ComposeWords_2");
    auto& pages = PlayableInput<ComposeTemplateInput>(content)->_inputs;
    pages[1] = PlayableInput<ComposeTemplateInput>(Content("ComposeWords_3"))->_inputs[0];
    Play(content);
    RunUntilReady();
    for (const int page : {0, 1}) {
        RunUntil([&] { return _activity->Progress().ActivePage == page; });
        Run(2);
        EXPECT_EQ(_canvases->Owner().GetAllBelow<Board>().size(), 1u);
        FillAndSubmit(true);
        EXPECT_EQ(_activity->Progress().CorrectAttempts(), 1);
    }
}

TEST_F(Composing, ACardMayBeWrittenInWhite)
{
    Pack("Card", R"({ "use": "Prefabs/Templates/glyphs/LetterCard",
        "compose_words.ComposeCardOptions": { "txt": "Letter", "bgImage": "Frame" } })");
    auto& card = *Copy(*Packed("Card"), nullptr).Get<compose_words::ComposeCardOptions>();
    card.Show("با");
    EXPECT_EQ(card._txt->Written(), "با");
    EXPECT_EQ(card._txt->Tint()._r, 1);
    card.Destroy();
}

INSTANTIATE_TEST_SUITE_P(Samples, Composing, testing::Values("ComposeWords_1", "AnalyzeWords_1", "WritingSentence_1"));

using DashGap = PlayingActivity;

TEST_F(DashGap, OnlyTheMissingPartEndsAPage)
{
    Play(Content("DashShortSound_1"));
    RunUntilReady();
    for (int page = 0; page < 3; ++page) {
        Run(3);
        for (int part = 1; part <= 4 && _activity->Progress().CorrectAttempts() == 0; ++part) {
            Drag(*Seen("Part" + std::to_string(part)), *Seen("Board"));
            Run(0.6f);
            ASSERT_EQ(_activity->Progress().TotalAttempts(), part);
        }
        ASSERT_EQ(_activity->Progress().CorrectAttempts(), 1);
        RunUntil([&] { return _reports > 0 || _activity->Progress().ActivePage > page; });
    }
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(DashGap, WithTwoWrongPartsThreeStandInTheMiddle)
{
    const ContentMetadata& content = Content("Dash_1");
    PlayableInput<DashInput>(content)->_inputs[0]._wrong = {"ت", "", "ث"};
    Play(content);
    RunUntilReady();
    EXPECT_FALSE(Seen("Part4"));
    EXPECT_NEAR(Seen("Part1")->Position()._x, -Seen("Part3")->Position()._x, 1);
}

TEST_F(DashGap, EveryWordOfTheBankIsCutAsItIsDrawn)
{
    Play(Content("Dash_1"));
    RunUntilReady();
    CharListHandler& drawn = *Seen("Board")->GetBelow<CharListHandler>();
    int words = 0;
    for (int number = 0; number < 10000; ++number) {
        const std::string key = fmt::format("LTRS{:04}", number);
        const std::string word = Metadata().GetAudible(key)._letters;
        if (word == key || word.empty() || word.find(' ') != word.npos || word.find("ـ") != word.npos)
            continue;
        ++words;
        std::string whole;
        for (const std::string& letter : JoinedLettersOf(word))
            whole += letter;
        for (size_t at; (at = whole.find("ـ")) != whole.npos;)
            whole.erase(at, strlen("ـ"));
        EXPECT_EQ(whole, word);
        drawn.UpdateText(word, false);
        EXPECT_EQ(GlyphsOf(word, {0, 0})._val1, int(drawn._charIndexList.size())) << word;
    }
    EXPECT_GT(words, 500);
    _errorsExpected = ErrorCount(); // not every number has a word
}
