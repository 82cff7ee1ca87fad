#pragma once
#include "content/play/play_outcome.h"
#include "core/single/persistent_singleton.h"

/// Every mini-game by its name.
enum class MiniGameName {
    QirelAdventure = 1,
    PocketRacing,
    PipesFloodPuzzle,
    WaveShooter,
    SpeederRun,
    HiddenObjects,
    AirplaneRunner,
    Find10Differences,
    PuzzleMatchGame,
    CoinFrenzyGame,
    SubmarineRunner,
    HappyStack,
    FarmPuzzle,
    HillDriving,
    BoxStacker,
    ColorSortPuzzle,
    BubbleShooterGame,
    PuzzleBlock,
    PaintBook,
    Make10Puzzle,
    MemoryTraining,
    TwoDArchery,
    RacketGame,
    ColorMaster,
    ShootTheBall,
    BilliardGolf,
    ProceduralRacing,
    FishermanGame,
    ShootingGallery,
    AirplaneSideScroller,
    PetChase,
    FrogTap,
    EggUp,
    CheesyRun,
    RollingBalls,
    DrawToFeed,
    TreasureMiner,
    ShapeChange,
    MoveTheBlockOut,
    HexaPuzzle,
    FingerSoccer,
    RocketRun,
    FollowMum,
    DotConnect,
    CueSportsBilliard,
    RoadCrossingGame,
    UnblockTheBallSlidingPuzzle,
    OneTapSoccer
};
DESCRIBE_ENUM(MiniGameName, QirelAdventure, PocketRacing, PipesFloodPuzzle, WaveShooter, SpeederRun, HiddenObjects,
              AirplaneRunner, Find10Differences, PuzzleMatchGame, CoinFrenzyGame, SubmarineRunner, HappyStack,
              FarmPuzzle, HillDriving, BoxStacker, ColorSortPuzzle, BubbleShooterGame, PuzzleBlock, PaintBook,
              Make10Puzzle, MemoryTraining, TwoDArchery, RacketGame, ColorMaster, ShootTheBall, BilliardGolf,
              ProceduralRacing, FishermanGame, ShootingGallery, AirplaneSideScroller, PetChase, FrogTap, EggUp,
              CheesyRun, RollingBalls, DrawToFeed, TreasureMiner, ShapeChange, MoveTheBlockOut, HexaPuzzle,
              FingerSoccer, RocketRun, FollowMum, DotConnect, CueSportsBilliard, RoadCrossingGame,
              UnblockTheBallSlidingPuzzle, OneTapSoccer)

/// Starts any mini-game directly, to try it, instead of from the games path (the map where children open games).
class MiniGamePlayer final : public PersistentSingleton<MiniGamePlayer> {
public:
    using AllGamesNames = MiniGameName;

    static std::string IdOf(AllGamesNames game); // its id as content; empty if there is no such game

    void OnPlayerReady();
    void PlayGame(); // plays _gameToTest
    void PlayContent(const GamePlayParams& inputParams);

    GamePlayParams _testInputParams;
    AllGamesNames _gameToTest = AllGamesNames::QirelAdventure;

private:
    void OnStart() override;

    DESCRIBE(MiniGamePlayer, PersistentSingleton<MiniGamePlayer>, _testInputParams, _gameToTest, OnPlayerReady,
             PlayGame)
};
