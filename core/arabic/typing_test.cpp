#include "engine/scene/space.h"
#include "engine/text/text.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/lists/drop_down.h"
#include "engine/ui/touching.h"
#include "engine/ui/typing/input_field.h"

namespace {

const std::string Beh = "\u0628", Fatha = "\u064E", Bab = "\u0628\u0627\u0628";

/// Types Arabic into the input fields of assets/Kit/.
struct Typed : Touching {
    InputField& Field(std::string_view packed = "Kit/Field", float height = 0)
    {
        auto& field = *Copy(*Packed(packed), &_canvas).Get<InputField>();
        field.Owner().SetAnchored({0, height});
        field.Focus();
        return field;
    }
    Point Caret() const { return Hand::Middle(*InputField::Focused()->_text->Owner().Find("Marks/Caret")); }
    bool IsCaretInside() const
    {
        const Object& field = InputField::Focused()->Owner();
        return Contains(field.LocalRect(), Pointers::PlaceOn(field, Caret()));
    }
};

TEST_F(Typed, TheCaretFollowsDigitsInsideArabic)
{
    Field();
    Hand::Type(Bab + " 123 " + Bab);
    Hand::PressKey(Key::Home);
    std::vector<float> places;
    for (int gap = 0; gap <= 11; ++gap) {
        places.push_back(Caret()._x);
        Hand::PressKey(Key::Left);
    }
    for (const int letter : {0, 1, 2, 3, 8, 9, 10})
        EXPECT_LT(places[letter + 1], places[letter]) << letter;
    EXPECT_LT(places[5], places[6]) << "digits run to the right";
    EXPECT_LT(places[6], places[7]);
    EXPECT_NEAR(places[7], places[4], 0.1f) << "the number ends where the blank before it does";
}

TEST_F(Typed, ALongTextScrollsAndComesBack)
{
    InputField& field = Field();
    const Point start = Caret();
    for (int i = 0; i < 30; ++i) {
        Hand::Type(Bab + " ");
        ASSERT_TRUE(IsCaretInside()) << i;
    }
    Hand::PressKey(Key::Home);
    EXPECT_NEAR(Caret()._x, start._x, 1);
    Hand::PressKey(Key::End);
    EXPECT_TRUE(IsCaretInside());
    field.Set("");
    EXPECT_NEAR(Caret()._x, start._x, 1);
    EXPECT_NEAR(Caret()._y, start._y, 1);
}

TEST_F(Typed, LinesAreWalkedUpAndDown)
{
    InputField& field = Field("Kit/LinesField");
    const Point start = Caret();
    Hand::Type(Bab);
    Hand::PressKey(Key::Enter);
    EXPECT_NEAR(Caret()._x, start._x, 1);
    EXPECT_LT(Caret()._y, start._y - 50);
    Hand::Type(Bab);
    Hand::PressKey(Key::Up);
    Hand::Type("!");
    Hand::PressKey(Key::Down);
    Hand::PressKey(Key::Home);
    Hand::Type("-");
    EXPECT_EQ(field.Value(), Bab + "!\n-" + Bab);
    for (int i = 0; i < 10; ++i) {
        Hand::PressKey(Key::Enter);
        ASSERT_TRUE(IsCaretInside()) << i;
    }
}

TEST_F(Typed, ASelectionIsCutPastedAndReplaced)
{
    InputField &second = Field("Kit/Field", -300), &first = Field();
    Hand::Type(Bab + " " + Beh + Fatha);
    Hand::PressKey(Key::Right, {Key::Shift});
    EXPECT_EQ(first.Selected(), Beh + Fatha);
    Hand::PressKey(Key('X'), {Key::Command});
    EXPECT_EQ(first.Value(), Bab + " ");
    Hand::Drag(Caret(), Caret() + Point{400, 0});
    EXPECT_EQ(first.Selected(), Bab + " ");

    second.Set("old");
    Hand::PressKey(Key::Tab);
    Hand::PressKey(Key('V'), {Key::Command});
    EXPECT_EQ(second.Value(), Beh + Fatha);
    Hand::PressKey(Key('A'), {Key::Command});
    Hand::PressKey(Key::Delete);
    EXPECT_EQ(second.Value(), "");
}

TEST_F(Typed, EachOfTwentyChoicesCanBeReached)
{
    auto& menu = *Copy(*Packed("Kit/DropDown"), &_canvas).Get<DropDown>();
    for (int i = 0; i < 20; ++i)
        menu.AddChoice(std::to_string(i));
    const auto entry = [&](int number) -> const Object& {
        const auto texts = menu.Owner().GetAllBelow<Text>();
        return texts[texts.size() - 20 + number]->Owner();
    };
    menu.Open();
    EXPECT_TRUE(Hand::CanReach(entry(0)));
    for (int i = 0; i < 3; ++i)
        Hand::Drag({1024, 200}, {1024, 1300});
    Frames(120);
    ASSERT_TRUE(Hand::CanReach(entry(19)));
    Hand::Tap(Hand::Middle(entry(19)));
    EXPECT_EQ(menu.Chosen(), 19);
    menu.Open();
    Frames();
    EXPECT_TRUE(Hand::CanReach(entry(19))) << "it opens at the chosen one";
}

}
