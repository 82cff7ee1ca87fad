#include "engine/physics/contact.h"
#include "engine/sound/speaker.h"
#include "games/kit/named.h"

namespace CarGame {

static void SoundOnce(Speaker& speaker)
{
    if (speaker.IsPlaying())
        return;
    speaker.SetPitch(Random::Number(1, 1.2f));
    speaker.Play();
}

/// Falls over when a car hits it.
class ConeScript final : public Component, public HearsCollision {
    void HearCollision(const Contact& contact) override
    {
        if (!GameKit::IsNamed(contact, "Car"))
            return;
        if (!ConefallReference)
            return SoundOnce(*Get<Speaker>());
        SoundOnce(*CopyTo(*ConefallReference, Owner().Parent(), Owner().Position(), Owner().Rotation()).Get<Speaker>());
        Destroy();
    }

    Ref<Object> ConefallReference;

    DESCRIBE(ConeScript, Component, ConefallReference)
};
COMPONENT(ConeScript);

class PlaySoundOnImpact final : public Component, public HearsCollision {
    void HearCollision(const Contact& contact) override
    {
        if (contact._tag == Name("Car"))
            SoundOnce(*Get<Speaker>());
    }

    DESCRIBE(PlaySoundOnImpact, Component)
};
COMPONENT(PlaySoundOnImpact);

}
