// Parts for the game's own menus between levels. The levels count from 1 there.
#include "core/extensions/collections.h"
#include "engine/sound/speaker.h"
#include "engine/ui/image.h"
#include "games/find_differences/game_manager.h"
#include "games/host/game_launcher.h"
#include "games/kit/scenery/pressable.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
#include <cstdlib>

namespace find_differences {

static void Open(int level)
{
    *CURRENT_LEVEL = level;
    UIController::_uiController->OnQuitFunctions();
    MiniGameHandler::instance()->RestartLevel();
}

/// The icon of a level. The object's name is the level's number. The object's Image shows a lock until the level opens.
class LevelSelect final : public Component, public HearsClick {
    void OnStart() override
    {
        const int won = GameStore::GetInt("Level" + std::string(Owner().NameText()), -1);
        _isOpen = won >= 0 || Owner().NameText() == "1";
        Get<Image>()->SetOpacity(_isOpen ? 0 : 1);
        stars->SetPicture(starsSprite.at(size_t(NearestPlace(won, starsSprite.size()))));
    }
    void HearClick(const PointerEvent&) override
    {
        if (_isOpen)
            Open(std::atoi(std::string(Owner().NameText()).c_str()) - 1);
    }

    Ref<Image> stars;
    std::vector<Picture> starsSprite;
    bool _isOpen = false;

    DESCRIBE(LevelSelect, Component, stars, starsSprite)
};

class NextLevel final : public Pressable {
    void OnRelease() override { Open(*CURRENT_LEVEL + 1); }
    DESCRIBE(NextLevel, Pressable)
};

class Restart final : public Pressable {
    void OnRelease() override { Open(*CURRENT_LEVEL); }
    DESCRIBE(Restart, Pressable)
};

class OpenLevel final : public Pressable {
    void OnRelease() override { Open(_level - 1); }
    int _level = 1;
    DESCRIBE(OpenLevel, Pressable, _level)
};

/// A splash that starts the game by itself.
class SplashScreen final : public Component {
    void OnStart() override
    {
        After(2, [] { FirstInScene<GameLauncher>()->OnClickStart(); });
    }
    DESCRIBE(SplashScreen, Component)
};

/// When the child presses the device's back key, asks whether the child wants to leave the game.
class BackAndroid final : public Component, public HearsBack {
    bool HearBack() override
    {
        if (Time::Scale == 0 || UIManager::IsShowingUI<CustomPopup>())
            return false;
        UIController::_uiController->OpenPopup(GamePopups::Quit, 0, 0);
        return true;
    }
    DESCRIBE(BackAndroid, Component)
};

class Owl final : public Component {
    void SoundPlay()
    {
        if (Random::Chance(0.5f))
            Get<Speaker>()->Play();
    }
    DESCRIBE(Owl, Component, SoundPlay)
};

COMPONENT(LevelSelect);
COMPONENT(NextLevel);
COMPONENT(Restart);
COMPONENT(OpenLevel);
COMPONENT(SplashScreen);
COMPONENT(BackAndroid);
COMPONENT(Owl);

}
