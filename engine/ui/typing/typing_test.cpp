#include "engine/text/text.h"
#include "engine/ui/lists/drop_down.h"
#include "engine/ui/touching.h"
#include "engine/ui/typing/input_field.h"

namespace engine {

struct Writing : Touching {
    ~Writing() override
    {
        if (InputField* field = InputField::Focused())
            field->Leave(); // raises `_ended`, whose listener writes to _told; after this destructor, _told is gone
    }
    InputField& Field(const Rectangle& at)
    {
        auto& field = Element("Field", at).Add<InputField>();
        field._text = &Make("Text", &field.Owner()).Add<Text>();
        field._changed.Add(&field, [this](std::string_view text) { _told += "[" + std::string(text) + "]"; });
        field._ended.Add(&field, [this](std::string_view text) { _told += "(" + std::string(text) + ")"; });
        return field;
    }
    static void Type(std::string_view text)
    {
        Input::InjectText(text);
        Frames();
    }
    static void Press(Key key)
    {
        Input::InjectKey(key, true);
        Frames();
        Input::InjectKey(key, false);
        Frames();
    }
    std::string Told() { return std::exchange(_told, ""); }
    std::string _told;
};

TEST_F(Writing, OnlyTheFieldWithTheFocusIsTypedIn)
{
    InputField &first = Field({100, 100, 800, 100}), &second = Field({100, 400, 800, 100});
    Type("x");
    EXPECT_EQ(Told(), "");
    Tap({300, 150});
    Type("a");
    Type("bc");
    Press(Key::Backspace);
    EXPECT_EQ(Told(), "[a][abc][ab]");
    Tap({300, 450});
    EXPECT_EQ(Told(), "(ab)");
    EXPECT_EQ(InputField::Focused(), &second);
    Type("z");
    Press(Key::Enter);
    EXPECT_EQ(Told(), "[z](z)");
    EXPECT_EQ(InputField::Focused(), nullptr);
    first.Set("ab");
    first.SetSilently("q");
    EXPECT_EQ(Told(), "");
    first.Set("r");
    EXPECT_EQ(Told(), "[r]");
    first.Focus();
    first.Hide();
    EXPECT_EQ(Told(), "(r)");
}

TEST_F(Writing, KeysPressedWithinOneSlowFrameKeepTheirOrder)
{
    InputField& field = Field({100, 100, 800, 100});
    field.Focus();
    const auto press = [](Key key, std::string_view sign = {}) {
        Input::InjectKey(key, true);
        if (!sign.empty())
            Input::InjectText(sign);
        Input::InjectKey(key, false);
    };
    for (const char* sign : {"A", "B", "A", "B"})
        press(Key(*sign), sign);
    press(Key::Backspace);
    press(Key::Backspace);
    press(Key::Backspace);
    press(Key('D'), "D");
    press(Key::Left);
    Input::InjectKey(Key::Backspace, true); // the key is still down when the next letter comes
    press(Key('A'), "A");
    press(Key('E'), "E");
    Input::InjectKey(Key::Backspace, false);
    Frames(20);
    EXPECT_EQ(field.Value(), "AED");
}

TEST_F(Writing, EachKindOfFieldTakesOnlyItsOwnCharacters)
{
    const struct {
        Typing _typing;
        int _most;
        const char *_typed, *_value;
    } rows[] = {{Typing::Anything, 0, "a-1 \n", "a-1 "},
                {Typing::Anything, 0, "two\r\nlines\n", "two lines"},
                {Typing::Digits, 3, "1a2b345", "123"},
                {Typing::Digits, 5, "\u0664\u0665", "45"},
                {Typing::Number, 0, "-1.5x", "-1.5"},
                {Typing::Number, 0, "\u06F1\u066B\u0665", "1.5"},
                {Typing::LettersAndDigits, 12, "AB-cd 1\u0662", "ABCD12"},
                {Typing::LettersAndDigits, 12, "\u0645\u0634\u063A\u0645\u0634\u0644\u0627\uFEFB\u0661", "LAYLABB1"}};
    for (const auto& row : rows) {
        InputField& field = Field({100, 100, 800, 100});
        field._typing = row._typing;
        field._most = row._most;
        field.Focus();
        Type(row._typed);
        EXPECT_EQ(field.Value(), row._value);
        field.Owner().Destroy();
    }
}

TEST_F(Writing, AWholeCodeIsReplacedOrMended)
{
    InputField& field = Field({100, 100, 800, 100});
    field._typing = Typing::LettersAndDigits;
    field._most = 3;
    field.Set("AB1");
    Tap({880, 150});
    Type("x");
    EXPECT_EQ(field.Value(), "X");
    field.Leave();
    field.Set("AB1");
    Tap({880, 150});
    Tap({880, 150}); // the first tap selects all, the second one places the caret
    Press(Key::End);
    Press(Key::Backspace);
    Type("2");
    EXPECT_EQ(field.Value(), "AB2");
}

TEST_F(Writing, TheCaretMovesByLettersWithTheirMarks)
{
    InputField& field = Field({100, 100, 800, 100});
    field.Set("\u0628\u064E\u062A"); // beh with fatha, teh
    field.Focus();
    Press(Key::Right); // before the last letter: Arabic runs to the left
    Type("1");
    EXPECT_EQ(field.Value(), "\u0628\u064E1\u062A");
    Press(Key::Home);
    Press(Key::Left);
    Type("2");
    EXPECT_EQ(field.Value(), "\u0628\u064E21\u062A");
    Press(Key::Backspace);
    Press(Key::Backspace);
    EXPECT_EQ(field.Value(), "\u06281\u062A") << "the mark alone";
}

TEST_F(Writing, TheCaretFollowsALaterLayout)
{
    InputField& field = Field({100, 100, 800, 100});
    field._text->SetAlign(Align::Left);
    Object& text = field._text->Owner();
    text.SetSize({100, 100});
    field.Focus();
    Frames();
    const float before = text.Find("Marks/Caret")->Position()._x;
    text.SetSize({700, 100});
    Frames(2);
    EXPECT_LT(text.Find("Marks/Caret")->Position()._x, before - 250) << "an empty text begins at the left";
}

TEST_F(Writing, ADropDownOpensAboveAllElse)
{
    auto& menu = Element("Menu", {100, 700, 400, 100}).Add<DropDown>();
    Object& list = Element("List", {0, -450, 400, 400}, &menu.Owner());
    Element("Item", {0, 200, 400, 100}, &list);
    list.Hide();
    menu._list = &list;
    menu.SetChoices({{"one", {}}, {"two", {}}});
    std::string told;
    menu._changed.Add(&menu, [&](int chosen) { told += std::to_string(chosen); });
    int below = 0;
    auto& other = Element("Other", {100, 200, 400, 400}).Add<Button>();
    other._click.Add(&other, [&] { ++below; });

    Tap({200, 750});
    ASSERT_TRUE(menu.IsOpen());
    Tap({1500, 1200});
    EXPECT_FALSE(menu.IsOpen()) << "a tap beside it";
    menu.Open();
    Object* open = menu.Owner().Find("List#2");
    open = open ? open : &menu.Owner().Child(menu.Owner().ChildCount() - 1);
    ASSERT_EQ(open->ChildCount(), 3u);
    const Point second = open->Child(2).WorldPosition().Flat();
    Tap(second);
    EXPECT_EQ(told, "1");
    EXPECT_FALSE(menu.IsOpen());
    EXPECT_EQ(below, 0);
    menu.SetChoices({{"only", {}}});
    EXPECT_EQ(told, "10");
    menu.Open();
    Input::InjectKey(Key::Escape, true);
    Frames();
    EXPECT_FALSE(menu.IsOpen());
    EXPECT_FALSE(Input::WentDown(Key::Escape) || Input::AnythingWentDown()) << "used up by the list";
}

TEST_F(Writing, ALongDropDownScrollsToItsLastChoice)
{
    auto& menu = Element("Menu", {100, 700, 400, 100}).Add<DropDown>();
    Object& list = Element("List", {0, -450, 400, 400}, &menu.Owner());
    list.Add<Column>()._fit = Fit::Height;
    Element("Item", {0, 0, 400, 100}, &list);
    list.Hide();
    menu._list = &list;
    menu.SetChoices(std::vector<Choice>(30));

    Tap({200, 750});
    for (int stroke = 0; stroke < 2; ++stroke) {
        for (float y = 200; y <= 1300; y += 100)
            y == 200 ? Down({300, y}) : Move({300, y});
        Up();
    }
    ASSERT_TRUE(menu.IsOpen()) << "a drag chooses nothing";
    Frames(120);
    Tap({300, 90});
    EXPECT_EQ(menu.Chosen(), 29);
}

}
