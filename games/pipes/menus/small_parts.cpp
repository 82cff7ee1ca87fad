#include "engine/scene/needed.h"
#include "engine/ui/slider.h"
#include "games/host/store/game_store.h"
#include "games/pipes/audio_sources.h"

namespace pipes {

/// The volumes of music and effects.
class Options final : public Component {
    void OnStart() override
    {
        SetMusicValue(_sources->MusicAudioSource->Volume());
        SetSFXValue(_sources->SFXAudioSource->Volume());
    }
    static void Apply(Speaker& source, Slider& slider, std::string_view key, float volume)
    {
        source.SetVolume(volume);
        slider.SetSilently(volume);
        GameStore::Set(key, volume);
    }
    void SetMusicValue(float volume)
    {
        Apply(*_sources->MusicAudioSource, *musicSlider, AudioSources::musicAudioSourceVolumeKey, volume);
    }
    void SetSFXValue(float volume)
    {
        Apply(*_sources->SFXAudioSource, *sfxSlider, AudioSources::sfxAudioSourceVolumeKey, volume);
    }

    Ref<AudioSources> _sources;
    Needed<Slider> musicSlider, sfxSlider;

    DESCRIBE(Options, Component, _sources, musicSlider, sfxSlider, SetMusicValue, SetSFXValue)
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

    Needed<Object> _content;
    Point scrollRange; // lowest, highest
    float autoScrollSpeed = 50;
    bool isPointerDown = false;

    DESCRIBE(AutoScrollRect, Component, _content, scrollRange, autoScrollSpeed)
};

/// Adds those of its objects that the scene doesn't have yet.
class SingletonManager final : public Component {
    void OnCreate() override
    {
        for (const Ref<Object>& packed : values)
            if (!FindObject(packed->NameText()))
                CopyTo(*packed, &Owner(), {});
    }

    std::vector<Ref<Object>> values;

    DESCRIBE(SingletonManager, Component, values)
};

class StarsEffect final : public Component {
    void CreateStarsEffect()
    {
        const Point3 here = Owner().WorldPosition();
        Object& effect = Copy(*_effect, starsEffectParent ? starsEffectParent.Get() : &Owner());
        effect.SetWorldPosition({here._x, here._y, starEffectZPosition});
        effect.SetAngles({0, 180, 0});
    }

    Needed<Object> _effect;
    Ref<Object> starsEffectParent;
    float starEffectZPosition = 0;

    DESCRIBE(StarsEffect, Component, _effect, starsEffectParent, starEffectZPosition, CreateStarsEffect)
};

COMPONENT(Options);
COMPONENT(AutoScrollRect);
COMPONENT(SingletonManager);
COMPONENT(StarsEffect);

}
