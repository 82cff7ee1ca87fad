#include "core/extensions/collections.h"
#include "engine/draw/sprite.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/physics/contact.h"
#include "games/host/sound/mini_game_audio_manager.h"

namespace treasure_miner {

/// A stone that breaks off a turning piece and lands on the floor of the mine.
class Particle final : public Component, public HearsCollision {
    void OnCreate() override
    {
        Owner().SetScale(Random::Number(0.3f, 0.7f));
        Owner().DestroyAfter(5);
        After(0.9f, [this] { Get<Collider>()->SwitchOn(true); });
    }
    void OnStart() override
    {
        Get<Body>()->SetVelocity({Random::Number(-2, 2), Random::Number(2, 5)});
        Get<Body>()->SetSpin(Random::Number(-450, 450));
    }
    void HearCollision(const Contact&) override
    {
        if (_bumps++ < 3)
            GameAudio().PlaySecondarySFXSound(GetRandom(Sounds));
    }

    std::vector<Clip> Sounds;
    int _bumps = 0;

    DESCRIBE(Particle, Component, Sounds)
};

/// A cloud that rises and sinks. Each level begins with a random picture from `Sp`.
class Weather final : public Component {
    void OnCreate() override { Get<Sprite>()->SetPicture(GetRandom(Sp)); }
    void OnFrame() override
    {
        const Point3 at = Owner().Position();
        Moveup = at._y <= _lowest || (Moveup && at._y < _highest);
        Owner().SetPosition(at + Point3{0, (Moveup ? Speed : -Speed) * Time::Frame(), 0});
    }

    std::vector<Picture> Sp;
    float Speed = 1, _lowest = 0, _highest = 13;
    bool Moveup = true;

    DESCRIBE(Weather, Component, Sp, Speed, _lowest, _highest)
};

COMPONENT(Particle);
COMPONENT(Weather);

}
