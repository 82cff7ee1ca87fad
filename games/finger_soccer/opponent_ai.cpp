#include "opponent_ai.h"
#include "global_game_manager.h"
#include "rules/computer_aim.h"

namespace FingerSoccer {

COMPONENT(OpponentAI);

void OpponentAI::TakeTurn()
{
    Stop(_shot);
    _shot = Start(Shoot());
}

Routine OpponentAI::Shoot()
{
    co_await Seconds(1 + (Match().IsPenaltyKick() ? Random::Number(2.5f, 5) : 0));
    if (Match().gameIsFinished)
        co_return;

    const std::vector<Disc*> myTeam = Get<Team>()->Discs();
    std::vector<Point> places;
    for (const Disc* disc : myTeam)
        places.push_back(disc->Place());
    const Point ball = target->Position().Flat();
    Disc& bestShooter = *myTeam[ChooseShooter(places, ball)];
    bestShooter.Kick(Impulse(bestShooter.Place(), ball));
}

Point OpponentAI::Impulse(Point shooter, Point ball) const
{
    if (Match().IsPenaltyKick())
        return Direction(AimOfPenalty(ball, discSize) - shooter) * shootPower * 0.95f;
    const Point aim = AimInPlay(shooter, ball, PlayerBasketCenter->Position().Flat(), discSize);
    const float power = shootPower * Match().SettingsOf(Side::Second).PowerFactor();
    return Direction(aim - shooter) * (power >= 40 ? power * 0.82f : power);
}

}
