#include "core/arabic/rtl_text.h"
#include "engine/scene/needed.h"
#include "games/kit/levels.h"
#include "games/kit/meters.h"
#include "games/unblock_the_ball/game_manager.h"
#include <fmt/format.h>

namespace unblock_the_ball {

static GameManager& Game() { return *GameManager::instance(); }

/// The levels of the current pack.
class SelectLevel final : public Component {
    void OnEnable() override
    {
        std::vector<int> stars;
        for (int level = 1; level <= Game().currentMode.maxLevels; ++level) {
            const std::string key = Game().LevelKey(level);
            const int won = ReadOrCreate(key + "stars", 0);
            stars.push_back(ReadOrCreate(key, level == 1) == 1 ? won : LevelTile::Locked);
        }
        panel->Fill(std::move(stars));
        const bool turns = Game().currentMode.levelMode == RotationMode.levelMode;
        _slidingMark->SetShown(!turns);
        _turningMark->SetShown(turns);
    }
    void Choose(int index) { LoadLevel(index + 1); }
    void LoadLevel(int level)
    {
        Game().currentLevel = level;
        Game().LoadGameLevel();
    }

    Needed<LevelPages> panel;
    Needed<Object> _slidingMark, _turningMark;

    DESCRIBE(SelectLevel, Component, panel, _slidingMark, _turningMark, Choose)
};

/// The packs of the current mode.
class SelectLevelPack final : public Component {
    void OnEnable() override
    {
        Object& panel = *Find("ButtonsPanel");
        while (panel.ChildCount() > 0)
            panel.Child(0).Destroy();
        for (int pack = 1; pack <= Game().currentMode.maxPacks; ++pack)
            Fill(Copy(*buttonPrefab, &panel), pack);
    }
    void Fill(Object& button, int pack)
    {
        const std::string key = Game().PackKey(pack);
        const bool isOpen = ReadOrCreate(key, pack == 1) == 1;
        button.Find("Unlocked")->SetShown(isOpen);
        button.Find("Locked")->SetShown(!isOpen);
        button.Find("PackCompleted")->SetShown(ReadOrCreate(key + "completed", 0) == 1);
        button.Find<Text>("PackName")->SetText(fmt::format("{} # {}", RtlText::LookUp("KEY_UNBLOCK_PACK"), pack));
        button.Find<Text>("Unlocked/StarsCollectedText")
            ->SetText(fmt::format("{}/{}", ReadOrCreate(key + "stars", 0), 3 * Game().currentMode.maxLevels));
        button.Get<Button>()->SetUsable(isOpen);
        button.Get<Button>()->_click.Add(this, [pack] {
            Game().currentPack = pack;
            Game().LoadSelectLevelScene();
        });
    }

    Needed<Object> buttonPrefab;

    DESCRIBE(SelectLevelPack, Component, buttonPrefab)
};

// ---- for playing without the host's popups ----

class LevelCompletedDialog final : public Component {
    void ShowStars(int count)
    {
        for (size_t i = 0; int(i) < count && i < stars.size(); ++i)
            After(timeStep * float(i), [this, i] { Light(i); });
    }
    void Light(size_t index)
    {
        const SoundManager& sounds = *SoundManager::instance();
        Burst("Sparkle", stars.at(index)->Owner());
        if (stars.at(index)->_picture._file == star._file)
            return;
        stars.at(index)->SetPicture(star);
        if (index == 1)
            GameAudio().PlaySecondarySFXSound(sounds.star2Sound);
        else
            GameAudio().PlayPrimarySFXSound(index == 0 ? sounds.star1Sound : sounds.star3Sound);
    }
    void RestartGame() { Game().LoadGameLevel(); }
    void OpenLevelSelection() { Game().LoadSelectLevelScene(); }
    void OpenNextLevel() { Game().PlayNextLevel(); }

    Picture star;
    std::vector<Ref<Image>> stars;
    float timeStep = 0.5f;

    DESCRIBE(LevelCompletedDialog, Component, star, stars, timeStep, ShowStars, RestartGame, OpenLevelSelection,
             OpenNextLevel)
};

/// Only shows whether the sound is on. The child switches the sound in the settings that all games share.
class SoundButton final : public Component {
    void OnStart() override { ShowAs(ReadOrCreate(soundSetting, 1) == 1); }
    void LoadSoundButtonImage() { ShowAs(Game().soundEnabled); }
    void ShowAs(bool isOn) { Get<Image>()->SetPicture(isOn ? soundButtonEnabled : soundButtonDisabled); }

    Picture soundButtonEnabled, soundButtonDisabled;
    std::string soundSetting{Identifiers::PLAYER_PREFS_SOUND};

    DESCRIBE(SoundButton, Component, soundButtonEnabled, soundButtonDisabled, soundSetting, LoadSoundButtonImage)
};

COMPONENT(SelectLevel);
COMPONENT(SelectLevelPack);
COMPONENT(LevelCompletedDialog);
COMPONENT(SoundButton);

}
