#include "games/color_master/track_manager.h"
#include "engine/draw/effects/particles.h"
#include "engine/draw/solid.h"
#include "engine/physics/contact.h"
#include "games/color_master/game_behaviour.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/kit/named.h"

namespace color_master {

class Coins final : public Component, public HearsTrigger {
    void OnFrame() override
    {
        Owner().SetRotation(Owner().Rotation() * Turn::ByAngles(_rotationAngle * _speedRotation * Time::Frame()));
    }

    void HearTriggerEnter(const Contact& contact) override
    {
        if (!GameKit::IsNamed(contact, "Player"))
            return;
        Burst("Sparkle", Owner(), 1.5f);
        Hide(); // Renew() shows the coin again when this piece of the road is reused
        ColorMasterGameBehaviour::instance().Earn(3, 0);
        GameAudio().PlaySecondarySFXSound(_coinSound);
    }

    float _speedRotation = 4;
    Point3 _rotationAngle{0, 40, 0};
    Clip _coinSound;

    DESCRIBE(Coins, Component, _speedRotation, _rotationAngle, _coinSound)
};
COMPONENT(Coins);
COMPONENT(TrackManager);

Paint TrackManager::ColorChanger()
{
    std::vector<Paint> unused = _materials;
    Paint gates;
    for (size_t i = 0; i < _wallHolder->ChildCount() && !unused.empty(); ++i) {
        Object& wall = _wallHolder->Child(i);
        const auto drawn = unused.begin() + Random::Whole(0, int(unused.size()));
        wall.Get<Solid>()->SetColour(drawn->_colour);
        wall.Find<Solid>("Sign")->SetPicture(drawn->_sign);
        wall.Find("Sign")->Show();
        if (&wall == _gate.Get())
            gates = *drawn;
        unused.erase(drawn);
    }
    _gate->_name = "Gate";
    return gates;
}

void TrackManager::BurstGate()
{
    _burstEffect->Owner().SetWorldPosition(_gate->WorldPosition());
    _burstEffect->SetColour(_gate->Get<Solid>()->GetColour());
    _burstEffect->Show();
    _gate->Hide();
}

void TrackManager::BringRearToFront()
{
    constexpr int KeptBehind = 1; // the camera still sees it
    if (Owner().Index() <= KeptBehind)
        return;
    Object& road = *Owner().Parent();
    Object& rear = road.Child(0);
    rear.SetPosition(road.Child(road.ChildCount() - 1).Position() + Point3{0, 0, _length});
    rear.MoveLast();
    rear.Get<TrackManager>()->Renew();
}

void TrackManager::Renew()
{
    _gate->Show();
    _burstEffect->Hide();
    for (size_t i = 0; i < _wallHolder->ChildCount(); ++i) {
        _wallHolder->Child(i).Get<Solid>()->SetColour(_unpainted);
        _wallHolder->Child(i).Find("Sign")->Hide();
    }
    for (Coins* coin : Owner().GetAllBelow<Coins>(Hidden::Too))
        coin->Show();
}

}
