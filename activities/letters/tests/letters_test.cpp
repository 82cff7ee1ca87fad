#include "activities/letters/balloons.h"
#include "activities/letters/cubes_manager.h"
#include "activities/letters/letter_books.h"
#include "activities/page/common/shell/page_stars.h"
#include "activities/page/common/tests/playing_pages.h"
#include "core/audio/audio_manager.h"
#include "engine/draw/camera.h"
#include "engine/draw/effects/particles.h"
#include "engine/scene/data.h"
#include "engine/scene/scenes.h"
#include "engine/text/text.h"
#include "engine/ui/canvas.h"

using namespace letters;

namespace {

class Letters : public PlayingPages {
protected:
    static void OpenBook()
    {
        WaitUntil([] { return Hand::CanReach(Seen("Cover")); });
        Look("cover");
        Tap("Cover");
        Wait(0.5);
    }
    static std::string LetterOn(std::string_view thing) { return std::string(Seen(thing).GetBelow<Text>()->Written()); }
    static void TapAll()
    {
        for (const OnPressCharacters* item : Seen("Leaf").GetAllBelow<OnPressCharacters>())
            Hand::Tap(Hand::Middle(item->Owner()));
    }
    static float X(std::string_view thing) { return Hand::Middle(Seen(thing))._x; }
};

}

TEST_F(Letters, EveryPageOfTheBookTurnsWhenAllOfItWasTapped)
{
    OpenAsHomework("LetterBook_1");
    OpenBook();
    for (const char* item : {"Item1", "Item1", "Item2", "Alphabet"}) {
        Tap(item);
        Wait(0.7);
    }
    Wait(2);
    EXPECT_EQ(LetterOn("Alphabet"), "ا");
    Tap("Next");
    for (int page = 2; page <= 28; ++page) {
        Wait(1.6);
        const std::string cube = "Cube" + std::to_string(page);
        ASSERT_EQ(LetterOn("Alphabet"), LetterOn(cube));
        EXPECT_TRUE(Seen(cube).Scale()._x > 1 && Hand::CanReach(Seen(cube))) << page;
        if (page % 13 == 2)
            Look("book" + std::to_string(page));
        TapAll();
    }
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("LetterBook_1"));
}

TEST_F(Letters, CubesThatPassEachOtherChangeTheirLetters)
{
    OpenAsHomework("LetterBook_sin");
    OpenBook();
    Wait(5); // until the task has been said, a tapped cube stays silent
    Tap("Cube13");
    EXPECT_FALSE(AudioManager::instance()->IsSecondarySFXSoundPlaying());
    Tap("Cube12");
    EXPECT_TRUE(AudioManager::instance()->IsSecondarySFXSoundPlaying());

    const Object& carried = Seen("Cube13");
    const Point from = Hand::Middle(carried), to{(X("Cube12") + X("Cube11")) / 2 + 20, from._y + 300};
    Hand::Stroke({from, {from._x, to._y}, to}, 600);
    Wait(4);
    EXPECT_EQ(&Seen("Cube12"), &carried);
    EXPECT_EQ(LetterOn("Cube12"), "س");
    EXPECT_NEAR(Hand::Middle(carried)._y, from._y, 10);

    const float apart = X("Cube14") - X("Cube15");
    Hand::Pinch({X("Cube15") + apart / 2, 700}, 100, 600);
    EXPECT_GT(X("Cube14") - X("Cube15"), apart + 40);
    TapAll();
    ExpectEnding();
}

TEST_F(Letters, AHandThatLiesOnTheBookIsNoPinch)
{
    OpenAsHomework("LetterBook_sin");
    OpenBook();
    Wait(2);
    const float before = X("Cube13");
    Input::InjectDown({1500, 400}, 2);
    Wait(1);
    Hand::Drag({700, 30}, {1500, 30});
    EXPECT_GT(X("Cube13"), before + 400);
    Input::InjectUp(2);
}

TEST_F(Letters, ACubeLetGoBelowTheShelfFallsOntoItAgain)
{
    Open("CubeBoard_1");
    Wait(6);
    Look("cubes");
    LetterCube& cube = *Seen("Cube1").Get<LetterCube>(); // the first to fall lies on the shelf
    Hand::Press(Hand::Middle(cube.Owner()));
    Hand::MoveTo({Hand::Middle(cube.Owner())._x, 200}, 1);
    Wait(2);
    EXPECT_LT(cube.Place()._y, 0);
    Hand::Release();
    Wait(4);
    for (const LetterCube* each : Seen("Board").GetAllBelow<LetterCube>())
        EXPECT_GT(each->Place()._y, 100) << each->Owner().NameText();

    cube.GetBody().Owner().SetPosition({1600, 3200, 0}); // flung onto the wall
    Wait(6);
    EXPECT_LT(std::abs(cube.Place()._x), 900);
    EXPECT_LT(cube.Place()._y, 1400);
}

TEST_F(Letters, ATileStaysOnlyInItsOwnSlot)
{
    Open("TileBoard_1");
    const Point home = Seen("Tile1").Anchored();
    Drag(Seen("Tile0"), Seen("Slot0"));
    Drag(Seen("Tile1"), Seen("Slot2"));
    Wait(0.6);
    Look("tiles");
    EXPECT_EQ(Seen("Tile0").Anchored(), Seen("Slot0").Anchored());
    EXPECT_EQ(Seen("Tile1").Anchored(), home);
    for (const std::string tile : {"1", "2", "3", "4"}) {
        EXPECT_FALSE(Shows("Feast"));
        Drag(Seen("Tile" + tile), Seen("Slot" + tile));
    }
    EXPECT_TRUE(Shows("Feast"));
    Wait(60);
    EXPECT_FALSE(Shows("OneButtonPopup")) << "a child who looks at the whole board needs no help";
}

TEST_F(Letters, BothCardGamesGiveTheirStars)
{
    const std::pair<std::string, std::vector<int>> games[] = {{"MatchingAlphabet_1", {0, 1, 1, 2, 3}},
                                                              {"MidLetter_1", {1, 1, 2, 2, 3}}};
    for (const auto& [game, stars] : games) {
        OpenAsHomework(game);
        Tap("Correct");
        Tap("Again");
        for (const int lit : stars) {
            Wait(0.7);
            if (lit == 2)
                Look(game);
            for (const char* card : {"Character", "Wrong", "Correct", "Correct"})
                Tap(card);
            Wait(4.1);
            EXPECT_EQ(The<PageStars>().LitCount(), lit) << game;
        }
        ExpectEnding();
        EXPECT_TRUE(IsDoneAtSchool(game));
    }
}

TEST_F(Letters, BalloonsComeUntilTheTimeIsUp)
{
    OpenAsHomework("LetterBalloons_1");
    EXPECT_TRUE(Hand::CanReach(Seen("Balloon"))) << "an empty sky while the guide speaks";
    Wait(70); // all are missed
    EXPECT_FALSE(PageActivity::Instance->HasWon()) << "nothing was done";
    for (int popped = 0; popped < 3; ++popped) {
        WaitUntil([] { return std::abs(Seen("Balloon").Anchored()._y) < 200; });
        Tap("Balloon");
        EXPECT_TRUE(Shows("Great"));
    }
    Wait(1.8);
    Look("balloons");
    EXPECT_EQ(LetterOn("Letters"), "3");
    Wait(1.3);
    EXPECT_FALSE(Shows("Great"));
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("LetterBalloons_1"));
}

TEST_F(Letters, TheBalloonsCanBeginTheAppAnew)
{
    OpenAsHomework("LetterBalloons_1");
    std::vector<std::string> scenes;
    const auto listening = Scenes::Loaded.Add(nullptr, [&](std::string_view scene) { scenes.emplace_back(scene); });
    PageActivity::Running<BaloonGameFramework>()->Restart();
    Wait(0.1);
    Scenes::Loaded.Remove(listening);
    ASSERT_FALSE(scenes.empty());
    EXPECT_EQ(scenes.front(), Scenes::All().front());
    EXPECT_FALSE(PageActivity::Instance);
}

TEST_F(Letters, SandFlowsWhenItIsToldAndALateThingFollowsTheFinger)
{
    constexpr const char* Sandpit = R"({"name": "Sandpit", "order": 900, "Canvas": {},
        "letters.TestEbook": {"delay": 1, "template": "Late"},
        "letters.SandParticleController": {"anim": "Gold", "animFrozen": "Ice"}, "children": [
        {"name": "Gold", "Particles": {"plays": false, "loops": true, "rate": 30}, "Animation": {"playWhenShown": false,
            "clips": [{"name": "Flow", "tracks": [{"of": ".", "changes": "X", "curve": [[0, 0], [0.5, 300]]}]}]}},
        {"name": "Ice", "Particles": {"plays": false, "loops": true, "rate": 30}},
        {"name": "Switch", "rect": [0, 400, 300, 300], "Shape": {}, "PointerEvents": {
            "down": ["letters.SandParticleController.ChangeColor", "letters.SandParticleController.EnableIceSandEmission",
                     "letters.SandParticleController.EnableGoldSandEmission"],
            "click": "letters.SandParticleController.DisableGoldSandEmission"}},
        {"name": "Eye", "tag": "MainCamera", "Camera": {}, "letters.CubeFloatRandom": {}},
        {"name": "Late", "hidden": true, "order": 901, "Canvas": {}, "letters.AssignCameraToCanVas": {"canvas": "."}, "children": [
            {"name": "Pebble", "rect": [0, 0, 200, 200], "Shape": {}, "letters.Drag": {}}]}]})";
    Object& pit = Copy(*Pack("Sandpit", Sandpit), nullptr);
    Wait(0.8);
    EXPECT_FALSE(Shows("Pebble"));
    EXPECT_NEAR(pit.Find("Gold")->Position()._x, 300, 1);
    Tap("Sandpit/Switch");
    Wait(1.5);
    EXPECT_TRUE(pit.Find<Particles>("Ice")->IsPlaying());
    EXPECT_FALSE(pit.Find<Particles>("Gold")->IsPlaying());

    Drag(Seen("Pebble"), Point{400, 300});
    EXPECT_NEAR(X("Pebble"), 400, 1);
    EXPECT_EQ(Seen("Pebble").Parent()->Get<Canvas>()->_camera.Get(), Camera::Main());
    Seen("Pebble").Parent()->Destroy();
    pit.Destroy();
}
