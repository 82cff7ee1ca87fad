#include "disc.h"
#include "engine/motion/ease.h"
#include "global_game_manager.h"
#include "handle_finger_soccer_behavior.h"
#include "rules/teams.h"

namespace FingerSoccer {

COMPONENT(OpponentUnitController);
COMPONENT(Team);

bool Disc::IsOnTurn() const { return Match().IsTurnOf(GetSide()); }
void Disc::OnFrame() { selectionCircle->SetShown(IsOnTurn() && Match().IsWaitingForShot()); }

void Disc::HearCollision(const Contact& contact)
{
    if (contact._name == "Ball")
        GameAudio().PlaySecondarySFXSound(unitsBallHit);
}

void Disc::Kick(Point impulse)
{
    Get<Body>()->AddImpulse(impulse);
    GameAudio().PlayEffect(kickSfx);
    Match().CountShot(GetSide(), Length(impulse));
}

void Disc::GlideTo(Point place, float speed)
{
    Stop(_glide);
    _glide = Start(Glide(place, speed));
}

Routine Disc::Glide(Point place, float speed)
{
    const Point from = Place();
    Get<Collider>()->SwitchOn(false);
    for (float t = 0; t < 1;) {
        co_await NextFrame();
        t = std::min(1.f, t + Time::Frame() * speed);
        Get<Body>()->SetVelocity({});
        Owner().SetPosition(Lerp(from, place, Eased(Ease::SmoothStep, t)));
    }
    Get<Collider>()->SwitchOn(true);
}

void Team::Dress(int team) const
{
    for (Disc* disc : Discs())
        disc->Dress(Soccer().FlagOf(team));
}

void Team::changeFormation(int formation, float speed) const
{
    int unit = 0;
    for (Disc* disc : Discs()) {
        const Point mirror{disc->GetSide() == Side::First ? 1.f : -1.f, 1};
        disc->GlideTo(FormationManager::getPositionInFormation(formation, unit++) * mirror, speed);
    }
}

}
