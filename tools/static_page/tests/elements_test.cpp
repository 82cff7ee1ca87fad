#include "core/arabic/rtl_text.h"
#include "engine/draw/shape.h"
#include "engine/scene/data.h"
#include "engine/storage/json.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/lists/drop_down.h"
#include "engine/ui/typing/input_field.h"
#include "school/server/school.h"
#include "tools/static_page/elements/table_editing.h"
#include "tools/static_page/elements/text_element_editor.h"
#include "tools/static_page/tests/making_pages.h"
#include <fmt/format.h>

using Texts = MakingPages;
using Tables = MakingPages;
using WholePage = MakingPages;

static std::string Spans(const TextElementEditor& text)
{
    std::string spans;
    for (const auto& run : text.Record().txtRanges)
        spans += fmt::format("{}-{} ", run.startIndex, run.endIndex);
    return spans;
}

static void Retype(std::string_view words)
{
    AtDesk::Do("tap Edit\nkey Ctrl+A\nkey Backspace");
    Hand::Type(words);
    AtDesk::Do("tap Apply\nwait 0.05");
}

static Object& Cell(const Object& table, size_t index)
{
    return table.Get<TableStaticElement>()->TableCells.at(index)->Owner();
}

static void DropOn(const Object& cell, const Object& element)
{
    Hand::Drag(Hand::Middle(element), Hand::Middle(cell) + Point{10, 10}, 0.25f);
}

static float Apart(const Object& a, const Object& b) { return Length(Hand::Middle(a) - Hand::Middle(b)); }

// ---- texts ----

TEST_F(Texts, EachSpanBetweenTheCursorsIsOneRun)
{
    const TextElementEditor& text = AddText(Sentence);
    const auto& runs = text.Record().txtRanges;
    ASSERT_EQ(Spans(text), "2-14 ");
    EXPECT_EQ(runs[0].fontSize, 50);
    EXPECT_EQ(runs[0].hexColor, "#23305CFF");

    Choose(text, 8, 4);
    for (const int style : {1, 2})
        Seen("Style/Control").Get<DropDown>()->Set(style);
    Do("tap Struck/Control");
    ASSERT_EQ(Spans(text), "2-14 8-4 ");
    EXPECT_EQ(runs[1].fontStyle, 2);
    EXPECT_TRUE(TextStaticElement::IsStruckThrough(Unit(text, 6)));
    EXPECT_FALSE(TextStaticElement::IsStruckThrough(Unit(text, 10)));

    Choose(text, 6, 1); // drops the end on an earlier letter than the start
    EXPECT_EQ(Seen("Style/Control").Get<DropDown>()->Chosen(), 0);
    Do("tap Underlined/Control");
    EXPECT_EQ(Spans(text), "2-14 8-4 1-6 ");
}

TEST_F(Texts, ACursorHeldByItsKnobStaysInTheHand)
{
    const TextElementEditor& text = AddText(Sentence);
    const auto rightOf = [&text](int unit) {
        const Object& letter = Unit(text, unit).Owner();
        return Hand::PlaceOf(letter, {letter.Size()._x / 2, 0, 0});
    };
    const Point knob = Hand::Middle(Seen("start/Knob")), there = knob + rightOf(0) - rightOf(2);
    Hand::Press(knob);
    Hand::MoveTo(there, 0.2f);
    EXPECT_LT(Length(Hand::Middle(Seen("start/Knob")) - there), 2);
    Hand::Release();
    Do("wait 0.05\ntap Underlined/Control");
    EXPECT_EQ(Spans(text), "2-14 0-14 ");

    Fill("H/Control", "20"); // the rows go on below the text's frame
    Fill("W/Control", "150");
    Choose(text, 20, 14);
    Do("tap Underlined/Control");
    EXPECT_EQ(Spans(text), "2-14 0-14 20-14 ");
}

TEST_F(Texts, RunsFindTheirLettersAfterANewWrapAndCursorsCrossRows)
{
    const TextElementEditor& text = AddText(Sentence);
    Choose(text, 20, 14);
    PickColour("FF0000");
    const Object& corner = Seen("LowerLeft");
    Hand::Press(Hand::Middle(corner));
    Hand::MoveTo(Hand::PlaceOf(*text.Owner().Parent(), {150, -300}), 0.2f);
    EXPECT_EQ(text.Element().Rows().size(), 1u) << "not before the drag ends";
    Hand::Release();
    Do("wait 0.05");
    ASSERT_GE(text.Element().Rows().size(), 2u);
    EXPECT_EQ(Unit(text, 17).Tint().ToText(), "#FF0000FF");
    EXPECT_EQ(Unit(text, 12).Tint().ToText(), "#23305CFF");

    Choose(text, 20, 0); // the end goes up, and stays left of the start
    Do("tap Underlined/Control");
    EXPECT_EQ(Spans(text), "2-14 20-14 0-20 ");
    for (const auto& [unit, isLined] : {std::pair{1, false}, {0, true}, {11, true}, {20, true}, {19, false}})
        EXPECT_EQ(TextStaticElement::IsUnderlined(Unit(text, unit)), isLined) << unit;
}

static std::string RedUnits(const TextElementEditor& text)
{
    std::string red;
    for (const Ref<FittedTextRow>& row : text.Element().Rows())
        for (const Ref<RtlText>& unit : row->TxtsList)
            if (const std::string_view name = unit->Owner().NameText(); unit->Tint().ToText() == "#FF0000FF")
                red += fmt::format("{} ", name.substr(name.rfind('-') + 1));
    return red;
}

TEST_F(Texts, ACorrectionLeavesEachLetterItsLook)
{
    const struct {
        const char* _words;
        int _start, _end; // the red units; the last letter of the first word is 0
        const char *_corrected, *_redNow;
    } cases[] = {{"بقره", 3, 3, "بقر", "2 "},                          // another letter is removed
                 {"بطة", 2, 2, "هذه بطة", "6 "},                       // a word is added before it
                 {"بطه", 0, 0, "بطة", "0 "},                           // another letter takes its place
                 {"المدرسسه", 3, 3, "مدرسة", "2 "},                    // letters on both sides of it change
                 {"بَطة", 2, 2, "بُطّة", "2 "},                           // only marks change
                 {"ولد وبنت", 7, 4, "ولد والبنات", "4 5 6 7 8 9 10 "}, // a word that is all red grows
                 {"ولد وبنت", 2, 0, "قطة وبنت", "0 1 2 "},             // or is replaced
                 {"كلب صغير", 1, 1, "قطة صغيرة", ""},                  // the red letter is gone
                 {"كلب", 1, 1, "في البيت قطة سوداء", ""}};
    for (const auto& [words, start, end, corrected, redNow] : cases) {
        const TextElementEditor& text = AddText(words);
        Fill("Size/Control", "90");
        Choose(text, start, end);
        PickColour("FF0000");
        Retype(corrected);
        EXPECT_EQ(RedUnits(text), redNow) << corrected;
        EXPECT_EQ(text.Record().txtRanges.front().fontSize, 90);
        const auto& last = *text.Element().Rows().back()->TxtsList.end()[-2];
        EXPECT_EQ(last.Size(), 90) << "all of it keeps the size of all";
    }
}

TEST_F(Texts, ANarrationCanBeTakenAwayAndAnEmptyTextChangesNothing)
{
    const TextElementEditor& text = AddText(Sentence);
    for (const char* voice : {"BLANK.mp3", ""}) {
        Do("tap Edit");
        Fill("Voice/Control", voice);
        Do("tap Apply");
        EXPECT_EQ(text.Record().audioName, voice);
    }
    Retype("");
    EXPECT_EQ(text.Record().text, Sentence);
}

TEST_F(Texts, EnterBeginsANewRow)
{
    const TextElementEditor& text = AddText("بطة");
    Do("tap Edit\nkey Enter\ntype تسبح\ntap Apply\nwait 0.05");
    EXPECT_EQ(text.Record().text, "بطة\nتسبح");
    ASSERT_EQ(text.Element().Rows().size(), 2u);
    EXPECT_EQ(Spans(text), "2-4 ");
}

TEST_F(Texts, EscapeAsksBeforeItThrowsAwayWhatWasTyped)
{
    const auto escape = [] { Do("key Escape\nkey Escape\nwait 0.6"); }; // from the field, then from the dialog
    const TextElementEditor& text = AddText("بطة");
    for (const auto& [answer, after] : {std::pair{"Cross", "بطة"}, {"Second", "بطة"}, {"First", "بطةبطة"}}) {
        Do("tap Edit\ntype بطة");
        escape();
        Do(fmt::format("tap ToolsQuitPopup/Popup/Panel/{}\nwait 0.6", answer));
        EXPECT_EQ(text.Record().text, after);
        EXPECT_EQ(IsSeen("TextInputPopup"), answer == std::string("Cross"));
        if (IsSeen("TextInputPopup"))
            Do("tap Cancel");
    }
    Do("tap Edit");
    escape();
    EXPECT_FALSE(IsSeen("ToolsQuitPopup") || IsSeen("TextInputPopup")) << "nothing was typed";
}

TEST_F(Texts, AShortcutOnAnArabicKeyboardTypesNoLetter)
{
    const TextElementEditor& text = AddText(Sentence);
    Do("tap Edit\nkey Ctrl+A\nkeydown Ctrl\ntype \u0624\nkeyup Ctrl\ntap Apply");
    EXPECT_EQ(text.Record().text, Sentence);
}

TEST_F(Texts, SizesRunFrom25To200)
{
    Add("Text");
    Do("tap Underlined/Control");
    EXPECT_TRUE(Records()[0].As<TextElementData>()->txtRanges.empty());
    const TextElementEditor& text = AddText(Sentence);
    for (const auto& [typed, shown, size] :
         {std::tuple{"25", "25", 25}, {"24", "50", 25}, {"201", "50", 25}, {"big", "big", 25}, {"200", "200", 200}}) {
        Fill("Size/Control", typed);
        EXPECT_EQ(Seen("Size/Control").Get<InputField>()->Value(), shown);
        EXPECT_EQ(Unit(text, 0).Size(), float(size));
    }
    EXPECT_GT(text.Element().Rows().size(), 1u);
    EXPECT_EQ(AddText(Sentence).Record().txtRanges.at(0).fontSize, 200);
}

TEST_F(Texts, LookingAtTheSizeChangesNothingButEnterGivesItToTheChosenPart)
{
    const TextElementEditor& text = AddText(Sentence);
    Choose(text, 8, 4);
    Fill("Size/Control", "80");
    Do("wait 1");
    Select(text.Owner()); // the field shows the size of the whole text again
    Choose(text, 8, 4);
    Do("tap Size/Control\ntap Hierarchy\nwait 0.05");
    EXPECT_EQ(Unit(text, 6).Size(), 80);
    Do("tap Size/Control\nkey Enter\nwait 0.05");
    EXPECT_EQ(Unit(text, 6).Size(), 50);
}

// ---- tables ----

TEST_F(Tables, ACellCarriesWhatWasDroppedOnItUntilThatIsDraggedAway)
{
    Object& table = Add("Table");
    Fill("Rows/Control", "3");
    Fill("Columns/Control", "3");
    DragTo(table, {-500, 0});
    Object& picture = Add("Image");
    DropOn(Cell(table, 4), picture);
    EXPECT_AT(Cell(table, 4).Size() - picture.Size(), 10, 10);

    Hand::Press(Hand::Middle(Cell(table, 0)));
    Hand::MoveTo(Hand::Middle(Seen("Sheet")), 0.3f);
    EXPECT_LT(Apart(picture, Cell(table, 4)), 1) << "at every step";
    Hand::Release();
    Hand::Drag(Hand::Middle(Seen("UpperRight")), Hand::Middle(Seen("UpperRight")) + Point{200, 100});
    Fill("Columns/Control", "2");
    EXPECT_LT(Apart(picture, Cell(table, 4)), 1);
    EXPECT_AT(Cell(table, 4).Size() - picture.Size(), 10, 10);

    DragTo(picture, {-700, 300});
    DragTo(table, {300, -100});
    EXPECT_AT(picture.Anchored(), -700, 300);
}

TEST_F(Tables, TwoTablesDoNotCarryEachOther)
{
    Object& outer = Add("Table");
    Fill("Rows/Control", "1");
    Fill("Columns/Control", "1");
    DragTo(outer, {-500, 0});
    Object& inner = Add("Table");
    DropOn(Cell(outer, 0), inner);
    Hand::Drag(Hand::PlaceOf(outer, {-298, 0}), Hand::Middle(Seen("Sheet")) + Point{200, 0}); // by its rim
    EXPECT_GT(outer.Anchored()._x, 0);
    EXPECT_AT(inner.Size(), 590, 390);
    EXPECT_LT(Apart(inner, outer), 1);
}

TEST_F(Tables, HaveOneTo50RowsAndColumns)
{
    Object& table = Add("Table");
    const auto& record = *Records()[0].As<TableElementData>();
    for (const char* refused : {"0", "51"}) {
        Fill("Rows/Control", refused);
        EXPECT_EQ(Seen("Rows/Control").Get<InputField>()->Value(), "1");
        EXPECT_EQ(record.rows, 2);
    }
    Hand::Drag(Hand::Middle(Seen("Border/Control")), Hand::Middle(Seen("Border/Label")));
    EXPECT_EQ(record.bordersThickness, 0);
    Fill("Rows/Control", "50");
    Fill("Columns/Control", "50");
    EXPECT_EQ(Cell(table, 2499).Get<Shape>()->_border, 2);
    DragTo(table, {200, 100});
    EXPECT_AT(table.Anchored(), 200, 100);
}

TEST_F(WholePage, AnAuthorIsToldWhatTheSchoolDoesNotHave)
{
    Add("Popup");
    const Shape& id = *Seen("ContentId/Control").Get<Shape>();
    const std::string usual = id._edge.ToText();
    for (const auto& [typed, isKnown] : {std::pair{"cwg_1 ", true},
                                         {"CWG_999", false},
                                         {"", true},
                                         {"GP0044", false},
                                         {"Video_1", false},
                                         {"Lesson_9", false}}) {
        Fill("ContentId/Control", typed);
        Do("wait 0.05");
        EXPECT_EQ(id._edge.ToText() == usual, isKnown) << typed;
    }
    Add("Image");
    Do("tap Edit\ntype rabit.png\nkey Enter\nuntil OneButtonPopup showing\nwait 0.5\nkey Enter\nwait 0.5\n"
       "expect OneButtonPopup gone");
}

// ---- from the author to the child ----

/// Every letter, bar, cell and picture: where on the page, how large, in which colour.
static std::vector<std::string> Looks(const Object& page)
{
    std::vector<std::string> looks;
    const Object& elements = *page.Find("Elements");
    for (const Graphic* graphic : elements.GetAllBelow<Graphic>()) {
        const Object& part = graphic->Owner();
        if (!graphic->IsOn() || part.NameText() == "Outline")
            continue;
        const Point3 at = elements.ToLocal(part.WorldPosition());
        looks.push_back(fmt::format("{} at {} {} is {:.0f} by {:.0f} in {}", part.NameText(), int(at._x + 2000.13f),
                                    int(at._y + 2000.13f), part.Size()._x, part.Size()._y,
                                    graphic->Tint().ToText() + graphic->StateTint().ToText()));
    }
    return looks;
}

TEST_F(WholePage, TheChildSeesWhatTheAuthorPosted)
{
    NewRecord(0, "POSTED");
    Object& table = Add("Table");
    Fill("Rows/Control", "1");
    PickColour("8F74EA");
    DragTo(table, {-450, -200});
    Object& picture = Add("Image");
    Do("tap KeepAspect/Control\ntap Edit\ntype rabbit.png\ntap Apply");
    DropOn(Cell(table, 1), picture);
    Picture("picture");

    Object& corner = Add("Popup");
    const float height = corner.Size()._y;
    Fill("H/Control", "300");
    Fill("Y/Control", "-100");
    EXPECT_AT((Point{corner.Anchored()._y, corner.Size()._y}), -100, 300);
    Fill("H/Control", fmt::format("{}", height));
    DragTo(corner, {500, -250});
    Fill("ContentId/Control", "CWG_1");
    Fill("Words/Control", "اِلْعَبْ");
    Do("tap Side/Control/Right\ntap KeepAspect/Control");
    DragTo(Seen("Elements/Icon"), {500, -200});
    Picture("icon");

    TextElementEditor& text = AddText(Sentence);
    Fill("W/Control", "1500");
    Fill("Size/Control", "110");
    Do("tap Across/Control/Centre\ntap Upright/Control/Middle");
    DragTo(text.Owner(), {0, 260});
    Choose(text, 2, 2);
    PickColour("FF0000");
    Choose(text, 2, 4); // moves the end first: a start dragged past the end would change places with it
    Choose(text, 8, 4);
    Do("tap Underlined/Control\nwait 0.1");
    EXPECT_EQ(Spans(text), "2-14 2-2 8-4 ");
    Picture("page");
    text.UnSelect();
    const std::vector<std::string> authors = Looks(Seen("Page"));
    EXPECT_GT(authors.size(), 30u);

    Do("tap Back\nwait 0.4");
    Picture("question");
    Do("tap First\nuntil OneButtonPopup showing\nwait 0.4");
    Picture("posted");
    TextMap<ToolsRecord> atSchool;
    ASSERT_TRUE(FromJson(School().Templates("ProductionToolsData"), atSchool));
    const StaticPageData& posted = *atSchool["POSTED"].As<StaticPageData>();
    const auto& icon = *posted.pageElements.at(2).As<PopupElementData>();
    EXPECT_EQ(icon.contentId, "CWG_1");
    EXPECT_NE(icon.preserveAspect, PopupElementData().preserveAspect);
    EXPECT_EQ(icon.horizontalAlignment, HorizontalTextAlignment::RIGHT);

    Object& board = Copy(*Packed("Prefabs/Templates/static_pages/Board"), &Seen("ProductionAppUI"));
    Object& page = Copy(*Packed("Prefabs/Templates/StaticPage"), board.Find("Board/Sheet"));
    page.Get<StaticPage>()->Populate(posted);
    Do("wait 0.3");
    EXPECT_EQ(Looks(page), authors);
}
