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

/// Returns the number that is stored under this key. If there is none, stores `first` and returns it.
int ReadOrCreate(std::string_view key, int first);

struct Mode {
    std::string_view levelMode; // the prefix of all keys under which the mode's progress is stored
    int maxPacks, maxLevels;
    int firstLevel; // an index into Levels::StandardLevelsP1 (level.h)
};
inline constexpr Mode StandardMode{"LP", 2, 10, 0}, RotationMode{"RP", 1, 10, 20};

/// Shows one of the three menus, or none. It also connects the game with games/host, which begins and ends all games.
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

/// Opens packs of levels and single levels, knows which level comes next, and stores the results. Packs and levels are
/// numbered from 1.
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
    std::string LevelKey(int level) const; // the key of a level in the current pack
    // Returns null if the current pack doesn't exist. This happens if a button in a data file asks for a wrong pack.
    const Level* ChosenLevel() const;

    Mode currentMode = StandardMode;
    int currentPack = 1, currentLevel = 1;
    bool soundEnabled = true;
    // Despite the name, this is a key. The number that is stored under this key is the game's result for the school:
    // the child's stars in the pack that fits the game's difficulty. Stars in other packs don't count.
    std::string TotalCollectStars;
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
