#include "engine/draw/camera.h"
#include "engine/scene/data.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/hand.h"
#include "games/farm_puzzle/simple_kid_game_manager.h"
#include "games/host/store/game_constants.h"
#include "games/host/testing/hosted.h"

using namespace farm_puzzle;

class FarmPuzzle : public Hosted {
protected:
    FarmPuzzle() : Hosted("Games/farm_puzzle/FarmPuzzle")
    {
        OpenPath();
        StartGame();
    }
    static std::vector<PuzzlePiece*> Pieces() { return Game().Owner().GetAllBelow<PuzzlePiece>(); }
    static void Bring(const PuzzlePiece& piece, const Object& hole)
    {
        Hand::Drag(Hand::Middle(piece.Owner()), Hand::Middle(hole));
        Run(0.2f);
    }
    static void Solve(size_t leaving = 0)
    {
        while (Pieces().size() > leaving)
            Bring(*Pieces()[0], Pieces()[0]->Hole());
    }
};

TEST_F(FarmPuzzle, EveryLevelCanBeSolvedAndTheSchoolHearsOfTheLast)
{
    Run(1);
    Look("splash");
    *CURRENT_LEVEL = 0;
    Play();
    const float largest = Pieces()[0]->Hole().Size()._x;
    for (int level = 0; level <= TOTAL_LEVEL; ++level) {
        Run(1);
        ASSERT_EQ(*CURRENT_LEVEL, level);
        Bring(*Pieces()[0], Pieces()[1]->Hole());
        ASSERT_EQ(Pieces().size(), 4u) << "another one's hole";
        Look("level" + std::to_string(level));
        EXPECT_EQ(Pieces()[0]->Hole().Size()._x < largest, level > 7) << "the last pictures are harder";
        Solve();
        Run(2);
        if (level < TOTAL_LEVEL)
            Touch("Next");
        Run(1);
    }
    EXPECT_FALSE(Reachable("Next"));
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 1000);
    SitOnceMore();
}

TEST_F(FarmPuzzle, TheNextSittingBeginsWithTheNextPicture)
{
    for (int won = 0; won < 2; ++won) {
        Play();
        Run(1);
        EXPECT_EQ(*CURRENT_LEVEL, won);
        Solve();
        Run(2);
        LeaveByFinger();
        EXPECT_EQ(KeptOfGame()._level, won + 1);
        StartGame();
    }
}

TEST_F(FarmPuzzle, AChildWhoHasStoppedSeesTheHandAgainUntilAPieceIsInPlace)
{
    *CURRENT_LEVEL = 1;
    Play();
    Run(25);
    EXPECT_TRUE(FindObject("Help"));
    Bring(*Pieces()[0], Pieces()[1]->Hole());
    EXPECT_TRUE(FindObject("Help")) << "it has failed";
    Bring(*Pieces()[0], Pieces()[0]->Hole());
    Run(1);
    EXPECT_FALSE(FindObject("Help"));
}

TEST_F(FarmPuzzle, AChildWhoMissesThreeTimesSeesTheHandToo)
{
    *CURRENT_LEVEL = 1;
    Play();
    Run(3);
    for (int tries = 0; tries < 3; ++tries) {
        EXPECT_FALSE(FindObject("Help"));
        Bring(*Pieces()[0], Pieces()[1]->Hole());
    }
    Run(1.5f);
    EXPECT_TRUE(FindObject("Help"));
}

TEST_F(FarmPuzzle, TheClockWinsUnlessTheLastPieceIsIn)
{
    Game()._difficultyLevel = BaseGameBehaviour::Difficulty::Hard;
    Play();
    const double start = Time::Now();
    Run(0.5f);
    EXPECT_EQ(Pieces().size(), 9u);
    Look("hard");
    Solve(1);
    Run(float(start + 198.9 - Time::Now()));
    Solve();
    Run(4);
    EXPECT_FALSE(UIManager::IsShowingUI<GameOverPopup>());
    Touch("Next");
    Run(304);
    EXPECT_TRUE(UIManager::IsShowingUI<GameOverPopup>());
}

TEST_F(FarmPuzzle, APieceThatIsStillHeldWhenTheClockRunsOutIsNotPlaced)
{
    Game()._difficultyLevel = BaseGameBehaviour::Difficulty::Medium;
    const int level = *CURRENT_LEVEL;
    Play();
    Run(0.5f);
    EXPECT_EQ(Pieces().size(), 6u);
    Look("medium");
    Solve(1);
    Hand::Press(Hand::Middle(Pieces()[0]->Owner()));
    Hand::MoveTo(Hand::Middle(Pieces()[0]->Hole()), 0.2f);
    Run(203);
    Hand::Release();
    Look("too_late");
    EXPECT_TRUE(UIManager::IsShowingUI<GameOverPopup>());
    EXPECT_FALSE(UIManager::IsShowingUI<LevelCompletePopup>());
    EXPECT_EQ(*CURRENT_LEVEL, level);
}

TEST_F(FarmPuzzle, APieceOfTheWorldSnapsOrGoesBackAndTheButtonSwitchesTheSound)
{
    Play();
    Run(0.5f);
    Solve(1);
    for (Canvas* canvas : Game().Owner().GetAllBelow<Canvas>())
        canvas->Owner().Add<CanvasGroup>().SetTakesTouches(false);
    Object& world = Copy(*Pack("World", R"({"CameraAspect": {}, "children": [
        {"name": "Place", "place": [3, 0]},
        {"name": "Piece", "BoxCollider": {}, "farm_puzzle.Drag": {"target": "Place"}},
        {"name": "Sound", "place": [0, 3], "BoxCollider": {"size": [1, 1]}, "Sprite": {}, "farm_puzzle.SimpleKidAudioController": {}}]})"),
                         &Game().Owner());
    Run(0.1f);
    EXPECT_EQ(Camera::Main()->_aspect, 1.5f);
    const auto at = [](float x, float y) {
        const Point3 screen = Camera::Main()->ToScreen({x, y, 0});
        return Point{screen._x, screen._y};
    };
    Hand::Tap(at(0, 3));
    EXPECT_FALSE(Utilities::GetIntPrefData(GameConstants::AUDIO_SFX_STATUS));

    Hand::Drag(at(0, 0), at(1.8f, 0));
    Run(0.6f);
    EXPECT_NEAR(world.Find("Piece")->Position()._x, 0, 0.01f);
    Hand::Drag(at(0, 0), at(2.2f, 0));
    Run(2);
    EXPECT_NEAR(world.Find("Piece")->Position()._x, 3, 0.01f);
    EXPECT_TRUE(Reachable("Next"));
}
