#include "arabic_extensions.h"
#include "arabic_fixer.h"
#include "engine/core.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/ui/button.h"
#include "font_offset_provider.h"
#include "rtl_text.h"
#include "tashkeel.h"
#include "text_elements.h"
#include <gtest/gtest.h>

namespace {

constexpr char16_t Beh = 0x628, Dal = 0x62F, Seen = 0x633, Meem = 0x645, Lam = 0x644, Alef = 0x627;
constexpr char16_t Fatha = 0x64E, Kasra = 0x650, Damma = 0x64F, Shadda = 0x651, SmallAlef = 0x670;
using Codes = std::u16string;

struct RightToLeft : testing::Test {
    template <class T = RtlText>
    T& Write(const Codes& text, float width = 900)
    {
        Object& object = Make("Text", nullptr);
        object.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, {}, {width, 300}});
        _made.push_back(&object);
        T& element = object.Add<T>();
        element.SetText(Utf8(text));
        return element;
    }
    ~RightToLeft() override
    {
        for (const Ref<Object>& object : _made)
            object->DestroyNow();
    }
    std::vector<Ref<Object>> _made;
};

}

TEST_F(RightToLeft, EachLineIsTurnedByItself)
{
    EXPECT_EQ(Write(u"\u0628\u0627\n\u062F").GetText(), Utf8(Codes{0xFE8E, 0xFE91, u'\n', Dal}));

    // Two words that don't fit beside each other.
    const Codes words{Seen, Seen, Seen, u' ', Dal, Dal, Dal};
    const float one = Write(words.substr(0, 3)).NaturalSize()._x;
    EXPECT_EQ(Write(words, one * 1.2f).GetText(), Utf8(Codes{0xFEB2, 0xFEB4, 0xFEB3, u'\n', Dal, Dal, Dal}));
}

TEST_F(RightToLeft, EnglishPhrases)
{
    const Codes mixed = u"\u062F big red car";
    EXPECT_EQ(Write<RtlTextEN>(mixed).GetText(), "big red car \u062F");
    EXPECT_EQ(Write(mixed).GetText(), "big red car \u062F");
    EXPECT_EQ(Write(u"Unit 3: \u062F").GetText(), "\u062F :Unit 3");
    EXPECT_EQ(Write(u"Unit: 3 - B \u062F").GetText(), "\u062F Unit: 3 - B");
    EXPECT_EQ(Write(u"Sara (Smith) \u062F (Cat 2)").GetText(), "(Cat 2) \u062F Sara (Smith)");
    EXPECT_EQ(Write(u"\u062F 3 5").GetText(), "5 3 \u062F") << "numbers are counted from the right";
    EXPECT_EQ(Write(u"Yes, John Smith!").GetText(), "Yes, John Smith!") << "nothing Arabic";
    EXPECT_EQ(Write<RtlTextEN>(u"ab\ncd").GetText(), "ab\ncd");
    EXPECT_EQ(Write<MessageText>(u"No file (\u062F \u0631 #1.png). Is it right?").GetText(),
              "No file (1# \u0631 \u062F.png). Is it right?");
    EXPECT_EQ(Write<MessageText>(u"\u062F \u0631: is there already").GetText(), "\u0631 \u062F: is there already");
    for (const auto& [written, shown] :
         {std::pair(u"Is \u062F (\u0661) there?", "Is (\u0661) \u062F there?"),
          std::pair(u"Is it (\u062F (\u0661))?", "Is it ((\u0661) \u062F)?"),
          std::pair(u"Is (\u062F) \u0661 there?", "Is (\u062F) \u0661 there?"),
          std::pair(u"Is \u062F \u0661) \u0631 there?", "Is \u0631 (\u0661 \u062F there?"),
          std::pair(u"Is \u062F (\u0631\n\u0632) there?", "Is \u0631) \u062F\n(\u0632 there?")})
        EXPECT_EQ(Write<MessageText>(written).GetText(), shown) << "each bracket stays with its words";
    EXPECT_EQ(Write<MessageText>(u"\u062F\u0631\u062F\u0631\u062F\u0631\u062F\u0631 is it?").GetText().substr(16),
              " is it?");
    EXPECT_EQ(Write<MessageText>(u"\u062F\u0631\u062F\u0631 Sami").GetText(),
              Write(u"\u062F\u0631\u062F\u0631 Sami").GetText());
    for (const char* number : {"-423.00", "2026-12-29", "+3", "1 - 2", "-\u0665"})
        EXPECT_EQ(Write<RtlTextEN>(Utf16(number)).GetText(), number) << "in a field of the tools";
    EXPECT_EQ(Write(u"5-3").GetText(), "3-5") << "in a text for children";
}

// In the fonts, the codes of some Latin letters stand for Arabic marks. Names with these letters must still be shown
// correctly.
TEST_F(RightToLeft, NamesFromEverywhereKeepTheirLetters)
{
    Typeface& face = *Typeface::Of(LessonFont);
    for (const char* name :
         {"Çağla Öztürk", "Éloïse à Paris", "Miłosz Žižek", "Ýrr Þórsdóttir", "Мария", "\u0628 Ñ 3×4"}) {
        RtlText& text = Write(Utf16(name));
        EXPECT_EQ(text.Written(), name);
        const std::u16string shown = Utf16(text.GetText());
        EXPECT_EQ(shown.size(), Utf16(name).size());
        for (const TextQuad& quad : text.Layout()._quads)
            EXPECT_GT(face.Look(quad._code)._advance, 0) << name << ", letter " << quad._at;
    }
    EXPECT_EQ(Write(Codes{Beh, 0xC2, Dal}).GetText(), Utf8(Codes{0xFEAA, 0xC2, 0xFE91})) << "an old sign of a mark";
    EXPECT_EQ(Write(u"\u0639\u0644\u06CC").GetText(), Utf8(Codes{0xFBFD, 0xFEE0, 0xFECB})) << "a Persian Ali";
}

TEST_F(RightToLeft, DictionaryKeys)
{
    RtlText::LookUp = [](std::string_view key) { return std::string(key == "KEY_OK" ? "\u062F" : "?"); };
    RtlText& text = Write(u"KEY_OK");
    EXPECT_EQ(text.GetText(), "\u062F");
    EXPECT_EQ(text.Written(), "\u062F");
    RtlText::LookUp = nullptr;
}

TEST_F(RightToLeft, SignsColourTheTextBetweenThem)
{
    RtlText& text = Write(u"\u062F >color/<\u0631\u0632 >red=color< \u0648");
    EXPECT_EQ(text.GetText(), "\u0648 \u0632\u0631 \u062F");
    ASSERT_EQ(text.Layout()._spans.size(), 1u);
    EXPECT_EQ(text.Layout()._spans[0]._from, 2u);
    EXPECT_EQ(text.Layout()._spans[0]._count, 2u);
    EXPECT_EQ(RtlText::TrimRichTags("a<color=red>b</color>c >red=color<d >color/<<b>"), "abcd<b>");
}

// RtlText and ArabicFixer place the marks in different ways, but the result must look the same.
TEST_F(RightToLeft, MarksLieWhereTheFontWantsThem)
{
    ASSERT_TRUE(FontOffsetProvider::Of("lesson"));
    const Codes words[] = {{Beh, Fatha, Seen, Kasra, Dal, Damma},
                           {Meem, Shadda, Fatha, Beh, Shadda, Kasra, Seen, Shadda, Damma},
                           {Beh, Fatha, Lam, Fatha, Alef},
                           {Lam, Shadda, Fatha, Alef, Beh, SmallAlef, Dal}};
    for (const Codes& word : words) {
        const TextLayout& element = Write(word).Layout();
        const TextLayout line = LayOut(ArabicFixer::Fix(word, {}), {}, {-450, -150, 900, 300});
        const auto marksOf = [](const TextLayout& layout) {
            // ArabicFixer can combine two marks in one glyph, so compare the area that all marks cover
            float left = 1e9f, right = -1e9f, low = 1e9f, high = -1e9f;
            for (const TextQuad& quad : layout._quads)
                if (ArabicExtensions::IsTashkeel(quad._code) && quad._box._width > 0) {
                    left = std::min(left, quad._box._x), right = std::max(right, quad._box._x + quad._box._width);
                    low = std::min(low, quad._box._y), high = std::max(high, quad._box._y + quad._box._height);
                }
            return Rectangle{left, low, right - left, high - low};
        };
        const Rectangle a = marksOf(element), b = marksOf(line);
        EXPECT_NEAR(a._x, b._x, 0.5f);
        EXPECT_NEAR(a._y, b._y, 0.5f);
        EXPECT_NEAR(a._width, b._width, 0.8f);
        EXPECT_NEAR(a._height, b._height, 0.8f);
    }
}

TEST(FontOffsets, DependOnHowTheLetterIsJoined)
{
    FontOffsetProvider& offsets = Make("Offsets", nullptr).Add<FontOffsetProvider>();
    const OffsetVectors vectors{{1, 0}, {2, 0}, {3, 0}, {4, 0}, {5, 0}};
    offsets._interCharOffsetList = {{"beh", Beh, {{9, 0}, {}, {}, {}, {}}, {{Fatha, vectors}}},
                                    {"dal", Dal, {}, {{Fatha, vectors}}},
                                    {"shadda", Shadda, {}, {{Fatha, vectors}}},
                                    {"", Meem, {}, {{Fatha, vectors}}}};
    offsets.Load();
    const struct {
        char16_t _letter, _mark;
        CharacterStatus _status;
        float _expected;
    } cases[] = {{0xFE91, Fatha, CharacterStatus::Beginning, 1}, {0xFE92, Fatha, CharacterStatus::Middle, 2},
                 {0xFE90, Fatha, CharacterStatus::End, 3},       {Beh, Fatha, CharacterStatus::Single, 4},
                 {0xFE92, Fatha, CharacterStatus::Single, 2}, // a middle shape that is shown alone
                 {Dal, Fatha, CharacterStatus::Single, 1},       {Beh, Damma, CharacterStatus::Beginning, 9},
                 {Shadda, Fatha, CharacterStatus::Single, 4},    {Meem, Fatha, CharacterStatus::Single, 0}};
    for (const auto& row : cases)
        EXPECT_EQ(offsets.GetOffset(row._letter, row._mark, row._status)._x, row._expected) << int(row._letter);
    EXPECT_EQ(offsets.GetSelfOffset(Shadda, Fatha)._x, 5);
    offsets.Destroy();
}

TEST_F(RightToLeft, LettersOneByOne)
{
    const auto groups = ToRtlSubstrings(Write({Beh, Fatha, Seen, Fatha, Dal, Fatha}));
    ASSERT_EQ(groups.size(), 3u);
    EXPECT_EQ(groups[2], (Codes{Fatha, 0xFE91}));
    EXPECT_EQ(ToRtlSubstrings(Write({Beh, Lam, Fatha, Alef, Fatha})).size(), 2u) << "lam-alef is one";
    EXPECT_EQ(ToRtlSubstrings(Write({Beh, u'\n', Dal})).at(1).front(), u'\n') << "a line end has no width";
}

TEST_F(RightToLeft, ATimeKeepsItsOrder) { EXPECT_EQ(Write(u"01:15").GetText(), "01:15"); }

TEST_F(RightToLeft, LabelsWithoutMarks)
{
    const Codes dal{Dal, Fatha, u'('};
    EXPECT_EQ(Write<ArabicTextElement>(dal).GetText(), Utf8(Codes{u' ', u')', Dal}));
    const auto before = ArabicTextElement::IsEnglish;
    ArabicTextElement::IsEnglish = [] { return true; };
    EXPECT_EQ(Write<ArabicTextElement>(dal).GetText(), Utf8(dal));
    ArabicTextElement::IsEnglish = before;
}

TEST_F(RightToLeft, ButtonsAndFramesFollowTheirTexts)
{
    Pack("Label", R"({ "rect": [10, 50], "SetTextBasedWidth": { "textToLook": "Words" }, "children": [
        { "name": "Words", "rect": [900, 50], "Text": { "text": "some words" }, "TextColorAdjust": {
            "btn": "Button", "enabledColor": "#00FF00", "disabledColor": "#FF0000" } },
        { "name": "Button", "Button": { "usable": false } } ] })");
    Object& label = Copy(*Packed("Label"), nullptr);
    _made.push_back(&label);
    const Text& words = *label.Find<Text>("Words");
    for (int i = 0; i < 22; ++i)
        World::Frame(0.05);
    EXPECT_FLOAT_EQ(label.Size()._x, words.NaturalSize()._x);
    EXPECT_FLOAT_EQ(label.Size()._y, 50);
    EXPECT_EQ(words.Tint()._r, 1);
    EXPECT_EQ(words.Tint()._g, 0);
}
