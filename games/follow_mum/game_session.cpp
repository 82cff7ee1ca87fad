#include "games/follow_mum/game_session.h"
#include "engine/motion/follow.h"
#include "games/follow_mum/characters.h"
#include <algorithm>
#include <cmath>

namespace follow_mum {

COMPONENT(FamilyCamera);
COMPONENT(GameSessionController);

constexpr std::string_view MaxStepCountKey = "MaxStepCount", ChangeDirRateKey = "ChangeDirRate";

void FamilyCamera::Frame(Object& leader, Object& flock)
{
    _leader = &leader;
    _flock = &flock;
    Owner().SetPosition(Goal());
}

Point3 FamilyCamera::Goal() const
{
    const Point3 ahead = _leader->Position(), behind = _flock->Position();
    const float distance = _distance + _widening * Distance(ahead, behind);
    return Lerp(ahead, behind, 0.5f) - Owner().Rotation() * Point3{0, 0, distance};
}

void FamilyCamera::OnLateFrame()
{
    if (_leader && _flock)
        Owner().SetPosition(Glide(Owner().Position(), Goal(), _speed, _smoothTime, Time::Frame()));
}

int GameSessionController::PlayerUnlockedMaxStep() const { return GameStore::GetInt(MaxStepCountKey, _initStepCount); }
float GameSessionController::PlayerChangeDirRate() const
{
    return GameStore::GetFloat(ChangeDirRateKey, _initChangeDirRate);
}

void GameSessionController::OnStart()
{
    Reset();
    _inputHandler->Swiped.Add(this, [this](Point3 swipe) { flock->MoveInDirection(NormalizeWorldVector(swipe)); });
    _inputHandler->Tapped.Add(this, [this] { flock->MoveInDirection(flock->LastMovingDirection()); });
}

void GameSessionController::Reset()
{
    Stop(_turns);
    _sessionOver = false;
    while (_container->ChildCount() > 0)
        _container->Child(0).Destroy();

    leader = Copy(*CharacterManager::instance()->Current().Leader, _container.Get()).Get<LeaderController>();
    leader->envManager = _environmentManager;
    leader->SetPosition(_leaderInitPosition, _leaderInitPosition + Down);
    flock = &Make("Flock", _container.Get()).Add<FlockController>();
    flock->leader = leader;
    flock->CreateFollowers(_initFlockCount, _leaderInitPosition + Down);
    _leaderCam->Frame(leader->Owner(), flock->Owner());

    _environmentManager->Clear();
    _environmentManager->GenerateNextChunk();
}

void GameSessionController::StartNewSession()
{
    Stop(_turns);
    _environmentManager->GenerateNextChunk();
    _turns = Start(PlayTurns());
}

void GameSessionController::StopTurns()
{
    Stop(_turns);
    _sessionOver = true;
    flock->allowToMove = false;
}

void GameSessionController::OnFrame()
{
    const int index = _environmentManager->GetChunkIndex(leader->CurrentIndexPosition());
    while (index >= int(_environmentManager->GeneratedChunks.size()) - _pregeneratedChunk)
        _environmentManager->GenerateNextChunk();
    _environmentManager->DisableChunks(index - 2);
}

Routine GameSessionController::PlayTurns()
{
    co_await Seconds(1);
    for (int turn = 1; !flock->Followers().empty() && SendLeaderAhead(); ++turn) {
        co_await Until([this] { return !leader->IsMoving(); });
        flock->allowToMove = true;
        co_await FollowLeader();
        flock->allowToMove = false;
        if (turn % std::max(_turnPerDifficulty, 1) == 0)
            RaiseDifficulty();
    }
    _sessionOver = true;
    GameOver.Raise();
}

bool GameSessionController::SendLeaderAhead()
{
    const float spread = Random::Number(-_stepRandomPercentage, _stepRandomPercentage);
    leader->maxStepCount = PlayerUnlockedMaxStep();
    leader->minStepCount = int(std::nearbyint((1 + spread) * float(leader->maxStepCount)));
    leader->directionChangeRate = PlayerChangeDirRate();
    leader->occupied = flock->Cells();
    return leader->StartJumpToNextStop();
}

Routine GameSessionController::FollowLeader()
{
    const Cell behindMum = leader->RecentJumpHistory.end()[-2];
    while (!flock->Followers().empty() && flock->Position() != behindMum) {
        const Cell known = flock->Position();
        co_await Until([this, known] { return flock->Position() != known; });
        if (leader->IsPositionOnRecentPath(flock->Position()))
            leader->ActivatePosition(flock->Position());
        else
            flock->RemoveFirstFollower();
    }
}

void GameSessionController::RaiseDifficulty()
{
    GameStore::Set(MaxStepCountKey, std::min(PlayerUnlockedMaxStep() + _maxStepIncreasePerDifficulty, _maxStepCount));
    GameStore::Set(ChangeDirRateKey,
                   std::min(PlayerChangeDirRate() + _changeDirRateIncreasePerDifficulty, _maxChangeDirRate));
}

Routine GameSessionController::AutoInput()
{
    while (!_sessionOver) {
        if (flock->allowToMove && !flock->IsMoving())
            flock->MoveInDirection(leader->GetNextPosition() - flock->Position());
        co_await NextFrame();
    }
}

}
