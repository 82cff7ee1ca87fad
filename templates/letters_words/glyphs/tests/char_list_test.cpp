#include "backend/services/metadata_service.h"
#include "content/activity/tests/playing_activity.h"
#include "core/arabic/rtl_text.h"
#include "core/arabic/tashkeel.h"
#include "templates/letters_words/glyphs/char_list_handler.h"
#include "templates/letters_words/glyphs/char_list_selection.h"
#include "templates/letters_words/glyphs/letter_shape_option.h"
#include "templates/letters_words/glyphs/template_mode_provider.h"
#include <fmt/format.h>

namespace {

constexpr const char* School = "\u0645\u064E\u062F\u0652\u0631\u064E\u0633\u064E\u0629\u064C"; // five letters

class CharList : public PlayingActivity {
protected:
    ~CharList() override { _object->Destroy(); }

    CharListHandler& Show(std::string_view word, std::string_view components)
    {
        Pack("Word", fmt::format(R"({{ "use": "Prefabs/Templates/glyphs/CharList", {} }})", components));
        _object = &Copy(*Packed("Word"), nullptr);
        List().UpdateText(word, false);
        return List();
    }
    CharListHandler& List() const { return *_object->Get<CharListHandler>(); }
    RtlText& Glyph(size_t i) const { return List().charListReflectors[i]->Text(); }
    void Perform(IntPair range) const { List().GetSelectionBehaviour()->PerformBehavior({range}); }
    /// From the left: "o" is seen, "_" keeps its place unseen, "s" is selected.
    std::string Looks() const
    {
        std::string looks;
        for (size_t i = 0; i < List().charListReflectors.size(); ++i)
            if (Glyph(i).IsShown())
                looks += Glyph(i).Find("Selection")->IsOn() ? 's' : Glyph(i).Opacity() > 0 ? 'o' : '_';
        return looks;
    }
    Object* Overlay() const
    {
        for (size_t i = 0; i < _object->ChildCount(); ++i)
            if (Object& child = _object->Child(i); child.NameText() == "Overlay" && child.IsOn())
                return &child;
        return nullptr;
    }

    Ref<Object> _object;
};

}

TEST_F(CharList, EveryWordOfTheBankKeepsItsShapesAndMarks)
{
    Show("", R"("name": "Word")");
    int words = 0;
    for (int number = 401; number <= 1000; ++number) {
        const std::string key = fmt::format("LTRS{:04}", number);
        const std::string word = Metadata().GetAudible(key)._letters;
        if (word.empty())
            continue;
        ++words;
        List().UpdateText(word, false);
        std::string glyphs;
        for (size_t i = 0; i < List().charListReflectors.size(); ++i)
            glyphs += Glyph(i).GetText();
        EXPECT_EQ(glyphs, _object->Find<RtlText>("Source")->GetText()) << key;
        EXPECT_EQ(List().charListReflectors.size(), Utf16(ToRtlTxt(word)).size()) << key;
    }
    EXPECT_GT(words, 400);
    _errorsExpected = ErrorCount(); // not every number has a word
}

TEST_F(CharList, ColoursComeInTurn)
{
    Show(School, R"("CharListHandler": { "colorsList": ["Sky", "Coral", "Grape"] })");
    EXPECT_EQ(Glyph(3).Tint()._r, Glyph(0).Tint()._r);
    EXPECT_NE(Glyph(1).Tint()._r, Glyph(0).Tint()._r);
}

TEST_F(CharList, ACoverIsAsWideAsWhatItHides)
{
    Show(School, R"("CharListDisappearBehaviour": { "overlay": "Overlay" })");
    Perform({1, 3});
    EXPECT_EQ(Looks(), "o__oo");
    ASSERT_TRUE(Overlay());
    const Object &first = Glyph(1).Owner(), &last = Glyph(2).Owner();
    EXPECT_NEAR(Overlay()->Size()._x, first.Size()._x + last.Size()._x, 0.1f);
    EXPECT_NEAR(Overlay()->Position()._x - Overlay()->Size()._x / 2, first.Position()._x - first.Size()._x / 2, 0.1f);
    EXPECT_GT(Overlay()->Index(), last.Index());
    Perform({0, 0});
    EXPECT_EQ(Looks(), "ooooo");
    EXPECT_FALSE(Overlay());
}

TEST_F(CharList, AHighlightLiesBehind)
{
    Show(School, R"("CharListHighlightBehaviour": { "overlay": "Overlay" })");
    Perform({3, 9});
    EXPECT_EQ(Looks(), "ooooo");
    ASSERT_TRUE(Overlay());
    EXPECT_LT(Overlay()->Index(), Glyph(3).Owner().Index());
}

TEST_F(CharList, AuthorsSeeASelectionWhereChildrenSeeAPart)
{
    Show(School, R"("CharListVisibleBehaviour": {})");
    auto& mode = Make("Mode", _object.Get()).Add<TemplateModeProvider>();
    mode.ToggleMode();
    Perform({1, 3});
    EXPECT_EQ(Looks(), "ossoo");
    mode.ToggleMode();
    List().UpdateText(School, false);
    Perform({1, 10});
    EXPECT_EQ(Looks(), "oooo");
}

TEST_F(CharList, ACardShowsItsLettersWithoutMarks)
{
    Pack(
        "Card",
        R"({ "use": "Prefabs/Templates/glyphs/LetterCard", "LetterShapeOption": { "txt": "Letter", "bgImage": "Frame" } })");
    _object = &Copy(*Packed("Card"), nullptr);
    auto& card = *_object->Get<LetterShapeOption>();
    card.Populate(School, {1, 0, 0, 1});
    EXPECT_EQ(card._txt->GetText(), ToRtlTxt(School));
    EXPECT_EQ(_object->Find<Graphic>("Frame")->Tint()._r, card._txt->Tint()._r);
}
