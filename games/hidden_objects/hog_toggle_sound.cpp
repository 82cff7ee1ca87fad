#include "engine/draw/graphic.h"
#include "engine/sound/speaker.h"
#include "engine/ui/pointer.h"
#include "games/host/store/game_store.h"

namespace hidden_objects {

/// A button that turns one speaker off and on again, and remembers it.
class HOGToggleSound final : public Component, public HearsClick {
public:
    void HearClick(const PointerEvent&) override { ToggleSound(); }

private:
    void OnCreate() override
    {
        const Object* tagged = soundObject ? nullptr : FindTagged(soundObjectTag);
        if (tagged)
            soundObject = tagged->Get<Speaker>();
        currentState = GameStore::GetFloat(playerPref, soundObject ? soundObject->Volume() : defaultVolume);
        SetSound();
    }

    void ToggleSound()
    {
        currentState = currentState == defaultVolume ? 0 : defaultVolume;
        SetSound();
    }

    void SetSound()
    {
        GameStore::Set(playerPref, currentState);
        Get<Graphic>()->SetOpacity(currentState == defaultVolume ? 1 : 0.5f);
        if (soundObject)
            soundObject->SetVolume(currentState);
    }

    void StartSound()
    {
        if (soundObject)
            soundObject->Play();
    }

    Name soundObjectTag = "GameController";
    Ref<Speaker> soundObject;
    std::string playerPref = "SoundVolume";
    float defaultVolume = 1, currentState = 1;

    DESCRIBE(HOGToggleSound, Component, soundObjectTag, soundObject, playerPref, defaultVolume, ToggleSound, StartSound)
};

COMPONENT(HOGToggleSound);

}
