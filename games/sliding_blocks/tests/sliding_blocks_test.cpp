#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "games/host/testing/hosted.h"
#include "games/sliding_blocks/level_editor.h"
#include "games/sliding_blocks/localization.h"
#include "games/sliding_blocks/screens.h"
#include <deque>
#include <set>

using namespace sliding_blocks;

namespace {

struct Move {
    size_t _block;
    int _to;
};

/// The fewest moves; none if there is no way out.
std::vector<Move> Solution(const BlockLevel& level)
{
    std::deque<std::pair<std::vector<BlockNode>, std::vector<Move>>> waiting{{level.b, {}}};
    std::set<std::string> seen;
    for (BlockOutData grid; !waiting.empty(); waiting.pop_front()) {
        const auto& [blocks, way] = waiting.front();
        if (blocks[0].x == level.e.x - 2)
            return way;
        grid.resetBlocks(level.w, level.h);
        std::string places;
        for (const BlockNode& block : blocks) {
            EXPECT_TRUE(grid.IsFree(block));
            grid.setBlockState(block, true);
            places += char(block.Along());
        }
        for (size_t i = 0; i < blocks.size(); ++i) {
            grid.setBlockState(blocks[i], false);
            for (int to = grid.getleft(blocks[i]); to <= grid.getright(blocks[i]); ++to) {
                if (!seen.insert(std::string(places).replace(i, 1, 1, char(to))).second)
                    continue;
                waiting.push_back(waiting.front());
                waiting.back().first[i].Along() = to;
                waiting.back().second.push_back({i, to});
            }
            grid.setBlockState(blocks[i], true);
        }
    }
    return {};
}

class CarPark : public Hosted {
protected:
    CarPark() : Hosted("Games/sliding_blocks/MoveTheBlockOut")
    {
        OpenPath();
        StartGame();
    }
    static void TouchAndWait(std::string_view button)
    {
        Touch(button);
        Run(1.6f);
    }
    static blockout& Board() { return *FirstInScene<blockout>(); }
    static void Push(size_t index, float cells)
    {
        const BlockOnMouseDrag& block = *Board().Blocks()[index];
        const Point from = Hand::Middle(block.Owner().Child(0));
        Hand::Drag(from,
                   from + (block._node.IsUpright() ? Board().CornerOf(0.2f, cells) : Board().CornerOf(cells, 0.2f)),
                   0.1f);
        Run(0.25f);
    }
    static void Solve(int level, int set = 0)
    {
        for (const auto [block, to] : Solution(*GameData{set, level}.levelData()))
            Push(block, float(to - Board().Blocks()[block]->_node.Along()) + 0.3f);
    }
};

TEST(SlidingBlocks, EveryLevelHasAWayOutAndNoneIsEasierThanTheOneBefore)
{
    for (int set = 0; set < int(GameData::totalLevel.size()); ++set)
        for (int level = 0, before = 2; level < 10; ++level) {
            const int moves = int(Solution(GameData{set, level}.levelData().value()).size());
            EXPECT_GE(moves, std::exchange(before, moves)) << set << "/" << level;
        }
}

TEST(SlidingBlocks, ALanguageFileHasKeysBeforeItsFirstEqualsSigns)
{
    EXPECT_EQ(Localization::Generate(" a = one\\ntwo \r\nnote\nb=1=1"),
              (Localization::Texts{{"a", "one\ntwo"}, {"b", "1=1"}}));
}

TEST_F(CarPark, ASetIsPlayedToItsEndAndEachLevelCountsOnce)
{
    Run(1);
    Look("splash");
    TouchAndWait("Start");
    TouchAndWait("Level2"); // locked
    TouchAndWait("First");
    Solve(0);
    Run(3);
    TouchAndWait("Restart");
    for (int level = 0; level < 10; ++level) {
        Look("level" + std::to_string(level));
        Solve(level);
        Touch("btnRetry"); // too late
        Run(3);
        TouchAndWait("Next");
    }
    TouchAndWait("Leave");
    Look("levels");
    TouchAndWait("Level10");
    EXPECT_EQ(Board().Blocks().size(), GameData({0, 9}).levelData()->b.size());
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 10);
}

TEST_F(CarPark, ALevelIsWonWhenItsCarDrivesOff)
{
    TouchAndWait("Start");
    TouchAndWait("First");
    Solve(0);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 1);
}

TEST_F(CarPark, TheHarderSetsAreChosenAndUnlockApart)
{
    TouchAndWait("Start");
    for (const auto& [name, set] : {std::pair("Medium", 1), std::pair("Hard", 3)}) {
        TouchAndWait("Set");
        Look("sets");
        TouchAndWait(name);
        TouchAndWait("Level2"); // locked
        TouchAndWait("Level1");
        Solve(0, set);
        Run(3);
        TouchAndWait("Leave");
        EXPECT_TRUE(GameData::IsSolved(set, 0));
    }
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 2);
}

TEST_F(CarPark, ScreensCanFadeAndItsOwnCardLeadsOn)
{
    Run(1);
    FirstInScene<Panels>()->mode = 1;
    for (const char* button : {"Start", "First"}) {
        Touch(button);
        Run(2.2f);
    }
    Object& play = FirstInScene<MainScript>()->Owner();
    Object& card = Copy(*Pack("Card", R"({"hidden": true, "children": [{"name": "bg"}, {"name": "Out"}, {"name": "On"}],
        "sliding_blocks.WinPanel": {"bg": "bg", "btnBack": "Out", "btnConti": "On"}})"),
                        &play);
    GameData& data = FirstInScene<HandleBlockoutBehavior>()->gameDataInstance;
    data.cLevel = 8;
    const std::pair<const char*, int> answers[] = {
        {"OnRetryEventHandler", 8}, {"OnContinueEventHandler", 9}, {"OnBackHandler", 9}, {"OnContinueEventHandler", 0}};
    for (const auto& [answer, level] : answers) {
        card.Get<WinPanel>()->showHidePanel();
        Run(1.1f);
        EXPECT_EQ(card.Find("Out")->IsShown(), data.cLevel == 9);
        card.Send(answer);
        Run(0.5f);
        EXPECT_FALSE(card.IsShown());
        EXPECT_EQ(Board().Blocks().size(), GameData({0, level}).levelData()->b.size());
        EXPECT_EQ(data.cLevel, level);
    }
}

TEST_F(CarPark, BlocksStopEachOtherUntilTipsTakeThemAway)
{
    TouchAndWait("Start");
    TouchAndWait("Level1");
    const size_t blocks = Board().Blocks().size();
    Push(0, 4);
    EXPECT_FALSE(Board().isLock);
    TouchAndWait("btnTip");
    Look("tip");
    TouchAndWait("btnNo");
    for (size_t left = blocks; left > 1; --left) {
        ASSERT_EQ(Board().Blocks().size(), left);
        TouchAndWait("btnTip");
        TouchAndWait("btnYes");
    }
    TouchAndWait("btnTip");
    EXPECT_FALSE(Reachable("btnYes"));
    Push(0, 4);
    EXPECT_TRUE(Board().isLock);
}

TEST_F(CarPark, TheEditorWritesALineAndPlaysIt)
{
    FindObject("Screen")->Hide();
    ASSERT_TRUE(MakeScene("Scenes/SlidingBlocksEditor"));
    Run(0.1f);
    Object& editor = FirstInScene<LevelEditor>()->Owner();
    const InputField& line = *editor.GetBelow<InputField>();
    const auto lay = [&](const char* block, float x, float y) { // by its middle
        Hand::Drag(Hand::Middle(*Reachable(block)), Hand::PlaceOf(Board().Owner(), Board().CornerOf(x - 3, y - 3)));
    };
    Touch("Minus");
    Touch("Plus");
    lay("blocks3", 2.5f, 3);
    Touch("Editor/Play");
    EXPECT_EQ(line.Value(), "level map is empty or without the startBlock");
    lay("blocks4", 2.5f, 2.5f); // on top of another block
    lay("blocks5", 5.5f, 5.5f); // over the edge
    lay("blocks1", 1, 3.5f);
    lay("blocks1", 1, 0.5f); // a second one
    EXPECT_EQ(line.Value(),
              R"({"b":[{"x":0,"y":3,"w":2,"h":1},{"x":2,"y":2,"w":1,"h":2}],"e":{"x":6,"y":3},"w":6,"h":6})");
    Look("editor");

    Touch("Editor/Play");
    Push(1, -1);
    Push(0, 4);
    EXPECT_TRUE(Board().isLock);
    editor.Destroy();
}

TEST_F(CarPark, ATouchBlowsABodyAway)
{
    Object& ball = Copy(*Pack("Ball", R"({"place": [1, 0], "Body": {"gravity": 0}, "CircleCollider": {},
        "sliding_blocks.Explosion": {"Radius": 3}})"),
                        &FirstInScene<GameAdapter>()->Owner());
    Run(0.1f);
    Hand::Tap(Screen::Size() / 2);
    Run(1);
    EXPECT_GT(ball.Position()._x, 2);
}

}
