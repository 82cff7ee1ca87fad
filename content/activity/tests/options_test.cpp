#include "content/activity/options/fillin_blank_question.h"
#include "content/activity/options/image_option.h"
#include "content/activity/options/text_option.h"
#include "content/activity/tests/playing_activity.h"
#include "content/themes/theme_color_target.h"
#include "core/pictures/image_cache.h"
#include "engine/ui/image.h"
#include "engine/ui/looks/outline.h"

namespace {

class Options : public PlayingActivity {
protected:
    Options() : _place(&Make("Place", nullptr)) { _place->SetRect({{}, {}, {0.5f, 0.5f}, {1024, 768}, {2048, 1536}}); }
    ~Options() override { _place->Destroy(); }
    template <class T>
    T& Show(const std::string& name) const
    {
        return *Copy(*Packed("Prefabs/TemplatesCommon/" + name), _place.Get()).Get<T>();
    }
    Ref<Object> _place;
};

/// The row's contents from the left: texts, and "_" for the places of missing words.
std::string Order(const FillinBlankQuestion& question)
{
    std::string row;
    for (size_t i = 0; i < question.Owner().ChildCount(); ++i) {
        const Object& child = question.Owner().Child(i);
        if (!child.IsOn() || child.NameText() == "Sound")
            continue;
        const auto words = child.Get<Text>();
        row += words ? std::string(words->Written()) : std::string(child.ChildCount(), '_');
        row += '|';
    }
    return row;
}

}

TEST_F(Options, GapsInQuestions)
{
    EXPECT_EQ(QuestionText::WithGaps("a {0} b %s {1}{0}"), "a  ......  b %s {1} ...... ");
    QuestionText& question = Show<QuestionText>("QuestionText");
    question.ShowQuestion({"", "{0} b", "", ""});
    EXPECT_EQ(question.Find("Words")->Get<Text>()->Written(), " ......  b");
    EXPECT_FALSE(question.Find("Sound")->IsOn()) << "nothing to hear";
}

TEST_F(Options, SentencesWithGapsReadFromTheRight)
{
    auto& question = Show<FillinBlankQuestion>("FillinBlankQuestion");
    const Object& slot = *Packed("Prefabs/TemplatesCommon/TextOption");
    const struct {
        const char* _sentence;
        const char* _row;
    } cases[] = {{"a {0} b", " b|_|a |"}, {"a {0}", "_|a |"}, {"a", "a|"}, {"a{0}b{0}c", "c|__|b|a|"}};
    for (const auto& [sentence, row] : cases) {
        question.ShowFillinBlankQuestion({"", sentence, "", ""}, slot);
        EXPECT_EQ(Order(question), row);
    }
    question.CompleteFillinBlankQuestion("a x b");
    EXPECT_EQ(Order(question), "a x b|");
}

TEST_F(Options, ShowWhatTheyAreAndWhetherTheyAreRight)
{
    auto& word = Show<TextOption>("TextOption");
    word.PopulateFromKey("nothing of this name");
    EXPECT_EQ(word._txt->Written(), "nothing of this name");
    Run(0.1f);

    const Colour own = word.OptionColorComponent()->ThemeColor();
    word.PlayCorrectState();
    EXPECT_NE(word._txt->Tint()._r, own._r);
    EXPECT_FALSE(word.Get<Outline>());
    word.PlayNormalState();
    EXPECT_FLOAT_EQ(word._txt->Tint()._r, own._r);

    word.StateAnimationParams().SetParamsForAttempt();
    word.PlayWrongState();
    EXPECT_TRUE(word.Get<Outline>());
    Run(2.2f);
    EXPECT_FALSE(word.Get<Outline>()) << "blinks once, slowly";
}

TEST_F(Options, PicturesAreSquare)
{
    auto& picture = Show<ImageOption>("ImageOption");
    picture.Owner().SetSize({300, 200});
    picture.PopulateFromKey("LTRS0401"); // lion
    const Object& shown = picture._imageCache->Owner();
    RunUntil([&] { return bool(shown.Get<Image>()->Shown()) && shown.Size()._x == 180; });
    EXPECT_FLOAT_EQ(shown.Size()._y, 180);
}
