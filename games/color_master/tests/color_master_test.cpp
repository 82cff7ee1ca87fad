#include "engine/draw/solid.h"
#include "engine/scene/data.h"
#include "games/color_master/character_controller.h"
#include "games/color_master/game_behaviour.h"
#include "games/color_master/track_manager.h"
#include "games/host/testing/hosted.h"

using namespace color_master;

class ColorMaster : public Hosted {
protected:
    ColorMaster() : Hosted("Games/color_master/ColorMaster")
    {
        OpenPath();
        StartGame();
        Run(0.9f);
        Look("splash");
    }
    static ColorMasterGameBehaviour& Race() { return ColorMasterGameBehaviour::instance(); }
    static CharacterController& Runner() { return *Race()._character; }
    static Point3 Place() { return Runner().Owner().Position(); }

    /// Returns the x to steer to: that of the wall with the runner's colour. If a barrel in the middle has to be passed
    /// first, returns an x beside the barrel.
    static float WantedX()
    {
        const TrackManager& piece = *Runner()._activeTrackManager;
        std::vector<float> alike;
        for (const Solid* wall : piece._wallHolder->GetAllBelow<Solid>(Hidden::Too))
            if (const Colour a = wall->GetColour(), b = Runner().GetColour(); a._r == b._r && a._g == b._g)
                alike.push_back(wall->Owner().Position()._x);
        EXPECT_EQ(alike.size(), 1u);
        const Object* barrel = piece.Find("Barrel");
        if (barrel && barrel->Position()._x == 0 && barrel->WorldPosition()._z > Place()._z - 1)
            return Place()._x < 0 ? -1.6f : 1.6f;
        return alike.at(0);
    }
    static void RunWithCare(float until)
    {
        while (Runner().IsRunning() && Place()._z < until) {
            const float way = WantedX() - Place()._x;
            if (std::abs(way) > 0.4f)
                Hand::Hold(Hand::Middle(*FindObject(way < 0 ? "Arrows/Left" : "Arrows/Right")), std::abs(way) / 6.5f);
            Run(0.03f);
        }
    }
};

TEST_F(ColorMaster, TheSecondThumbSteersWhileTheFirstIsStillDown)
{
    Touch("Start");
    Run(1);
    Hand::Press(Hand::Middle(*FindObject("Arrows/Left")));
    Run(0.2f);
    Hand::Press(Hand::Middle(*FindObject("Arrows/Right")), 1);
    Run(0.03f);
    Hand::Release();
    const float before = Place()._x;
    Run(0.1f);
    EXPECT_GT(Place()._x, before);
    Hand::Release(1);
}

TEST_F(ColorMaster, CareRunsBeyondTheLastPieceAndTheSchoolHearsCashAndScore)
{
    Touch("Start");
    RunWithCare(188);
    Look("play");
    RunWithCare(451);
    ASSERT_TRUE(Runner().IsRunning()) << Place()._z;
    Run(15);
    ASSERT_FALSE(Runner().IsRunning());
    const int cash = GameStore::GetInt("SCORE"), score = Race().Score();
    EXPECT_GE(cash, 15 * 5);
    EXPECT_EQ(GameStore::GetInt("HighScore"), score);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, cash + score);
}

TEST_F(ColorMaster, DoingNothingPassesFourGatesAndNoMore)
{
    Touch("Start");
    Run(23);
    EXPECT_FALSE(Runner().IsRunning());
    EXPECT_EQ(Race().Score(), 4 * 10 + 7 * 3);
    EXPECT_EQ(GameStore::GetInt("SCORE"), 20);
}

TEST_F(ColorMaster, TheChosenFigureRunsAndHoldingOneButtonLoses)
{
    Touch("Wardrobe");
    Run(0.3f);
    Touch("Previous");
    Run(0.5f);
    Look("shop");
    Touch("Buttons/Go");
    EXPECT_TRUE(Runner().Find("Pose/Figures/Dragon")->IsShown());
    Hand::Hold(Hand::Middle(*FindObject("Arrows/Left")), 3.4f);
    EXPECT_FLOAT_EQ(Place()._x, -4.8f);
    EXPECT_FALSE(Runner().IsRunning());
}

TEST_F(ColorMaster, AShopWithClosedFiguresSellsThemForLessThanTheCash)
{
    Object& shop = Copy(*Pack("DearShop", R"({ "color_master.ShopManager": { "allAreOpen": false, "buyButton": "Buy",
            "playersModules": "Figures/*", "players": [{ "name": "Free" }, { "name": "Dear", "price": 40 }] },
        "children": [{ "name": "Figures", "children": [{ "name": "Free" }, { "name": "Dear" }] },
            { "use": "Games/color_master/Cash", "name": "Buy", "Button": {} }] })"),
                        &Race().Owner());
    shop.Send("Next");
    for (const auto& [cash, chosen] : {std::pair{40, 0}, {41, 1}}) {
        GameStore::Set("SCORE", cash);
        shop.Send("UnlockPlayer");
        EXPECT_EQ(GameStore::GetInt("SelectedChar"), chosen);
    }
    EXPECT_EQ(GameStore::GetInt("SCORE"), 1);
}
