#include "core/audio/audio_manager.h"
#include "engine/draw/graphic.h"
#include "engine/motion/animator.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/scene/world.h"
#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "engine/ui/toggle.h"
#include "shell/effects/character_animation.h"
#include "shell/effects/content_widgets.h"
#include "shell/effects/long_clickable_item.h"
#include "shell/effects/movements.h"
#include <cmath>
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
        Screen::SetPixels(width, 1000); // call this before Pack(): wide screens have their own packed objects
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

TEST(Effects, OrnamentsNeverRest)
{
    Pack("Sky", R"({ "children": [
        { "name": "Ornament", "FloatingObjectShake": {} },
        { "name": "Cloud", "CloudParallaxController": { "initialSpeed": 3000 } },
        { "name": "Pivot" },
        { "name": "Moon", "place": [100, 0], "MouseWiggle": { "pivot": "Pivot", "speed": 10 } } ] })");
    Object& sky = Copy(*Packed("Sky"), nullptr);
    const Object &ornament = *sky.Find("Ornament"), &cloud = *sky.Find("Cloud"), &moon = *sky.Find("Moon");
    float left = 0, right = 0, cloudLeft = 0, cloudRight = 0;
    for (int i = 0; i < 400; ++i) {
        Pass(1 / 60.0f);
        const float angle = ornament.Angles()._z > 180 ? ornament.Angles()._z - 360 : ornament.Angles()._z;
        left = std::min(left, angle), right = std::max(right, angle);
        cloudLeft = std::min(cloudLeft, cloud.Position()._x), cloudRight = std::max(cloudRight, cloud.Position()._x);
    }
    EXPECT_NEAR(left, -45, 1.5f);
    EXPECT_NEAR(right, 45, 1.5f);
    EXPECT_NEAR(cloudRight, Screen::Width() / 2 + 100, 60);
    EXPECT_NEAR(cloudLeft, -cloudRight, 60) << "it comes again from the left";

    Input::InjectDown({100, 100});
    Pass(1 / 60.0f);
    Input::InjectMove({400, 100});
    Pass(1 / 60.0f);
    Input::InjectUp();
    Pass(1 / 60.0f);
    const Point3 place = moon.Position();
    EXPECT_NEAR(std::hypot(place._x, place._z), 100, 0.1f);
    EXPECT_GT(std::abs(place._z), 10);
    sky.Destroy();
}

TEST(Effects, BarsFillSmoothly)
{
    Pack("Bar", R"({ "rect": [200, 20], "ScrollBar": { "handle": "Handle", "way": "ToRight", "length": 0 },
        "FillAnimator": { "fillAmount": 0.8 }, "children": [ { "name": "Handle", "Shape": {} } ] })");
    Object& bar = Copy(*Packed("Bar"), nullptr);
    auto& filler = *bar.Get<FillAnimator>();
    const Object& handle = *bar.Find("Handle");
    const auto shown = [&] { return handle.AnchorMax()._x - handle.AnchorMin()._x; };
    filler.ToggleFiller();
    Pass(0.1f);
    EXPECT_LT(shown(), 0.4f);
    Pass(2);
    EXPECT_NEAR(shown(), 0.8f, 0.01f);
    EXPECT_TRUE(handle.Get<Graphic>()->IsOn());
    filler._fillAmount = 0.05f;
    filler.ToggleFiller();
    EXPECT_FALSE(handle.Get<Graphic>()->IsOn()) << "too little to see";
    bar.Destroy();
}

TEST(Effects, TheMascotSpeaksAndRemembersThatItCame)
{
    Object& sounds = Copy(*Packed("core/audio/AudioManager"), nullptr);
    Pack("Mascot", R"({ "AnimationRestore": {},
        "CharacterAnimationHandler": { "qirelSound": "sounds/correct_yoohoo", "characterAnimator": "." },
        "Animator": { "states": [
            { "name": "Enter", "next": [ { "to": "Rest", "when": ["persist"] },
                                         { "to": "Speak", "when": ["Speak"] } ] },
            { "name": "Speak", "length": 0.1, "calls": [
                { "at": 0.05, "call": "CharacterAnimationHandler.OnSoundAnimationFrame" } ] },
            { "name": "Rest" } ] } })");
    Object& mascot = Copy(*Packed("Mascot"), nullptr);
    Pass(0.1f);
    EXPECT_FALSE(AudioManager::instance()->IsVoPlaying());
    mascot.Get<CharacterAnimationHandler>()->PlayAnimation();
    Pass(0.1f);
    EXPECT_TRUE(AudioManager::instance()->IsVoPlaying());
    mascot.Hide();
    mascot.Show();
    Pass(0.1f);
    EXPECT_EQ(mascot.Get<Animator>()->State().Text(), "Rest");
    mascot.Destroy();
    sounds.Destroy();
    Pass(0.02f);
}

TEST(Effects, SmallPicturesOfContents)
{
    Pack("Thumb", R"({ "Shape": {}, "ContentThumbLoader": { "testOverlay": 0.75 }, "GameplayThumbUI": {},
        "Toggle": { "changed": "testScriptcr.valuesChanged" }, "testScriptcr": {} })");
    Object& thumb = Copy(*Packed("Thumb"), nullptr);
    auto& game = *thumb.Get<GameplayThumbUI>();
    std::string played;
    game.OnClick(); // nobody listens
    game._taskListener = [&](const ContentMetadata& content) { played = content._id; };
    game._gameplayMetadata._id = "MCQ_1";
    game.OnClick();
    EXPECT_EQ(played, "MCQ_1");
    for (const bool on : {true, false}) {
        thumb.Get<Toggle>()->Set(on);
        Pass(0.3f);
        EXPECT_FLOAT_EQ(thumb.Scale()._x, on ? 1 : 0.6f);
    }
    EXPECT_FLOAT_EQ(thumb.Get<Graphic>()->StateTint()._r, 0.25f);
    thumb.Destroy();
}
