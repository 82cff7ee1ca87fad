#include "engine/scene/app.h"
#include "engine/storage/files.h"
#include "engine/ui/input.h"
#include "games/dot_connect/game_manager.h"
#include "games/host/testing/hosted.h"

using namespace dotconnect;

/// Three rows of six, each a line.
class ThreeRows : public testing::Test {
protected:
    void Touch(const Path& cells)
    {
        for (const CellPos at : cells)
            _board.Touch(at);
    }
    void Draw(const Path& cells)
    {
        Touch(cells);
        _board.Lift();
    }
    const Path& Line(size_t index) const { return _board.Lines()[index]._cells; }

    LevelData _level{" L1 \n"
                     R"({"rows": 3, "cols": 6, "cells": [[0,0,0,0,0,0], [0,0,0,0,0,0], [0,0,0,0,0,0]], "line_coords":
        [[0,0,0,1,0,2,0,3,0,4,0,5], [1,0,1,1,1,2,1,3,1,4,1,5], [2,0,2,1,2,2,2,3,2,4,2,5]]})"};
    Board _board{_level, {}};
};

TEST_F(ThreeRows, ACrossedLineLosesItsShorterSideAndHealsOnTheWayBack)
{
    EXPECT_EQ(_level.Id(), "L1");
    Draw({{1, 0}, {1, 5}});
    Draw({{0, 0}, {0, 2}, {1, 2}, {0, 2}});
    EXPECT_EQ(_board.CompleteLines(), 1);
    Draw({{0, 2}, {1, 2}});
    EXPECT_EQ(Line(1), (Path{{1, 5}, {1, 4}, {1, 3}, {1, 0}}));
    EXPECT_EQ(_board.Saved().num_moves, 2) << "twice the same line is one move";

    _board.UndoLastMove();
    _board.UndoLastMove();
    EXPECT_EQ(Line(0).size(), 4u) << "one step only";
    Draw({{0, 2}, {0, 3}, {1, 3}});
    EXPECT_EQ(Line(1), (Path{{1, 0}, {1, 1}, {1, 2}, {1, 5}}));
}

TEST_F(ThreeRows, TheFingerIsFollowedAroundDotsAndALineJoinsFromNextDoor)
{
    Draw({{0, 1}, {0, 0}, {0, 3}});
    EXPECT_EQ(_board.FillPercent(), 0) << "it came down beside the dot";
    Draw({{0, 0}, {1, 0}, {2, 2}});
    EXPECT_EQ(Line(0), (Path{{0, 0}, {0, 1}, {1, 1}, {1, 2}, {2, 2}, {0, 5}}));
    EXPECT_EQ(_board.FillPercent(), 34);
    Draw({{0, 0}, {0, 4}});
    EXPECT_EQ(_board.CompleteLines(), 1);
    Draw({{0, 2}});
    EXPECT_EQ(Line(0), (Path{{0, 5}, {0, 4}, {0, 3}, {0, 2}, {0, 0}})) << "the longer part stays";
}

TEST_F(ThreeRows, HintsCutTheirWayAndOutlastTheEraserAndASaveThatDoesNotFitIsDropped)
{
    Draw({{0, 0}, {0, 1}, {2, 1}, {2, 3}});
    _board.ShowHint();
    _board.ResetBoard();
    EXPECT_EQ(_board.CompleteLines(), 1);
    EXPECT_EQ(_board.Saved().num_moves, 1);

    LevelSaveData saved = _board.Saved();
    EXPECT_EQ(Board(_level, saved).CompleteLines(), 1);
    saved.placed_line_segments[0] = {0, 0, 9, 9, 0, 5};
    EXPECT_EQ(Board(_level, saved).FillPercent(), 0);

    Draw({{0, 0}, {0, 1}, {2, 1}, {2, 3}});
    for (int i = 0; i < 3 && !_board.IsSolved(); ++i)
        _board.ShowHint();
    EXPECT_TRUE(_board.IsSolved());
}

class DotConnect : public Hosted {
protected:
    DotConnect() : Hosted("Games/dot_connect/DotConnect")
    {
        OpenPath();
        StartGame();
        Play();
    }
    static GameManager& Manager() { return *GameManager::Instance(); }
    static GameGrid& Grid() { return *FirstInScene<GameGrid>(); }
    static Point At(CellPos cell) { return Hand::Middle(Grid().Cell(cell).Owner()); }
    static void Draw(const Path& path)
    {
        Hand::Press(At(path[0]));
        for (const CellPos cell : path)
            Hand::MoveTo(At(cell));
        Hand::Release();
    }
    static void Solve()
    {
        const LevelData& level = Manager().ActiveLevelData();
        for (const Path& path : level.LinePositions()) {
            if (&path == &level.LinePositions().back())
                Look("dots" + std::to_string(level.LevelIndex));
            Draw(path);
        }
        Run(1.6f);
    }
};

TEST_F(DotConnect, EveryLevelOfEveryPackIsSolvedByItsLines)
{
    for (size_t pack = 0; pack < 3; ++pack) {
        std::vector<LevelData>& levels = Manager().LevelDatas(Manager().Packs()[pack]);
        EXPECT_EQ(levels.size(), 10 * pack + 11);
        for (LevelData& level : levels) {
            Board board(level, {});
            for (const Path& path : level.LinePositions()) {
                for (const CellPos at : path)
                    board.Touch(at);
                board.Lift();
            }
            EXPECT_TRUE(board.IsSolved()) << level.Id();
        }
    }
}

TEST_F(DotConnect, TheFirstPackIsPlayedToItsEndAndTheSchoolHearsOfIt)
{
    Draw({{0, 0}, {0, 2}});
    Draw({{1, 0}, {1, 1}, {0, 1}}); // too many moves for the star
    for (int level = 0; level < 10; ++level) {
        Solve();
        Touch("Next");
        Run(0.2f);
    }
    Solve();
    EXPECT_FALSE(Reachable("Next"));
    EXPECT_EQ(Manager().Progress().star_amount, 10);
    EXPECT_EQ(Manager().Progress().hint_amount, 10);
    EXPECT_TRUE(Manager().Progress().level_statuses[0].level_statuses.starts_with("0_0_1_1_2_1"));
    EXPECT_EQ(Manager().GetPackProgress(Manager().Packs()[0]), 1);
    EXPECT_TRUE(Manager().IsLevelCompleted(Manager().LevelDatas(Manager().Packs()[0])[10]));
    EXPECT_TRUE(Manager().IsLevelLocked(Manager().LevelDatas(Manager().Packs()[1])[1]));
    EXPECT_FALSE(Manager().IsPackLocked(Manager().Packs()[1]));
    EXPECT_TRUE(Manager().IsPackLocked(Manager().Packs()[2]));

    Touch("Restart");
    Run(0.2f);
    Touch("Earlier");
    Solve();
    EXPECT_EQ(Manager().Progress().star_amount, 10) << "once for each level";
    EXPECT_EQ(GameStore::GetInt("dcGHighestlevel"), 10);
    EXPECT_TRUE(Reachable("Next")) << "after a replay too";
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 11);
}

TEST_F(DotConnect, ASecondFingerDoesNothingAndAnUnfinishedLevelWaits)
{
    Input::AllowSeveralTouches(true);
    Hand::Press(At({0, 0}));
    Hand::Press(At({2, 0}), 1);
    Hand::MoveTo(At({2, 2}), 0, 1);
    Hand::Release(1);
    Hand::MoveTo(At({0, 2}));
    Hand::Release();
    EXPECT_EQ(Grid().GetBoard().FillPercent(), 34);
    Touch("Undo");
    EXPECT_EQ(Grid().GetBoard().FillPercent(), 0);
    Draw({{0, 0}, {0, 2}});
    Touch("Hint");
    App::SetPaused(true); // now the device may close the app
    App::SetPaused(false);
    SaveData kept;
    EXPECT_TRUE(kept.Load());
    EXPECT_EQ(kept.hint_amount, 4);
    LeaveByFinger();

    StartGame();
    Play();
    EXPECT_EQ(Grid().GetBoard().CompleteLines(), 2);
    EXPECT_EQ(Manager().Progress().hint_amount, 4);
    Touch("Wipe");
    EXPECT_EQ(Grid().GetBoard().CompleteLines(), 1);
}

TEST_F(DotConnect, AHandThatLiesOnALineLeavesItThere)
{
    Draw({{0, 0}, {0, 2}});
    const int lines = Grid().GetBoard().CompleteLines(), moves = Grid().GetBoard().Saved().num_moves;
    Hand::Press(At({0, 0}), 1);
    Run(0.5f);
    Draw({{2, 0}, {2, 2}});
    Hand::Release(1);
    Run(0.5f);
    Input::InjectDown(At({0, 0}), 2);
    Run(0.5f);
    Input::InjectCancel(2); // some tablets recognise a resting hand by themselves
    Run(0.1f);
    EXPECT_EQ(Grid().GetBoard().CompleteLines(), lines + 1);
    EXPECT_EQ(Grid().GetBoard().Saved().num_moves, moves + 1);
}

TEST_F(DotConnect, AChildWhoDrawsALineAgainNeedsNoHandForTheNextOne)
{
    const Path line{{0, 0}, {0, 2}};
    Draw(line);
    Run(1);
    EXPECT_FALSE(FindObject("Grid/Help"));
    Run(20);
    EXPECT_TRUE(FindObject("Grid/Help"));
    Touch("Undo");
    Run(1);
    Draw(line);
    Run(1);
    EXPECT_FALSE(FindObject("Grid/Help"));
}

TEST_F(DotConnect, APauseTakesNoLineBack)
{
    Hand::Press(At({0, 0}));
    Hand::MoveTo(At({0, 1}));
    Run(3);
    Hand::Press(At({2, 0}) + Point{-400, 900}, 1);
    Run(1);
    App::SetPaused(true);
    Run(0.1f);
    App::SetPaused(false);
    Hand::Release(1);
    Hand::Release();
    EXPECT_EQ(Grid().GetBoard().FillPercent(), 34);
}

TEST_F(DotConnect, StarsOpenAnotherPackWhichKeepsAPlaceOfItsOwn)
{
    Solve();
    Touch("Next");
    Run(0.2f);
    Touch("Lists");
    Touch("Pack2");
    Run(0.5f);
    Look("packs");
    EXPECT_FALSE(Reachable("Hint"));
    Touch("Resume");
    Manager().IncreaseStarAmount(4);
    Touch("Lists");
    Touch("Pack2");
    Touch("Level2"); // locked
    Touch("Level1");
    Solve();
    Touch("Next");
    Run(0.2f);
    EXPECT_EQ(Manager().ActivePackInfo().packId, "medium");
    EXPECT_EQ(Manager().ActiveLevelData().LevelIndex, 1);
    Solve();
    Touch("Restart");
    Run(0.2f);
    Touch("Later");
    EXPECT_EQ(Manager().ActiveLevelData().LevelIndex, 2);

    Object& play = *Manager().Find("Play");
    play.Send("OnLevelCompletePopupClosed", "back_to_level_list");
    Run(0.1f);
    Look("levels");
    Touch("Level1");
    play.Send("OnLevelCompletePopupClosed", "back_to_bundle_list");
    EXPECT_TRUE(Reachable("Pack1"));
    play.Send("OnLevelCompletePopupClosed", "replay");
    EXPECT_TRUE(Reachable("Hint"));
    play.Send("OnLevelCompletePopupClosed", "next_level");
    EXPECT_EQ(Manager().ActiveLevelData().LevelIndex, 2);
    LeaveByFinger();

    StartGame();
    Play();
    EXPECT_EQ(Manager().ActivePackInfo().packId, "easy");
    EXPECT_EQ(Manager().ActiveLevelData().LevelIndex, 1);
}

TEST_F(DotConnect, TheHostsDifficultyChoosesThePackWhoseLastLevelHasNoNext)
{
    LeaveByFinger();
    StartGame();
    // The screen from which children open games never sets the difficulty.
    const_cast<GamePlayParams&>(BaseGameBehaviour::InputParameters())._difficultyLevel = 2;
    GameStore::Set("dcGHighestlevel", 40);
    Play();
    EXPECT_EQ(Manager().ActivePackInfo().packId, "hard");
    Solve();
    EXPECT_FALSE(Reachable("Next"));
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 31);
}
