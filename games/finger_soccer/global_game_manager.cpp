#include "global_game_manager.h"
#include "ball_manager.h"
#include "core/extensions/collections.h"
#include "engine/draw/camera.h"
#include "engine/motion/tween.h"
#include "engine/scene/tried.h"
#include "games/host/guide/guide.h"
#include "games/kit/chance.h"
#include "games/kit/meters.h"
#include "handle_finger_soccer_behavior.h"
#include "opponent_ai.h"
#include "penalty_controller.h"
#include "rules/stored.h"
#include "rules/tournament.h"
#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <utility>

namespace FingerSoccer {

COMPONENT(GlobalGameManager);

constexpr float MatchLengths[] = {180, 300, 480};
constexpr float StrongestPass = 24;
constexpr Side Sides[] = {Side::First, Side::Second};
enum Winner { Child, Computer, FirstOfTwo, SecondOfTwo, Nobody };

static Side Other(Side side) { return side == Side::First ? Side::Second : Side::First; }

int GlobalGameManager::TeamOf(Side side) const
{
    if (side == Side::First)
        return GameStore::GetInt(Stored::PlayerFlag);
    return GameStore::GetInt(_isTwoPlayers ? Stored::Player2Flag : Stored::OpponentFlag, 1);
}

TeamSettings GlobalGameManager::SettingsOf(Side side) const
{
    return TeamsManager::getTeamSettings(
        GameStore::GetInt(side == Side::First ? Stored::PlayerFlag : Stored::Player2Flag));
}

// ---- the beginning ----

void GlobalGameManager::OnCreate()
{
    instance = this;
    _isTwoPlayers = player2Team && Stored::IsSet(Stored::GameMode);
    if (const auto length = size_t(GameStore::GetInt(Stored::GameTime)); length < std::size(MatchLengths))
        gameTimer = MatchLengths[length];
    GameAudio().PlayMusic(crowdBg);
}

void GlobalGameManager::OnStart()
{
    const std::vector<Picture>& fields = Soccer().availableFields;
    field->SetPicture(Stored::IsSet(Stored::IsTournament) ? GameKit::OneOf(fields)
                                                          : InTurn(fields, GameStore::GetInt(Stored::GameField)));

    cpuTeam->SetShown(!_isTwoPlayers);
    if (!IsPenaltyKick()) {
        player2Team->SetShown(_isTwoPlayers);
        displays.at(1)._formationButton->SetShown(_isTwoPlayers);
    }
    for (const Side side : Sides) {
        (side == Side::First ? *playerTeam : SecondTeam()).Dress(TeamOf(side));
        displays.at(size_t(side))._flag->SetPicture(Soccer().FlagOf(TeamOf(side)));
    }
    PlaceAll(Side::First, GameStore::GetInt(_isTwoPlayers ? Stored::Player2Formation : Stored::OpponentFormation), 1);
    roundTurnManager(Side::First);
    After(1.5f, [this] { GameAudio().PlayPrimarySFXSound(startWistle); });
    Start(Chant());
}

void GlobalGameManager::PlaceAll(Side next, int secondFormation, float speed)
{
    if (IsPenaltyKick()) {
        playerTeam->goToPosition(penalties->PlaceOf(next == Side::First), 1);
        cpuTeam->goToPosition(penalties->PlaceOf(next == Side::Second), 1);
        return ball->PutAt(penalties->penaltyKickBallPosition);
    }
    playerTeam->changeFormation(GameStore::GetInt(Stored::PlayerFormation), speed);
    SecondTeam().changeFormation(secondFormation, speed);
    ball->PutAt(ballStartingPosition);
}

Routine GlobalGameManager::Chant()
{
    for (;;) {
        Get<Speaker>()->PlayOnce(GameKit::OneOf(crowdChants));
        co_await Seconds(float(Random::Whole(15, 35)));
    }
}

// ---- clocks ----

void GlobalGameManager::OnFrame()
{
    for (const Side side : Sides)
        displays.at(size_t(side))._goals->SetNumber(RecordOf(side)._goals);
    ShowHint();
    if (gameIsFinished || IsPenaltyKick())
        return;
    RunClock();
    RunTimeBar();
}

void GlobalGameManager::ShowHint() const
{
    constexpr float Pull = 350;
    const SideRecord& first = _records[0];
    const auto fromBall = [this](const Disc* disc) { return Distance(disc->Place(), ball->Owner().Position().Flat()); };
    const Disc& disc = *std::ranges::min(playerTeam->Discs(), {}, fromBall);
    const bool isChildsTurn = IsTurnOf(Side::First) && IsWaitingForShot() && !disc.IsGliding();
    if (!isChildsTurn)
        ExpectNothing();
    hint->Owner().SetShown(isChildsTurn && (HasStoppedAt(first._shoots) || first._shoots == 0));
    const Point from = Camera::Main()->ToScreen(disc.Place()).Flat(),
                away = from - Camera::Main()->ToScreen(ball->Owner().Position()).Flat();
    hint->Lead(from, from + away * (Pull / Length(away)));
}

void GlobalGameManager::RunClock()
{
    timeCounter += Time::Frame();
    const int left = std::max(0, int(std::ceil(gameTimer - timeCounter)));
    timeText->SetText(fmt::format("{:02} : {:02}", left / 60, left % 60));
    if (left == 0)
        manageGameFinishState();
}

void GlobalGameManager::RunTimeBar()
{
    if (!IsWaitingForShot())
        return;
    _timeForShot -= Time::Frame() / (baseShootTime + float(SettingsOf(_turn)._time));
    if (_timeForShot <= 0)
        roundTurnManager(Other(_turn));
    for (const Side side : Sides)
        displays.at(size_t(side))._timeBar->SetScale({IsTurnOf(side) ? _timeForShot : 1, 1, 1});
}

// ---- turns ----

void GlobalGameManager::roundTurnManager(Side next)
{
    if (!IsInPlay())
        return;
    shootHappened = false;
    _timeForShot = 1;
    _turn = next;
    Tween::Punch(displays.at(size_t(next))._flag->Owner(), 0.3f);
    if (next == Side::Second && !_isTwoPlayers)
        cpuTeam->Get<OpponentAI>()->TakeTurn();
}

void GlobalGameManager::CountShot(Side side, float impulse)
{
    ++(impulse > StrongestPass ? RecordOf(side)._shoots : RecordOf(side)._passes);
    Start(managePostShoot(side));
}

Routine GlobalGameManager::managePostShoot(Side shootBy)
{
    shootHappened = true;
    for (float watched = 0; watched < timeStepToAdvanceRound && IsInPlay(); watched += Time::Frame())
        co_await NextFrame();
    if (!IsInPlay())
        co_return; // a goal decides who plays next
    if (IsPenaltyKick()) {
        penalties->updateResultArray(shootBy, false);
        PlaceAll(Other(shootBy), 0, 1);
    }
    co_await Seconds(0.5f);
    roundTurnManager(Other(shootBy));
}

// ---- goals ----

void GlobalGameManager::CountGoal(Side side)
{
    if (IsInPlay())
        Start(managePostGoal(side));
}

Routine GlobalGameManager::managePostGoal(Side goalBy)
{
    goalHappened = true;
    ++RecordOf(goalBy)._goals;
    Tween::Punch(displays.at(size_t(goalBy))._goals->Owner(), 0.6f);
    GameAudio().PlayEffect(GameKit::OneOf(goalSfx));
    GameAudio().PlayPrimarySFXSound(GameKit::OneOf(goalHappenedSfx));
    if (goalBy == Side::First || _isTwoPlayers)
        Burst("Confetti", ball->Owner(), 4);
    co_await Tried(SlideBanner());

    if (IsPenaltyKick())
        penalties->updateResultArray(goalBy, true);
    const int drawn = Random::Whole(0, FormationManager::formations);
    PlaceAll(Other(goalBy), _isTwoPlayers ? GameStore::GetInt(Stored::Player2Formation) : drawn, 0.6f);
    co_await Seconds(3);

    if (RecordOf(goalBy)._goals > goalLimit)
        manageGameFinishState();
    if (gameIsFinished)
        co_return;
    goalHappened = false;
    roundTurnManager(Other(goalBy));
    GameAudio().PlayPrimarySFXSound(startWistle);
}

/// The banner waits beyond the right edge, and leaves by the left one.
Routine GlobalGameManager::SlideBanner()
{
    const Point3 waiting = goalPlane->Position();
    goalPlane->Show();
    co_await Tween::MoveX(*goalPlane, 0, 0.5f).Ease(Ease::SmoothStep);
    co_await Tween::MoveX(*goalPlane, -waiting._x, 0.5f).Ease(Ease::SmoothStep).Delay(0.75f);
    goalPlane->Hide();
    goalPlane->SetPosition(waiting);
}

// ---- the end ----

void GlobalGameManager::manageGameFinishState()
{
    if (std::exchange(gameIsFinished, true))
        return;
    const int lead = RecordOf(Side::First)._goals - RecordOf(Side::Second)._goals;
    const Winner winner = lead == 0       ? Nobody
                          : _isTwoPlayers ? (lead > 0 ? FirstOfTwo : SecondOfTwo)
                                          : (lead > 0 ? Child : Computer);
    const bool isTournament = !_isTwoPlayers && Stored::IsSet(Stored::IsTournament);
    if (winner == Child)
        Soccer().AddWin();
    if (isTournament)
        Tournament::RecordMatch(winner == Child);

    GameAudio().PlayPrimarySFXSound(finishWistle);
    statusTextureObject->SetPicture(statusModes.at(winner));
    continueTournamentBtn->SetShown(isTournament);
    restartBtn->SetShown(!isTournament); // a match played again would count for the next round
    gameStatusPlane->Show();
    if (winner != Computer && winner != Nobody)
        Burst("Confetti", statusTextureObject->Owner(), 3);
}

}
