#pragma once
#include "engine/core.h"

struct ContentMetadata;
class TemplateProgress;
enum class ErrorType : int32_t;

/// How a play ends, and who hears of it: activity -> engine -> player -> progress handler. One outcome for each play.
namespace ContentPlayer {

enum class GameplayProgress : int32_t { Complete, Quit };
DESCRIBE_ENUM(GameplayProgress, Complete, Quit)

enum class GamePlayDifficultyLevel : int32_t { Easy, Medium, Hard };
DESCRIBE_ENUM(GamePlayDifficultyLevel, Easy, Medium, Hard)

enum class ContentPlayFailReason : int32_t { DownloadFailed, AnotherContentInProgress };
DESCRIBE_ENUM(ContentPlayFailReason, DownloadFailed, AnotherContentInProgress)

/// What a mini-game is given at its start, and what it reports at its end.
struct GamePlayParams {
    std::string _contentId;
    int32_t _coinsCollected = 0; // of this child in this game; never less than before
    int64_t _timeSpent = 0;      // whole minutes; known when the game has ended
    int32_t _currentLevel = 0;
    int32_t _difficultyLevel = 0; // a GamePlayDifficultyLevel
    DESCRIBE_RECORD(GamePlayParams, _contentId, _coinsCollected, _timeSpent, _currentLevel, _difficultyLevel)
};

/// The GamePlayParams are null, except for mini-games.
using ContentProgressDelegate =
    Function<void(const ContentMetadata&, GameplayProgress, int stars, const GamePlayParams*)>;
using ContentPlayableFailureDelegate = Function<void(const ContentMetadata&, ContentPlayFailReason, ErrorType)>;
/// For a template that plays another one.
using TemplatesProgressDelegate = Function<void(const ContentMetadata&, TemplateProgress&)>;
/// For components that play content in a scene of its own, and needn't know which content it is.
using SceneProgressDelegate = Function<void(GameplayProgress, int stars, const GamePlayParams*)>;

/// Raised by an activity template once it has its input and begins to fetch the files named there:
/// ActionOnLevelDataLoaded.Raise(true)
inline Event<bool> ActionOnLevelDataLoaded;

}

using ContentPlayer::ContentProgressDelegate;
using ContentPlayer::GamePlayParams;
using ContentPlayer::GameplayProgress;
using ContentPlayer::SceneProgressDelegate;
using ContentPlayer::TemplatesProgressDelegate;
