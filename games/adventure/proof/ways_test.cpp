#include "engine/physics/body.h"
#include "games/adventure/proof/in_layout.h"
#include <cmath>
#include <fmt/format.h>

namespace adventure {

class Adventure : public InLayout {
protected:
    static void PutHeroOn(std::string_view thing, Point offset = {})
    {
        PutHero(Thing(thing).WorldPosition().Flat() + offset);
    }
    static float Height() { return PlaceOf(Hero())._y; }
};

TEST_F(Adventure, TheKeptWayWinsEveryLayout)
{
    for (int layout = 1; layout <= LayoutCount; ++layout) {
        const Trial trial(layout);
        Thumbs thumbs;
        thumbs.Play(KeptWay(layout));
        EXPECT_TRUE(thumbs.HasWon() && !thumbs.HasFailed()) << "run build/find_adventure_ways " << layout;
    }
}

TEST_F(Adventure, RunningAndJumpingBlindlyFailsFromTheThirdLayoutOn)
{
    for (int layout = 3; layout <= LayoutCount; ++layout)
        for (const std::string_view rhythm : {"RRRRrrrrrr", "RRRRRRRr", "RRRr"}) {
            const Trial trial(layout);
            Thumbs thumbs;
            for (size_t moves = 0; moves < 480 && !thumbs.HasFailed(); moves += rhythm.size())
                thumbs.Play(rhythm);
            EXPECT_TRUE(thumbs.HasFailed() || !thumbs.HasWon()) << layout << " " << rhythm;
        }
}

TEST_F(Adventure, AHeldJumpRisesFourUnitsAndATapOne)
{
    const Trial trial(2);
    for (const auto& [isHeld, height] : {std::pair{true, 4.0f}, {false, 1.0f}}) {
        float highest = 0;
        Hero().Jump();
        if (!isHeld)
            Hero().JumpOff();
        for (int frame = 0; frame < 80; ++frame, World::Frame(Thumbs::FrameTime))
            highest = std::max(highest, Height() - 1);
        EXPECT_NEAR(highest, height, 0.16f);
    }
}

TEST_F(Adventure, TheControllerOnSmallTerrains)
{
    const auto slope = [](float degrees) {
        return fmt::format(R"("PolygonCollider": {{ "points": [[1, 0], [2, 0], [2, {}]] }})",
                           std::tan(degrees * 3.14159265f / 180));
    };
    const std::string box = R"("BoxCollider": { "size": [1, 1], "at": )", ledge = R"("tag": "Through", )" + box;
    const std::string hidden =
        R"("tag": "HiddenBox", "adventure.Block": { "look": ".", "blockTyle": "Hidden" }, "Sprite": {}, )" + box;
    const struct {
        std::string _terrain;
        Point _step, _input, _end; // a box of one unit starts at (0, 0) and makes forty steps
    } cases[] = {
        {box + "[2, 0.5] }", {0.1f, 0}, {}, {1, 0}},
        {box + "[0, 3] }", {0, 0.1f}, {}, {0, 1.5f}},
        {box + "[0, -2] }", {0, -0.1f}, {}, {0, -1.5f}},
        {box + "[0, 0.5] }", {0.1f, 0}, {}, {4, 0}}, // it begins inside
        {ledge + "[0, -2] }", {0, -0.1f}, {}, {0, -1.5f}},
        {ledge + "[0, -2] }", {0, -0.1f}, {0, -1}, {0, -4}},
        {ledge + "[0, 2] }", {0, 0.1f}, {}, {0, 4}},
        {ledge + "[2, 0.5] }", {0.1f, 0}, {}, {4, 0}},
        {hidden + "[0, 3] }", {0, 0.1f}, {}, {0, 1.5f}},
        {hidden + "[0, -2] }", {0, -0.1f}, {}, {0, -4}},
        {hidden + "[2, 0.5] }", {0.1f, 0}, {}, {4, 0}},
        {slope(80), {0.1f, 0}, {}, {1.1f, 3.4f}},
        {slope(81), {0.1f, 0}, {}, {0.5f, 0}},
    };
    for (int number = 0; const auto& row : cases) {
        const std::string text =
            fmt::format(R"({{ "children": [ {{ "name": "Terrain", "layer": "Ground", {} }}, {{ "name": "Box",
            "BoxCollider": {{ "size": [1, 1], "at": [0, 0.5] }}, "adventure.Controller2D": {{ "collisionMask": "Ground" }} }} ] }})",
                        row._terrain);
        Object& scene = Copy(*Pack(fmt::format("Terrain{}", number++), text), nullptr);
        Controller2D& controller = *scene.Find<Controller2D>("Box");
        for (int step = 0; step < 40; ++step)
            controller.Move(row._step, row._input);
        EXPECT_LT(Distance(PlaceOf(controller), row._end), 0.15f)
            << row._terrain << " ends at " << PlaceOf(controller)._x << ", " << PlaceOf(controller)._y;
        scene.DestroyNow();
    }
}

TEST_F(Adventure, PlatformsCarryTheHeroAtAnyFrameRate)
{
    for (const double frame : {1 / 30.0, 1 / 60.0})
        for (const int layout : {6, 27}) { // in 6, the platform goes sideways; in 27, also up and down
            const Trial trial(layout);
            PutHeroOn("Mover", {0, 0.1f});
            for (int look = 0; look < 30; ++look) {
                Run(0.5f, frame);
                EXPECT_LT(Distance(PlaceOf(Hero()), Thing("Mover").WorldPosition().Flat()), 0.3f)
                    << layout << " " << look;
            }
        }
}

TEST_F(Adventure, AFallCostsALifeRestoresTheBridgeAndWithoutOneEndsTheGame)
{
    const Trial trial(8);
    GlobalValue::SetSaveLives(1);
    const Point3 whole = Thing("Bridge").Position();
    PutHeroOn("Bridge", {0.15f, 0.3f});
    Run(2.5f);
    EXPECT_EQ(GlobalValue::SaveLives(), 0);
    EXPECT_TRUE(GameManager::IsPlaying());
    EXPECT_EQ(PlaceOf(Hero())._x, 3.5f);
    EXPECT_TRUE(Thing("Bridge").Position() == whole);

    PutHero({8.5f, -1});
    Run(1);
    EXPECT_EQ(GameManager::Instance->State, GameManager::GameState::Dead);
}

TEST_F(Adventure, AKeyOpensItsGateOnce)
{
    const Trial trial(7);
    PutHeroOn("Gate", {-1, 0});
    Run(3);
    EXPECT_EQ(Thumbs::Progress(), 0);
    PutHeroOn("Key", {0, -0.5f});
    Run(0.5f);
    EXPECT_TRUE(GameManager::Instance->isHasKey());
    PutHeroOn("Gate", {-1, 0});
    Run(3);
    EXPECT_FALSE(GameManager::Instance->isHasKey());
    EXPECT_GT(Thing("Gate/Bars").Position()._y, 5);
}

TEST_F(Adventure, ABoxGivesACoinForEachOfItsThreeHitsAndThornsTakeOneHeart)
{
    const Trial trial(4);
    Thumbs thumbs;
    PutHeroOn("GiftBox", {0, -3.5f});
    int mostDropped = 0;
    for (int jumps = 0; jumps < 5; ++jumps) {
        thumbs.Play("jjj...");
        mostDropped = std::max(mostDropped, *AdventureConstant::coins +
                                                int(LevelMapType::Instance->Owner().GetAllBelow<Body>().size()) - 1);
    }
    EXPECT_EQ(mostDropped, 3);
    PutHeroOn("Thorns");
    Run(0.5f);
    EXPECT_EQ(Hero().Health, 4);
}

TEST_F(Adventure, TheFirstStepsEndInTheWellWhichLetsTheHeroOut)
{
    const Trial trial(1);
    Thumbs thumbs;
    thumbs.Play("r.l.j.....");
    PutHeroOn("Well", {0.5f, 0.1f});
    thumbs.Play("...d" + std::string(50, '.'));
    EXPECT_EQ(PlaceOf(Hero())._x, Thing("Well/Exit").WorldPosition()._x);
    thumbs.Play("rrr");
    EXPECT_GT(PlaceOf(Hero())._x, Thing("Well/Exit").WorldPosition()._x + 1);
}

TEST_F(Adventure, WhereverTheLessonShowsDownTheWellTakesTheHero)
{
    int shown = 0;
    for (float aside = -3; aside < 2.5f; aside += 0.2f) { // no further: a pillar stands to the right of the well
        const Trial trial(1);
        Thumbs thumbs;
        PutHeroOn("Well", {aside, std::abs(aside) < 1.2f ? 0.1f : -0.9f});
        thumbs.Play(std::string(20, '.'));
        if (!FindObject("FirstSteps/Inside"))
            continue;
        ++shown;
        thumbs.Play("d" + std::string(20, '.'));
        EXPECT_EQ(PlaceOf(Hero())._x, Thing("Well/Exit").WorldPosition()._x) << aside;
    }
    EXPECT_GT(shown, 20);
}

TEST_F(Adventure, TheCameraLooksAheadAndAFallEndsAtTheCheckpoint)
{
    const Trial trial(2);
    Thumbs().Play(std::string(32, 'r'));
    EXPECT_GT(PlaceOf(*CameraFollow::Instance)._x, PlaceOf(Hero())._x + 1);
    PutHeroOn("Checkpoint");
    Run(0.5f);
    PutHeroOn("Checkpoint", {3.5f, -3});
    Run(1);
    EXPECT_EQ(GameManager::Instance->Respawns(), 1);
    EXPECT_EQ(PlaceOf(Hero())._x, Thing("Checkpoint").WorldPosition()._x);
}

TEST_F(Adventure, APlateLiftsItsPlanksAndASwitchStartsItsLift)
{
    {
        const Trial trial(16);
        const float low = Thing("Plate/Planks").Position()._y;
        PutHeroOn("Plate", {0, 0.4f});
        Run(1.5f);
        EXPECT_NEAR(Thing("Plate/Planks").Position()._y, low + 3, 0.01f);
    }
    const Trial trial(25);
    const Point3 waiting = Thing("SwitchedMover/Platform").Position();
    PutHeroOn("SwitchedMover/Switch", {0, -3.5f});
    Run(2);
    EXPECT_TRUE(Thing("SwitchedMover/Platform").Position() == waiting);
    Thumbs().Play("jjj............");
    EXPECT_GT(Thing("SwitchedMover/Platform").Position()._x, waiting._x + 1);
}

TEST_F(Adventure, TheSaveMeOfferGoesOnForCoinsOrEndsTheGame)
{
    const Trial trial(3);
    Object& offer = *MenuManager::Instance->Find("SaveMe");
    GlobalValue::SetSaveLives(0);
    *AdventureConstant::coins = 199;
    offer.Show();
    EXPECT_EQ(Time::Scale, 0);
    offer.Send("SaveByCoin");
    EXPECT_TRUE(GameManager::IsPlaying() && !offer.IsShown() && Time::Scale == 1);
    offer.Show(); // 99 coins are too few
    Run(0.1f);
    EXPECT_EQ(GameManager::Instance->State, GameManager::GameState::Dead);
}

}
