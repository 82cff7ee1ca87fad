#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/host/game_adapter.h"
#include "games/unblock_the_ball/board.h"

namespace unblock_the_ball {

namespace Identifiers {
inline constexpr std::string_view PLAYER_PREF_HINTS = "Hints", PLAYER_PREFS_SOUND = "SoundSettings";
inline constexpr int PLAYER_PREF_DEFAULT_HINTS_COUNT = 20;
}

/// The number stored under a key. If there is none, stores `first` and returns it.
int ReadOrCreate(std::string_view key, int first);

struct Mode {
    std::string_view levelMode; // what its keys in the store begin with
    int maxPacks, maxLevels;
    int firstTemplate; // index of its first level in Levels
};
inline constexpr Mode StandardMode{"LP", 2, 10, 0}, RotationMode{"RP", 1, 10, 20};

/// Shows one of the three menus, or none, and connects the game with its host (games/host).
class HandleUnblockTheBallBehaviour final : public GameAdapter {
public:
    GameResult Result() const override;
    void StartGame();
    void OpenSplashMenu() { Open(SplashMenu.Get()); }
    void OpenSelectLevelPacks() { Open(LevelPackSelectMenu.Get()); }
    void OpenLevelSelectionMenu() { Open(LevelSelectionMenu.Get()); }
    void CloseMenus() { Open(nullptr); }

private:
    void OnStart() override;
    int HeaderScore() const override;
    void Open(Object* menu);

    Ref<Object> SplashMenu, LevelPackSelectMenu, LevelSelectionMenu;

    DESCRIBE(HandleUnblockTheBallBehaviour, GameAdapter, SplashMenu, LevelPackSelectMenu, LevelSelectionMenu, StartGame,
             OpenSplashMenu, OpenSelectLevelPacks, OpenLevelSelectionMenu)
};

/// Opens packs and levels, knows which level comes next, and stores the results. Packs and levels count from 1.
class GameManager final : public Singleton<GameManager> {
public:
    void LoadStandartModePacks(int pack) { OpenPack(StandardMode, pack); }
    void LoadRotationModePacks(int pack) { OpenPack(RotationMode, pack); }
    void LoadSelectLevelPackScene() { Adapter().OpenSelectLevelPacks(); }
    void LoadSelectLevelScene();
    void LoadHomeScene();
    void LoadGameLevel();
    void ClearGameplay();
    void RestartLevel() { LoadGameLevel(); }
    void PlayNextLevel();
    void FinishLevel(int stars);
    void ShowHint();

    void Exit();
    void RateUs();
    void ShareIt();
    void ShowPrivacyPolicy();

    std::string PackKey(int pack) const;
    std::string LevelKey(int level) const; // in the current pack
    const Level* CurrentTemplate() const;  // none outside the mode's packs

    Mode currentMode = StandardMode;
    int currentPack = 1, currentLevel = 1;
    bool soundEnabled = true;
    std::string TotalCollectStars; // key of the stars to report, which are those of the pack that StartGame opened
    Ref<Board> CurrentGameLevelObj;

private:
    HandleUnblockTheBallBehaviour& Adapter() const { return *Get<HandleUnblockTheBallBehaviour>(); }
    void OnCreate() override;
    void OpenPack(const Mode& mode, int pack);
    void ShowLevelCompletedDialog(int stars);
    void SetHintCountText();

    Needed<Levels> _levels;
    Needed<Object> _board, _play;
    Ref<Object> _field;
    Needed<Text> _hintText, _levelText;

    DESCRIBE(GameManager, Singleton<GameManager>, _levels, _board, _play, _field, _hintText, _levelText,
             LoadStandartModePacks, LoadRotationModePacks, LoadSelectLevelPackScene, LoadSelectLevelScene,
             LoadHomeScene, RestartLevel, PlayNextLevel, ShowHint, Exit, RateUs, ShareIt, ShowPrivacyPolicy)
};

}
