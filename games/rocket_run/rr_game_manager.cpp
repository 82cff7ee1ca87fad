#include "games/rocket_run/rr_game_manager.h"
#include "engine/scene/screen.h"
#include "engine/ui/input.h"
#include "games/host/game_adapter.h"
#include "games/kit/chance.h"
#include "games/rocket_run/counters.h"
#include "games/rocket_run/enemy.h"
#include "games/rocket_run/player.h"
#include "games/rocket_run/rr_ui_manager.h"
#include "games/rocket_run/scenery.h"

namespace rocket_run {

COMPONENT(RRGameManager);
COMPONENT(ObstaclesGroup);

constexpr float BandHeight = 10;
constexpr float MapWidth = 3; // screens

// ---- the field ----

void RRGameManager::InitObstacles()
{
    ObjectPooler::instance()->ForgetEnemies();
    while (Owner().ChildCount() > 0)
        Owner().Child(0).Destroy();
    Fill(CopyTo(*_groupParent, &Owner(), {}), _shadows); // the rocket begins among shadows, without obstacles
    for (const float band : {1.f, 2.f, -1.f, -2.f})
        MakeNextObstacleGroup(band * BandHeight, false);
}

void RRGameManager::MakeNextObstacleGroup(float y, bool hasEnemies)
{
    Object& group = CopyTo(*_groupParent, &Owner(), {0, y, 0});
    for (const Scatter& scatter : _contents)
        Fill(group, scatter);
    Fill(group, _shadows);
    if (!hasEnemies)
        return;
    const Object& enemy = *GameKit::OneOf(_enemies._prefabs);
    for (int i = 0; i < _enemies._number; ++i) // not put into the group, because enemies leave their band
        ObjectPooler::instance()->AddEnemy(*MakeObstacle(enemy, Owner(), y).Get<Enemy>());
}

void RRGameManager::Fill(Object& group, const Scatter& scatter) const
{
    const Object& prefab = *GameKit::OneOf(scatter._prefabs);
    for (int i = 0; i < scatter._number; ++i) {
        Object& copy = MakeObstacle(prefab, group, 0);
        const float size = GameKit::Within(scatter._size);
        copy.SetScale(copy.Scale() * Point3{scatter._mirrors && Random::Chance(0.5f) ? -size : size, size, 1});
        if (scatter._isSmall)
            copy._name = "SmallObstacle";
    }
}

static bool IsTaken(Point3 place, const Object& parent)
{
    constexpr float Room = 3.5f;
    for (size_t i = 0; i < parent.ChildCount(); ++i)
        if (Distance(parent.Child(i).Position(), place) < Room)
            return true;
    return false;
}

/// Tries a few places to find a free one: fuel under a planet would be a trap.
Object& RRGameManager::MakeObstacle(const Object& prefab, Object& parent, float y) const
{
    const float side = HalfDisplayWidth() * MapWidth - 1;
    Point3 place;
    for (int tries = 0; tries == 0 || (tries < 8 && IsTaken(place, parent)); ++tries)
        place = {Random::Number(-side, side), y + Random::Number(-0.5f, 0.5f) * BandHeight, 0};
    return CopyTo(prefab, &parent, place);
}

void ObstaclesGroup::OnFrame()
{
    const float above = HeightOverCamera(Owner());
    if (std::abs(above) <= 2 * BandHeight)
        return;
    RRGameManager::instance()->MakeNextObstacleGroup(Owner().Position()._y + (above > 0 ? -4 : 4) * BandHeight, true);
    Destroy();
}

// ---- a run ----

/// Begins a run at a press in the middle half of the screen.
void RRGameManager::OnFrame()
{
    const PointerState& finger = Input::Pointer();
    const bool isInBand = std::abs(finger._position._y / Screen::Height() - 0.5f) < 0.25f;
    if (State() == GameState::MENU && RRConstants::StartGame && finger._wentDown && isInBand && !Input::IsOverUi())
        NewGame(true);
}

void RRGameManager::NewGame(bool resetScore)
{
    resetScore ? ScoreManager::instance()->ResetCurrentScore() : ResetField();
    RRUIManager::instance()->SetRunning(true);
    _player->TakeOff();
}

void RRGameManager::ResetField()
{
    WallManager::instance()->ResetWalls();
    _player->ResetPlayer();
    FirstInScene<RRCameraFollowTarget>()->ResetCameraPosition();
    InitObstacles();
}

void RRGameManager::ResetScene()
{
    ResetField();
    RRUIManager::instance()->SetRunning(false);
    ScoreManager& score = *ScoreManager::instance();
    if (score.HasNewHighScore())
        Sounds::Play(&Sounds::_highScore);
    score.UpdateScoreTexts();
    _behaviour->ShowHighScore(score.GetBestScore(), score.GetCurrentScore());
}

}
