#pragma once
#include "content/play/play_outcome.h"
#include "core/single/persistent_singleton.h"

/// The names of all mini-games.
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

/// Starts any mini-game directly, so that you can try it. Children open games from the games path, which is a map.
class MiniGamePlayer final : public PersistentSingleton<MiniGamePlayer> {
public:
    using AllGamesNames = MiniGameName;

    static std::string IdOf(AllGamesNames game); // returns the content id of this game; empty if there is no such game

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
