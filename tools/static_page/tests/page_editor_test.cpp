#include "core/pictures/image_cache.h"
#include "engine/scene/data.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/image.h"
#include "engine/ui/lists/drop_down.h"
#include "engine/ui/lists/scroll_view.h"
#include "engine/ui/typing/input_field.h"
#include "tools/static_page/elements/image_editing.h"
#include "tools/static_page/elements/text_element_editor.h"
#include "tools/static_page/frame/rect_fixer.h"
#include "tools/static_page/tests/making_pages.h"

using PageEditor = MakingPages;

static std::string ValueOf(std::string_view field) { return AtDesk::Seen(field).Get<InputField>()->Value(); }

TEST_F(PageEditor, TheListFollowsTheDrawingOrderAndGivesNoNumberTwice)
{
    Object& first = Add("Text");
    Add("Text");
    Add("Image");
    Do("tap \"Text 2\"\ntap Remove");
    Object& third = Add("Text");
    EXPECT_EQ(Rows(), "Text 1, Image 1, Text 3");

    Do("tap Forward");
    EXPECT_EQ(third.Index(), 2);
    Do("tap Backward\ntap Backward\ntap Backward");
    EXPECT_EQ(Rows(), "Text 3, Text 1, Image 1");
    EXPECT_EQ(third.Index(), 0);
    Do("tap \"Text 1\"\ntap Forward");
    EXPECT_EQ(first.Index(), 2);

    Do("tap Dimension\nwait 0.2\ntap Item#2\nwait 0.1");
    EXPECT_EQ(Rows(), "Text 1, Image 1, Text 2");
    EXPECT_EQ(Records()[0]->siblingIndex, 2);
}

TEST_F(PageEditor, EachCornerResizesWhileTheOppositeOneStays)
{
    Object& picture = Add("Image");
    const struct {
        const char* _name;
        Point _side;
    } corners[] = {{"UpperRight", {1, 1}}, {"LowerLeft", {-1, -1}}, {"UpperLeft", {-1, 1}}, {"LowerRight", {1, -1}}};
    for (const auto& [name, side] : corners) {
        const Point size = picture.Size(), middle = picture.Anchored();
        const Point staying = middle - size * side / 2, goal = middle + (size / 2 + Point{80, 40}) * side;
        Hand::Drag(Hand::Middle(Seen(name)), Hand::PlaceOf(*picture.Parent(), goal));
        EXPECT_AT(picture.Size() - size, 80, 40);
        EXPECT_AT(picture.Anchored() - picture.Size() * side / 2, staying._x, staying._y);
        EXPECT_AT(picture.Pivot() * 100, 50, 50);
    }
    EXPECT_EQ(ValueOf("W/Control"), "720.00");
}

TEST_F(PageEditor, ADraggedPartGoesAsFarAsTheMouse)
{
    const Object& picture = Add("Image");
    for (const auto& [dragged, beside] : {std::pair{&picture, Point{60, -40}}, {&Seen("UpperRight"), {5, 5}}}) {
        const Point before = Hand::Middle(*dragged);
        Hand::Drag(before + beside, before + beside + Point{50, 20});
        EXPECT_AT(Hand::Middle(*dragged) - before, 50, 20);
    }
}

TEST_F(PageEditor, PlaceAndSizeCanBeTypedAndNothingLeavesThePage)
{
    Object& picture = Add("Image");
    Fill("W/Control", "12.5");
    EXPECT_EQ(ValueOf("W/Control"), "12.50");
    Fill("W/Control", "wide");
    Fill("X/Control", "-\u0663\u0660\u0660");
    EXPECT_AT(picture.Size(), 12.5f, 400);
    EXPECT_AT(picture.Anchored(), -300, 0);
    EXPECT_EQ(Records().size(), 1u) << "Backspace in a field";

    Fill("W/Control", "400");
    DragTo(picture, {0, 700});
    EXPECT_AT(picture.Anchored(), 0, 478);
}

TEST_F(PageEditor, AnotherShapeOfScreenKeepsTheFractions)
{
    DragTo(Add("Image"), {450, -239});
    Seen("Dimension").Get<DropDown>()->Set(2);
    EXPECT_FALSE(Editor().SelectedElement());
    const Object& picture = Seen("Elements/Image");
    EXPECT_AT(picture.Anchored(), 2180 / 4.f, -239);
    EXPECT_AT(picture.Size(), 400 * 2180 / 1800.f, 400);
    Shortcut("Ctrl+Z");
    EXPECT_TRUE(Records().empty()) << "the addition is still known";
}

TEST_F(PageEditor, EveryStepIsTakenBackInTurn)
{
    Object& picture = Add("Image");
    DragTo(picture, {-600, 200});
    const TextElementEditor& text = AddText(Sentence);
    DragTo(text.Owner(), {300, -100});
    Shortcut("Ctrl+C");
    auto& copy = static_cast<TextElementEditor&>(*Editor().SelectedElement());
    EXPECT_AT(copy.Owner().Anchored(), 250, -150);
    PickColour("FF0000");
    EXPECT_EQ(copy.Record().text, Sentence);
    EXPECT_NE(copy.Record().txtRanges.at(0).hexColor, text.Record().txtRanges.at(0).hexColor);

    Select(picture);
    Do("wait 0.3"); // PickColour() pressed Backspace; after that, shortcuts don't work for half a second
    Shortcut("Delete");
    Shortcut("Ctrl+C"); // with nothing selected
    Shortcut("Ctrl+V");
    EXPECT_EQ(Rows(), "Text 1, Text 2");
    Shortcut("Ctrl+Z");
    ASSERT_EQ(Rows(), "Image 2, Text 1, Text 2");
    EXPECT_AT(Editor().SelectedElement()->Owner().Anchored(), -600, 200);

    // Undo asks before it removes an element that the author has changed since adding it.
    const auto agree = [] { Do("tap ToolsQuitPopup/Popup/Panel/First\nwait 0.6"); };
    Shortcut("Ctrl+Z");
    ASSERT_EQ(Rows(), "Image 2, Text 1, Text 2");
    agree();
    EXPECT_EQ(Rows(), "Image 2, Text 1");
    EXPECT_FALSE(IsSeen("Frame"));
    Do("tap \"Image 2\"");
    Shortcut("Ctrl+Z");
    agree();
    EXPECT_EQ(Rows(), "Image 2") << "what was added goes, not what is selected";
    Shortcut("Ctrl+Z");
    Shortcut("Ctrl+Z");
    EXPECT_TRUE(Records().empty());
}

TEST_F(PageEditor, HeldKeysRepeatButNotBehindAPopup)
{
    for (int n = 0; n < 4; ++n)
        Add("Image");
    Do("tap Edit\ntap Animated/Control");
    Shortcut("Delete");
    Do("key Escape\ntap Back\nwait 0.4");
    Shortcut("Ctrl+Z");
    Do("tap Cross\nwait 0.4");
    EXPECT_EQ(Records().size(), 4u);
    Do("keydown Ctrl\nkey Z 1.2\nkeyup Ctrl");
    EXPECT_EQ(Records().size(), 1u);
}

TEST_F(PageEditor, ASecondClickOpensTheContentButADragDoesNot)
{
    Object& picture = Add("Image");
    Select(picture);
    DragTo(picture, {300, 0});
    Do("wait 1");
    Select(picture);
    Do("wait 1");
    Select(picture);
    EXPECT_FALSE(IsSeen("ImageInputPopup"));
    Do("wait 0.5");
    Select(picture);
    Hand::Type("rabbit.png");
    Do("tap Animated/Control\ntap Apply\nwait 0.3\nexpect Image/Empty gone");
    const auto& record = *Records()[0].As<ImageElementData>();
    EXPECT_EQ(record.imageName, "rabbit.png");
    EXPECT_TRUE(record.playAnimation);
}

TEST_F(PageEditor, APictureThatWasTakenAwayDoesNotComeLater)
{
    auto& picture = *Add("Image").Get<ImageElementEditor>();
    for (const char* name : {"owl.png", ""})
        picture.ApplyImage(name, "", false);
    Do("wait 1");
    EXPECT_FALSE(picture.Owner().GetBelow<ImageCache>()->Get<Image>()->IsOn());
}

TEST_F(PageEditor, AFormThatWasJustFilledChangesNothing)
{
    Do("tap AddImage\ntap KeepAspect/Control");
    const auto& record = *Records()[0].As<ImageElementData>();
    EXPECT_FALSE(record.preserveAspect);
    Select(Seen("Elements/Image"));
    Do("tap KeepAspect/Control");
    EXPECT_TRUE(record.preserveAspect);
}

TEST_F(PageEditor, ThePaletteKeepsItsControlsInStep)
{
    Add("Image");
    const std::string& colour = Records()[0].As<ImageElementData>()->hexColor;
    Do("tap Colour/Control\nwait 0.05");
    EXPECT_EQ(ValueOf("Hex/Control"), "FFFFFFFF");
    EXPECT_EQ(Seen("Colours").ChildCount(), 1 + 125u);
    Do("tap 8000FF");
    EXPECT_EQ(ValueOf("Red/Number"), "127");
    Picture("palette");
    const char* steps[][3] = {{"Red/Number", "300", "FF00FFFF"},
                              {"Blue/Number", "-5", "FF0000FF"},
                              {"Green/Number", "33", "FF2100FF"},
                              {"Green/Number", "x", "FF2100FF"},
                              {"Green/Number", "\u0663\u0663", "FF2100FF"},
                              {"Hex/Control", "#\u0660\u0660f", "0000FFFF"},
                              {"Hex/Control", "0F0", "00FF00FF"}};
    for (const auto& [field, typed, hex] : steps) {
        Fill(field, typed);
        EXPECT_EQ(ValueOf("Hex/Control"), hex);
    }
    Fill("Hex/Control", "XYZ");
    Hand::Drag(Hand::Middle(Seen("Blue/Control/Way/Handle")), Hand::Middle(Seen("Blue/Number")));
    EXPECT_EQ(colour, "#FFFFFFFF");
    Do("tap Apply");
    EXPECT_EQ(colour, "#00FFFFFF");
}

TEST_F(PageEditor, ADocumentGrowsDownwardsAndNewElementsComeIntoView)
{
    NewRecord(2, "LONG");
    EXPECT_EQ(Editor().Record().toolType, ToolType::StaticDocumentDesign);
    Object& first = Add("Image");
    const Point seenAt = Hand::Middle(first);
    for (const char* refused : {"13", "2"}) {
        Fill("Length/Control", refused);
        EXPECT_EQ(ValueOf("Length/Control"), "3");
    }
    EXPECT_FALSE(IsSeen("Document/Bar"));

    Fill("Length/Control", "12");
    EXPECT_TRUE(IsSeen("Document/Bar"));
    EXPECT_AT(Hand::Middle(first), seenAt._x, seenAt._y);
    EXPECT_AT(Add("Table").Anchored(), 0, 1350);
    Do("wheel Document -9\nwait 0.5");
    EXPECT_LT(Seen("Document").Get<ScrollView>()->Upright(), 0.8f);
    EXPECT_AT(Hand::Middle(Add("Popup")), seenAt._x, seenAt._y);
    Do("tap \"Image 1\"\nwait 0.1");
    EXPECT_AT(Hand::Middle(first), seenAt._x, seenAt._y); // the list scrolls the page to it

    Seen("Dimension").Get<DropDown>()->Set(1);
    EXPECT_AT(Seen("View/Page").Size(), 2100, 1200 + 2700);
}

TEST_F(PageEditor, ARestoredElementFitsADocumentOfAnotherLength)
{
    NewRecord(2, "LONG");
    for (const char* length : {"12", "5"}) {
        const Object& picture = Add("Image");
        const Point size = picture.Size(), seenAt = Hand::Middle(picture);
        Shortcut("Delete");
        Fill("Length/Control", length);
        Do("wait 0.5"); // Fill() pressed Backspace; after that, shortcuts don't work for half a second
        Shortcut("Ctrl+Z");
        const Object& back = Editor().SelectedElement()->Owner();
        EXPECT_AT(back.Size(), size._x, size._y);
        EXPECT_AT(Hand::Middle(back), seenAt._x, seenAt._y);
    }
}

TEST_F(PageEditor, TheSheetsAreThoseOfTheChild)
{
    const struct {
        int _toolType;
        const char *_player, *_sheet;
    } kinds[] = {{0, "Prefabs/Templates/static_pages/Board", "Board/Sheet"},
                 {2, "Prefabs/TemplatesCommon/ReadingPopup", "Panel/Document"}};
    for (const auto& [size, dimension] : {std::pair{"size 1280x576", 2}, {"size 1600x1000", 0}})
        for (const auto& [toolType, player, sheet] : kinds) {
            Do(size);
            NewRecord(toolType, "SHEET");
            Seen("Dimension").Get<DropDown>()->Set(dimension);
            const Point childs = Copy(*Packed(player), nullptr).Find(sheet)->Size();
            EXPECT_AT(Editor().Find("Stage/Screen/Sheet")->Size(), childs._x, childs._y);
        }
}

TEST_F(PageEditor, ARectangleIsFixedForAnotherResolution)
{
    Object& box = Add("Image");
    auto& fixer = box.Add<RectFixer>();
    fixer.referenceResolution = {400, 300}, fixer.referencePosition = {40, 30}, fixer.referenceSize = {200, 120};
    fixer.Fix({800, 300});
    EXPECT_AT(box.Position().Flat(), 80, 15);
    EXPECT_AT(box.Size(), 400, 60);
    fixer.adjustRectByFactor = true;
    box.SetSize({1, 1});
    fixer.Fix({800, 300});
    EXPECT_AT(box.Position().Flat(), 80, 15);
    EXPECT_AT(box.Size(), 300, 90);
}
