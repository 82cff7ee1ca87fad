#pragma once
#include "engine/scene/needed.h"
#include "games/bubble_shooter/rules/level_info.h"
#include "games/host/game_adapter.h"
#include "games/match_kit/goal_views.h"
#include "games/match_kit/lives_system.h"

namespace bubble_shooter {

namespace BubbleShooterConstants {
inline constexpr std::string_view NEXTLEVEL = "bubbleShooter_nextLevel";
inline constexpr std::string_view UNLOCKED_NEXTLEVEL = "bubbleShooter_unlocked_next_level";
inline constexpr std::string_view LAST_SELECTED_LEVEL = "bubbleShooter_last_selected_level";
}

/// Connects the game to the host, the app around the games. It switches between the map of levels and the game screen,
/// and holds the data that both need.
class HandleGameplayNextLevel final : public GameAdapter {
public:
    static HandleGameplayNextLevel& instance() { return *FirstInScene<HandleGameplayNextLevel>(); }
    GameResult Result() const override;
    int CurrentLevel() const; // the first level that the child hasn't won yet
    void LevelWon(int number);

    void GoToPlay();
    void GoToLevelSelection() { PerformTransition(LevelSelectPanel); }

    GameConfiguration GameConfig;
    Needed<match_kit::LivesSystem> Lives;

private:
    void OnStart() override;
    int HeaderScore() const override;
    void LeaveFromSplash() override { CloseGame(); }
    void PerformTransition(Ref<Object> screen);
    Routine Fade(Ref<Object> screen);
    void ShowScreen(const Object& packed);

    Needed<Object> LevelSelectPanel, _current, _curtain;
    Ref<Object> GameplayObj;

    DESCRIBE(HandleGameplayNextLevel, GameAdapter, GameConfig, Lives, GameplayObj, LevelSelectPanel, _current, _curtain,
             GoToLevelSelection)
};

std::optional<LevelInfo> LoadLevel(int number);
match_kit::Popup& OpenPopup(match_kit::BaseScene& screen, std::string_view name);

// The colours for the bubbles that have no fixed colour (BubbleKind::Random). The map of levels chooses these colours,
// shows the level's goals in them, and stores them. The game screen takes them when the level begins.
void StoreColours(const Colours& colours);
Colours TakeStoredColours();

}
