// Screens of the game's own, for playing it without the host's choice of mission and level.
#include "engine/ui/pointer.h"
#include "games/kit/levels.h"
#include "games/pipes/game_manager.h"
#include <fmt/format.h>

namespace pipes {

static const MissionData& DataOf(int mission) { return PipesMainMenu::instance()._data->FindMissionDataById(mission); }

static std::string StarsScore(const MissionData& mission)
{
    return fmt::format("{} / {}", mission.StarsCount(), 3 * mission.levelsData.size());
}

/// The button of one mission.
class Mission final : public Component {
    void OnEnable() override
    {
        const bool isLocked = _locks && DataOf(ID).isLocked;
        Get<Button>()->SetUsable(!isLocked);
        Find("Lock")->SetShown(isLocked);
        Find<Text>("StarsCount")->SetText(StarsScore(DataOf(ID)));
    }
    void Select() { PipesMainMenu::instance().selectedMission = ID; }

    int ID = 1;
    bool _locks = false;

    DESCRIBE(Mission, Component, ID, _locks, Select)
};

/// The levels of the selected mission, on the kit's pages.
class LevelsTable final : public Component {
    void OnEnable() override
    {
        const MissionData& mission = DataOf(PipesMainMenu::instance().selectedMission);
        std::vector<int> stars;
        for (const LevelData& level : mission.levelsData)
            stars.push_back(level.isLocked ? LevelTile::Locked : level.starsNumber);
        _pages->Fill(stars);
        _starsCount->SetText(StarsScore(mission));
    }
    void LevelButtonEvent(int index) { *CURRENT_LEVEL = index; }

    Ref<LevelPages> _pages;
    Ref<Text> _starsCount;

    DESCRIBE(LevelsTable, Component, _pages, _starsCount, LevelButtonEvent)
};

/// The volumes of music and effects.
class Options final : public Component {
    static constexpr std::string_view MusicKey = "MusicAudioSourceMute", EffectsKey = "SFXAudioSourceMute";
    void OnStart() override
    {
        SetMusicValue(GameStore::GetFloat(MusicKey, _music->Volume()));
        SetSFXValue(GameStore::GetFloat(EffectsKey, _effects->Volume()));
    }
    static void Apply(Speaker& source, Slider& slider, std::string_view key, float volume)
    {
        source.SetVolume(volume);
        slider.SetSilently(volume);
        GameStore::Set(key, volume);
    }
    void SetMusicValue(float volume) { Apply(*_music, *musicSlider, MusicKey, volume); }
    void SetSFXValue(float volume) { Apply(*_effects, *sfxSlider, EffectsKey, volume); }

    Ref<Speaker> _music, _effects;
    Ref<Slider> musicSlider, sfxSlider;

    DESCRIBE(Options, Component, _music, _effects, musicSlider, sfxSlider, SetMusicValue, SetSFXValue)
};

/// Lets a long text roll by, unless a finger holds it.
class AutoScrollRect final : public Component, public HearsDown, public HearsUp {
    void OnStart() override { _content->SetAnchored({0, scrollRange._x}); }
    void OnFrame() override
    {
        const float y = _content->Anchored()._y + (isPointerDown ? 0 : autoScrollSpeed * Time::Frame());
        _content->SetAnchored({0, y > scrollRange._y ? scrollRange._x : y < scrollRange._x ? scrollRange._y : y});
    }
    void HearDown(const PointerEvent&) override { isPointerDown = true; }
    void HearUp(const PointerEvent&) override { isPointerDown = false; }

    Ref<Object> _content;
    Point scrollRange; // lowest, highest
    float autoScrollSpeed = 50;
    bool isPointerDown = false;

    DESCRIBE(AutoScrollRect, Component, _content, scrollRange, autoScrollSpeed)
};

COMPONENT(Mission);
COMPONENT(LevelsTable);
COMPONENT(Options);
COMPONENT(AutoScrollRect);

}
