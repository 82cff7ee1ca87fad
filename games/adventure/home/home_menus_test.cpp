#include "engine/device/device.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "engine/ui/button.h"
#include "games/adventure/base/global_value.h"
#include <gtest/gtest.h>

namespace adventure {

TEST(AdventureHome, TheShopTakesThePriceAndGivesTheItemAndTheMapKnowsTheLevels)
{
    SetDataFolder(testing::TempDir() + "adventure_home");
    ReopenSettings();
    DeleteAllSettings();
    GameStore::Open(1, "Home");
    GlobalValue::LevelHighest.Set(12);
    *AdventureConstant::coins = 25;
    Object& home = Copy(*Packed("Games/adventure/made/Home"), nullptr);
    const auto press = [&](std::string_view button) {
        World::Frame(0.1);
        home.Find<Button>(button)->Click();
        for (int frame = 0; frame < 4; ++frame)
            World::Frame(0.1);
    };
    for (const char* button : {"StartMenu/ToShop", "Shop/Life/Buy", "Shop/Dart/Buy", "Shop/Life/Buy"})
        press(button);
    EXPECT_EQ(*AdventureConstant::coins, 5);
    EXPECT_EQ(GlobalValue::SaveLives(), 4);
    EXPECT_EQ(GlobalValue::Bullets(), 4);
    EXPECT_TRUE(home.Find("Shop/TooFew")->IsShown());

    for (const char* button : {"Shop/Back", "StartMenu/ToMap", "Map/Next"})
        press(button);
    EXPECT_EQ(home.Find("Map/Levels")->Anchored()._x, -8000);
    EXPECT_FALSE(home.Find<Button>("Map/Levels/Level13")->IsUsable());
    press("Map/Levels/Level12");
    EXPECT_EQ(GlobalValue::Run->levelPlaying, 12);

    home.Send("OpenStartMenu");
    for (const char* button : {"StartMenu/ToHelp", "Help/Next", "Help/Next"})
        press(button);
    EXPECT_EQ(home.Find("Help/Pages")->Anchored()._x, -8000);
    EXPECT_FALSE(home.Find<Button>("Help/Next")->IsUsable());
    for (const char* button : {"Help/Back", "StartMenu/ToStory"})
        press(button);
    EXPECT_TRUE(GlobalValue::Run->levelPlaying == -1 && home.Find("Loading")->IsShown());

    home.Send("OpenStartMenu");
    *AdventureConstant::coins = 100;
    GlobalValue::ChosenCharacterID.Set(5);
    for (const char* button : {"StartMenu/ToShop", "Shop/Lives/Buy", "Shop/Hero/Choose"})
        press(button);
    EXPECT_TRUE(*AdventureConstant::coins == 0 && GlobalValue::SaveLives() == 16);
    EXPECT_EQ(GlobalValue::ChosenCharacterID.Get(), 1);
    std::string opened;
    Device::Gate = [](Action leave) { leave(); }; // as if a grown-up had opened the gate
    Device::Did.Add(home.Find<Button>("Shop/Back"), [&](std::string_view what) { opened = what; });
    for (const char* button : {"Shop/Back", "StartMenu/ToSettings", "Settings/Rate"})
        press(button);
    EXPECT_TRUE(opened.starts_with("opens http") && GlobalValue::isOpenRateButton.Get() == 1);
    home.DestroyNow();
}

}
