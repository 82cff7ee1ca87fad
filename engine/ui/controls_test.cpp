#include "engine/draw/shape.h"
#include "engine/ui/devices/joystick.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "engine/ui/touching.h"

namespace engine {

struct Controls : Touching {};

TEST_F(Controls, AButtonClicksOnlyWhereItMay)
{
    Object& panel = Element("Panel", {0, 0, 1000, 1000});
    auto& group = panel.Add<CanvasGroup>();
    auto& button = Element("Button", {100, 100, 300, 200}, &panel).Add<Button>();
    button.Owner().SetWorldPosition({250, 200, 0});
    int clicks = 0, pressed = 0, released = 0;
    button._click.Add(&button, [&] { ++clicks; });
    button._pressed.Add(&button, [&] { ++pressed; });
    button._released.Add(&button, [&] { ++released; });

    Tap({250, 200});
    EXPECT_EQ(clicks, 1);
    Down({250, 200});
    Move({250, 300});
    Move({900, 900});
    Up();
    EXPECT_EQ(clicks, 1) << "the finger had slid off";
    EXPECT_EQ(pressed, 2);
    EXPECT_EQ(released, 2) << "wherever it is let go";

    const struct {
        const char* _what;
        bool _usable, _groupUsable, _groupTakes, _uiOn;
        int _clicks;
    } rows[] = {{"all on", true, true, true, true, 1},
                {"unusable", false, true, true, true, 0},
                {"unusable group", true, false, true, true, 0},
                {"group lets touches through", true, true, false, true, 0},
                {"the UI is off", true, true, true, false, 0}};
    for (const auto& row : rows) {
        clicks = 0;
        button.SetUsable(row._usable);
        group._usable = row._groupUsable;
        group._takesTouches = row._groupTakes;
        Input::SetUiOn(row._uiOn);
        Frames();
        EXPECT_EQ(button.Get<Image>()->StateTint()._a < 1, !(row._usable && row._groupUsable)) << row._what;
        Tap({250, 200});
        EXPECT_EQ(clicks, row._clicks) << row._what;
    }
    button.Click();
    EXPECT_EQ(clicks, 1) << "from code it always clicks";
}

TEST_F(Controls, AFaceWithAColourForItIsGreyedWhileItCannotBeUsed)
{
    const struct {
        const char* _what;
        std::optional<Colour> _asleep;
        Colour _unusable;
        bool _isGreyed;
    } rows[] = {{"it has one", Colour{}, {1, 1, 1, 0.5f}, true},
                {"it has none", {}, {1, 1, 1, 0.5f}, false},
                {"its control keeps its look", Colour{}, {}, false}};
    for (const auto& row : rows) {
        Object& object = Make("Button", &_canvas);
        auto& face = object.Add<Shape>();
        face._asleep = row._asleep;
        auto& mark = Make("Mark", &object).Add<Shape>();
        auto& button = object.Add<Button>();
        button._unusableLook._tint = row._unusable;
        button.SetUsable(false);
        EXPECT_EQ(face.IsGreyed(), row._isGreyed) << row._what;
        EXPECT_EQ(mark.StateTint()._a < 1, row._isGreyed) << row._what;
        button.SetUsable(true);
        EXPECT_FALSE(face.IsGreyed()) << row._what;
        EXPECT_EQ(mark.StateTint()._a, 1) << row._what;
    }
}

TEST_F(Controls, APressedButtonSinksWithWhatLiesOnIt)
{
    Object& object = Make("Button", &_canvas);
    object.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, {250, 200}, {300, 200}});
    object.Add<Shape>()._lip = 20;
    object.Add<Button>();
    Object& label = Make("Label", &object);
    const float from = label.Position()._y;
    Down({250, 200});
    EXPECT_FLOAT_EQ(label.Position()._y, from - 15);
    Move({250, 900});
    EXPECT_FLOAT_EQ(label.Position()._y, from) << "no longer below the finger";
    Move({250, 200});
    Up();
    EXPECT_FLOAT_EQ(label.Position()._y, from);
}

TEST_F(Controls, ThreeGroupsInEachOther)
{
    Object& outer = Make("Outer", &_canvas);
    Object& middle = Make("Middle", &outer);
    Object& inner = Make("Inner", &middle);
    CanvasGroup* groups[] = {&outer.Add<CanvasGroup>(), &middle.Add<CanvasGroup>(), &inner.Add<CanvasGroup>()};
    for (CanvasGroup* group : groups)
        group->_opacity = 0.5f;
    EXPECT_FLOAT_EQ(CanvasGroup::OpacityOf(inner), 0.125f);
    EXPECT_TRUE(CanvasGroup::IsUsable(inner));
    groups[0]->_usable = groups[1]->_takesTouches = false;
    EXPECT_FALSE(CanvasGroup::IsUsable(inner));
    EXPECT_FALSE(CanvasGroup::TakesTouches(inner));
    EXPECT_TRUE(CanvasGroup::TakesTouches(outer));
    groups[2]->_alone = true;
    EXPECT_TRUE(CanvasGroup::IsUsable(inner) && CanvasGroup::TakesTouches(inner));
    EXPECT_FLOAT_EQ(CanvasGroup::OpacityOf(inner), 0.5f);
}

TEST_F(Controls, OneToggleOfAGroupIsOn)
{
    auto& group = Make("Group", &_canvas).Add<ToggleGroup>();
    Toggle* toggles[3];
    std::string told;
    for (int i = 0; i < 3; ++i) {
        toggles[i] = &Element("Toggle", {float(i) * 300, 0, 200, 200}).Add<Toggle>();
        toggles[i]->SetGroup(&group);
        toggles[i]->_changed.Add(&group, [&told, i](bool on) { told += char('0' + i) + std::string(on ? "+" : "-"); });
    }
    EXPECT_EQ(group.Chosen(), nullptr);
    Tap({100, 100});
    Tap({400, 100});
    EXPECT_EQ(std::exchange(told, ""), "0+0-1+");
    Tap({400, 100});
    EXPECT_EQ(std::exchange(told, ""), "") << "one stays on";
    toggles[2]->SetSilently(true);
    EXPECT_EQ(std::exchange(told, ""), "");
    EXPECT_EQ(group.Chosen(), toggles[2]);
    group._mayBeOff = true;
    Tap({700, 100});
    EXPECT_EQ(told, "2-");
}

TEST_F(Controls, ASliderTellsOnlyWhatIsNew)
{
    auto& slider = Element("Slider", {100, 100, 1000, 100}).Add<Slider>();
    std::vector<float> told, letGo;
    slider._changed.Add(&slider, [&](float value) { told.push_back(value); });
    slider._letGo.Add(&slider, [&](float value) { letGo.push_back(value); });
    slider.Set(0);
    slider.SetSilently(0.5f);
    slider.Set(0.5f);
    EXPECT_TRUE(told.empty());
    slider.Set(0.25f);
    slider.SetLimits(0, 0.1f);
    EXPECT_EQ(told, (std::vector<float>{0.25f, 0.1f}));

    slider.SetLimits(0, 10);
    told.clear();
    Down({300, 150});
    Move({600, 900});
    Move({5000, 150});
    EXPECT_TRUE(letGo.empty());
    Up();
    ASSERT_EQ(told.size(), 3u);
    EXPECT_NEAR(told[0], 2, 1e-3);
    EXPECT_NEAR(told[1], 5, 1e-3);
    EXPECT_EQ(told[2], 10);
    EXPECT_EQ(letGo, std::vector<float>{10});
}

TEST_F(Controls, ACopyOfAPressedButtonIsNotPressed)
{
    Object& object = Element("Button", {100, 100, 300, 200});
    object.Add<Button>();
    Down({200, 200});
    Object& copy = Copy(object, &_canvas);
    EXPECT_EQ(copy.Get<Image>()->StateTint()._r, 1);
    EXPECT_FALSE(copy.Get<Button>()->IsPressed());
}

TEST_F(Controls, AStickFollowsTheFinger)
{
    auto& stick = Element("Stick", {100, 100, 400, 400}).Add<Joystick>();
    stick._handle = &Element("Handle", {0, 0, 100, 100}, &stick.Owner());
    const struct {
        Point _finger, _direction, _handle;
    } rows[] = {
        {{300, 300}, {0, 0}, {300, 300}}, {{400, 300}, {0.5f, 0}, {400, 300}}, {{300, 1300}, {0, 1}, {300, 500}}};
    Down({310, 300});
    for (const auto& row : rows) {
        Move(row._finger);
        EXPECT_LT(Distance(stick.Direction(), row._direction), 1e-3f);
        EXPECT_LT(Distance(stick._handle->WorldPosition().Flat(), row._handle), 0.1f);
    }
    Up();
    EXPECT_EQ(stick.Upright(), 0);
}

}
