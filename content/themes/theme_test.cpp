#include "content/themes/html_colour.h"
#include "content/themes/theme_behavior.h"
#include "content/themes/theme_color_target.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/storage/json.h"
#include <gtest/gtest.h>

namespace {

class ThemeTest : public testing::Test {
protected:
    ThemeTest()
    {
        Pack("Part", R"({ "Shape": { "tint": "#808080" },
            "ThemeColorTarget": { "objectId": "Card", "colorGraphics": ["."] } })");
        Pack("Figure", R"({ "place": [1, 2], "rotation": 45,
            "ThemeTransformTarget": { "objectId": "Owl", "target": "." } })");
        _activity = &Make("Activity", nullptr);
        _activity->Add<ThemeBehavior>();
    }
    ~ThemeTest() override { _activity->DestroyNow(); }

    Object& Add(const char* packed) { return Copy(*Packed(packed), _activity); }
    static void Apply(const char* json)
    {
        ThemeData theme;
        ASSERT_TRUE(FromJson(json, theme));
        ThemeBehavior::Apply(theme);
        World::Frame(1 / 60.0);
    }
    static std::string ColourOf(const Object& part) { return part.Get<Graphic>()->Tint().ToText(); }

    Object* _activity;
};

}

TEST_F(ThemeTest, AThemeColoursOnlyPartsThatNoOtherThemeHasColoured)
{
    Object& first = Add("Part");
    int applied = 0;
    ThemeBehavior::Instance->OnThemeApplied.Add(nullptr, [&] { ++applied; });
    Apply(R"({"_colorsMapping": {"Card": "#FFCC3380", "Elsewhere": "no colour"}})");
    EXPECT_EQ(ColourOf(first), "#FFCC3380");

    Object& second = Add("Part");
    Apply(R"({"_colorsMapping": {"Card": "red"}})");
    EXPECT_EQ(ColourOf(first), "#FFCC3380");
    EXPECT_EQ(ColourOf(second), "#FF0000FF");
    EXPECT_EQ(applied, 2);

    Object& third = Add("Part");
    Apply(R"({"_colorsMapping": {"Card": "#12345G"}})");
    EXPECT_EQ(ColourOf(third), "#808080FF");
}

TEST_F(ThemeTest, RepeatedPartsHaveNumbers)
{
    Object &one = Add("Part"), &two = Add("Part");
    one.Get<ThemeColorTarget>()->AddIndexToObjectId(1);
    two.Get<ThemeColorTarget>()->AddIndexToObjectId(2);
    Apply(R"({"_colorsMapping": {"Card2": "blue", "Card": "lime"}})");
    EXPECT_EQ(ColourOf(one), "#00FF00FF");
    EXPECT_EQ(ColourOf(two), "#0000FFFF");

    // Right and wrong answers are shown for a moment; the colour to go back to is the theme's.
    auto& target = *one.Get<ThemeColorTarget>();
    target.ApplyTempStateColor({1, 0, 0, 1});
    EXPECT_EQ(ColourOf(one), "#FF0000FF");
    EXPECT_EQ(target.ThemeColor().ToText(), "#00FF00FF");
}

TEST_F(ThemeTest, AnEmbeddedActivityHasAThemeOfItsOwn)
{
    Object &host = Add("Part"), &figure = Add("Figure");
    World::Frame(1 / 60.0);
    ThemeBehavior::Instance->ClearThemeTargetsForEmbeddedTemplate();
    Object &embedded = Add("Part"), &another = Add("Figure");
    embedded.Add<ThemeBehavior>(); // the first one stays in charge
    Apply(R"({"_colorsMapping": {"Card": "#0F0"}, "_transformsMapping": {"Owl": {"_position": {"x": 5, "y": 6}}}})");
    EXPECT_EQ(ColourOf(host), "#808080FF");
    EXPECT_EQ(ColourOf(embedded), "#00FF00FF");
    EXPECT_EQ(figure.Position()._x, 1);
    EXPECT_EQ(another.Position()._x, 5);
    EXPECT_EQ(another.Angles()._z, 0);
}
