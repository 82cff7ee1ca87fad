#include "engine/scene/data.h"
#include "engine/storage/files.h"
#include "games/block_puzzle/game_area.h"
#include "games/block_puzzle/game_manager.h"
#include "games/host/testing/hosted.h"

using namespace block_puzzle;

TEST(LevelData, IsReadFromItsFile)
{
    LevelData level;
    ASSERT_TRUE(level.ParseLevelFile("7,0,False,2,2,1,5,5,0"));
    EXPECT_EQ(level.TypeAt({0, 0}), CellType::Block);
    EXPECT_EQ(level.TypeAt({1, 1}), CellType::Blank);
    ASSERT_EQ(level.shapes.size(), 1u);
    const LevelSaveData empty{"7", {std::nullopt}, {}};
    EXPECT_TRUE(CanPlace(level, empty, 0, {1, 0}));
    EXPECT_FALSE(CanPlace(level, empty, 0, {0, 1}));
    for (const char* broken : {"", "7,0,False,2,2,1", "7,0,False,1,1,x"})
        EXPECT_FALSE(LevelData().ParseLevelFile(broken));
}

TEST(LevelData, AShapeOfHexagonsKeepsItsFormOnEveryCell)
{
    for (const std::string head : {"7,2,False", "7,2,True"}) {
        LevelData level;
        ASSERT_TRUE(level.ParseLevelFile(head + ",3,3,2,2,4,3,2,4,3,3,4"));
        const auto place = [&](CellPos cell) { return level.TilePosition(cell, {1, 1}); };
        for (const LevelData::Shape& shape : level.shapes)
            for (const CellPos target : {CellPos{4, 4}, {5, 4}, {4, 5}, {5, 5}}) {
                const std::vector<CellPos> moved = level.GetShapeGridTiles(shape, target);
                for (size_t i = 0; i < moved.size(); ++i)
                    EXPECT_EQ(place(moved[i]) - place(target), place(shape.cellPositions[i]) - place(shape.Anchor()));
            }
    }
}

class BlockPuzzle : public Hosted {
protected:
    BlockPuzzle() : Hosted("Games/block_puzzle/PuzzleBlock")
    {
        OpenPath();
        StartGame();
    }
    static GameManager& Manager() { return *GameManager::Instance(); }
    static GameArea& Area() { return *FirstInScene<GameArea>(); }
    static int CoinsLeft() { return CurrencyManager::Instance()->GetAmount(Coins); }
    static Point OnScreen(Point place) { return Hand::PlaceOf(Area().Owner(), place); }
    static std::optional<CellPos> Placed(size_t shape)
    {
        return Manager().ActiveLevelSaveData.placedCellPositions[shape];
    }
    static void Carry(size_t index)
    {
        const GameArea::ShapeObject& shape = Area().shapeObjects[index];
        const Point middle = Area().PlaceOf(Manager().ActiveLevelData->shapes[index].Anchor()) - shape._anchor;
        Hand::Press(OnScreen(shape._marker));
        Hand::MoveTo(OnScreen(middle + Point{15, 20 - shape._size._y / 2}));
    }
    static void Lay(size_t index)
    {
        Carry(index);
        Hand::Release();
    }
    static void Solve()
    {
        for (size_t i = 0; i < Area().shapeObjects.size(); ++i)
            Lay(i);
        ASSERT_TRUE(Manager().IsActiveLevelComplete()) << Manager().ActiveLevelData->Id();
    }
    void Open(const char* kind)
    {
        Play();
        Touch(kind);
        Touch("Level1");
    }
};

TEST_F(BlockPuzzle, APackIsPlayedToItsEndWithGiftsAndTheSchoolHearsOfIt)
{
    Run(1);
    Look("splash");
    Play();
    Look("main");
    Touch("Squares");
    Look("levels");
    Touch("Level2");
    EXPECT_FALSE(Manager().ActiveLevelData) << "locked";
    Touch("Level1");
    Run(1);
    Look("first");
    for (int level = 0; level < 10; ++level) {
        Solve();
        Touch("Reset"); // Reset and Up do nothing once the level is complete
        Touch("Up");
        Run(2);
        if (level < 9)
            Touch("Next");
        Run(0.4f);
    }
    EXPECT_FALSE(Reachable("Next"));
    EXPECT_EQ(CoinsLeft(), 150);
    Touch("Restart");
    Run(0.5f);
    Solve();
    EXPECT_EQ(CoinsLeft(), 150) << "a gift comes once";
    Run(2);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 110);
}

TEST_F(BlockPuzzle, EveryLevelIsSolvedByFinger)
{
    Play();
    for (const BundleInfo& bundle : Manager().BundleInfos())
        for (const PackInfo& pack : bundle.packInfos)
            for (const LevelData& level : pack.LevelDatas()) {
                Manager().StartLevel(pack, level);
                if (level.LevelIndex == 7) {
                    Lay(0);
                    Run(0.3f);
                    Carry(1);
                    Run(0.1f);
                    Look(pack.packId);
                    Hand::Release();
                }
                Solve();
            }
}

TEST_F(BlockPuzzle, ShapesArePickedUpAgainAndAnUnfinishedLevelWaits)
{
    SaveManager::Instance()->enableEncryption = true;
    SaveManager::Instance()->SaveAll();
    EXPECT_NE(SaveManager::Instance()->LoadSave("game").find("last_completed"), std::string::npos);
    SaveManager::Instance()->enableEncryption = false;

    Open("Triangles");
    const CellPos home = Manager().ActiveLevelData->shapes[0].Anchor();
    Lay(0);
    Hand::Drag(OnScreen(Area().PlaceOf(home)), OnScreen({-600, 0}));
    EXPECT_FALSE(Placed(0));
    Lay(0);
    Touch("Hint");
    Touch("Hint");
    Run(0.5f);
    Look("hint");
    EXPECT_EQ(CoinsLeft(), 40) << "there is only one shape to hint at";
    LeaveByFinger();

    StartGame();
    Open("Triangles");
    EXPECT_EQ(Placed(0), home);
    EXPECT_EQ(Manager().ActiveLevelSaveData.hintsPlaced, std::vector{1});
    EXPECT_EQ(CoinsLeft(), 40);
    LeaveByFinger();

    Files::Write(GameStore::PathOf("SaveFiles/game.json"), R"({"level_save_datas": [
        {"id": "triangle0_0", "data": {"timestamp": "older", "placed_cell_positions": "1,1,-1,-1", "hints_placed": [1]}}]})");
    StartGame();
    Open("Triangles");
    EXPECT_TRUE(Manager().ActiveLevelSaveData.hintsPlaced.empty());
}

TEST_F(BlockPuzzle, TheDifficultyChoosesThePackAndAHardOneCostsCoins)
{
    BaseGameBehaviour::Running()->_difficultyLevel = BaseGameBehaviour::Difficulty::Medium;
    Open("Hexagons");
    EXPECT_EQ(Manager().ActivePackInfo->packId, "hexagon1");
    Touch("Up");
    Touch("Up");
    Touch("AllPacks");
    Touch("Left");
    Run(0.5f);
    Look("bundles");
    const PackInfo& hard = Manager().BundleInfos()[0].packInfos[2];
    EXPECT_FALSE(Manager().TryUnlockPackWithCoins(hard));
    EXPECT_EQ(CoinsLeft(), 50);
    CurrencyManager::Instance()->Give(Coins, 60);
    Touch("PackItem#3");
    Look("purchase");
    Touch("Buy");
    Touch("Level1");
    EXPECT_EQ(Manager().ActivePackInfo, &hard);
    EXPECT_EQ(CoinsLeft(), 10);
}

TEST_F(BlockPuzzle, OnlyOneHolderLasts)
{
    const Object& packed = *Pack("Holder", R"({"PuzzleKit.Bubbles": {}})");
    const Ref<Object> first = &Copy(packed, nullptr), second = &Copy(packed, nullptr);
    EXPECT_TRUE(first && !second);
    first->Destroy();
}
