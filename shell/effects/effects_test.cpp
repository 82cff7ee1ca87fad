#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/scene/world.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "shell/effects/content_widgets.h"
#include "shell/effects/long_clickable_item.h"
#include "shell/effects/movements.h"
#include <gtest/gtest.h>

namespace {

struct List final : Component, LongClickableItem::IItemLongClickListener {
    void OnItemLongClicked(LongClickableItem&) override { ++_taps; }
    int _taps = 0;
    DESCRIBE(List, Component)
};
COMPONENT(List);

void Pass(float seconds)
{
    for (; seconds > 0.001f; seconds -= 1 / 60.0f)
        World::Frame(1 / 60.0);
}

}

TEST(Effects, AListHearsOneTapASecond)
{
    Object& object = Make("Card", nullptr);
    auto& list = object.Add<List>();
    auto& card = object.Add<LongClickableItem>();
    card.longClickListener = &list;
    Pass(1.1f);
    for (const auto& [wait, taps] : {std::pair{0.0f, 1}, {0.5f, 1}, {0.7f, 2}, {1.2f, 3}}) {
        Pass(wait);
        card.OnClick();
        EXPECT_EQ(list._taps, taps);
    }
    object.Destroy();
}

TEST(Effects, WheelsOfDigitsCarryOver)
{
    Pack("Wheels", R"({ "children": [
        { "name": "Ones", "ToggleGroup": {}, "ButtonControl": { "nextDigit": "Tens", "first": "0", "last": "2" }, "children": [
            { "name": "0", "Toggle": { "group": "Ones" } }, { "name": "1", "Toggle": { "group": "Ones" } },
            { "name": "2", "Toggle": { "group": "Ones", "value": true } } ] },
        { "name": "Tens", "ToggleGroup": {}, "ButtonControl": { "first": "0", "last": "1" }, "children": [
            { "name": "0", "Toggle": { "group": "Tens", "value": true } }, { "name": "1", "Toggle": { "group": "Tens" } } ] } ] })");
    Object& wheels = Copy(*Packed("Wheels"), nullptr);
    const auto shown = [&] {
        return std::string(wheels.Find<ToggleGroup>("Tens")->Chosen()->Owner().NameText()) +
               std::string(wheels.Find<ToggleGroup>("Ones")->Chosen()->Owner().NameText());
    };
    EXPECT_EQ(shown(), "02");
    for (const auto& [forward, expected] : {std::pair{true, "10"}, {true, "11"}, {false, "10"}, {false, "02"}}) {
        wheels.Find<ButtonControl>("Ones")->Move(forward);
        EXPECT_EQ(shown(), expected);
    }
    wheels.Destroy();
}

TEST(Effects, VeryWideScreensHaveTheirOwnPlaces)
{
    const std::tuple<int, float, float> cases[] = {
        {1333, 1, 10}, {1778, 1, 0}, {2000, 1.58f, 58}, {2160, 2, 100}, {2400, 2, 100}};
    for (const auto& [width, scale, x] : cases) {
        Screen::SetPixels(width, 1000); // packed objects are read anew when the shape changes
        Pack("Wide", R"({ "rect": [0, 0, 100, 100], "AspectPositionHandler": {
            "refPosition": [10, 20], "maxAspectPosition": [100, 200], "refScale": 1, "maxAspectScale": 2 } })");
        Object& object = Copy(*Packed("Wide"), &Make("Parent", nullptr));
        EXPECT_NEAR(object.Scale()._x, scale, 0.01f) << width;
        EXPECT_NEAR(object.Anchored()._x, x, 1) << width;
        object.Parent()->Destroy();
    }
    Screen::SetPixels(1024, 768);
}

TEST(Effects, APressedButtonBreathes)
{
    Object& object = Make("Button", nullptr);
    object.SetScale(0.5f);
    auto& button = object.Add<Button>();
    auto& effect = object.Add<ButtonScalerEffect>();
    for (const bool isUsable : {false, true}) {
        button.SetUsable(isUsable);
        effect.HearDown({});
        Pass(0.38f);
        EXPECT_EQ(object.Scale()._x > 0.6f, isUsable);
        effect.HearUp({});
        Pass(0.2f);
        EXPECT_EQ(object.Scale()._x, 0.5f);
    }
    object.Destroy();
}
