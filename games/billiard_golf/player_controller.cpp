#include "player_controller.h"
#include "aim_line.h"
#include "engine/motion/tween.h"
#include "engine/physics/body.h"
#include "engine/physics/physics.h"
#include "engine/scene/screen.h"
#include "engine/ui/input.h"
#include "game_manager.h"
#include "games/kit/meters.h"
#include <cmath>

namespace BilliardGolf {

COMPONENT(PlayerController);

constexpr float Radius = 0.5f;
constexpr float WeakestShot = 0.06f;

static Point3 Level(Point3 way) { return {way._x, 0, way._z}; }

void PlayerController::OnCreate()
{
    rigid = Get<Body3>();
    rigid->SetSleepSpeed(std::sqrt(2 * sleepThreshold));
    _game = BilliardGolf_GameManager::Instance;
    _game->GameStateChanged.Add(this, [this](GameState state, GameState) { OnGameStateChanged(state); });
}

void PlayerController::OnGameStateChanged(GameState state)
{
    if (state == GameState::GameOver)
        _trail->Hide();
    if (state != GameState::Playing)
        return;
    _trail->Show();
    moveNumber = 1;
    ResetPhysics();
}

void PlayerController::ResetPhysics()
{
    rigid->SetVelocity(lastVelocity = {});
    rigid->SetSpin({});
}

void PlayerController::PutAt(Point3 place)
{
    Stop(_sinking);
    Tween::StopAll(*_shell);
    _shell->SetPosition({});
    _shell->SetScale(1);
    Owner().SetPosition(place);
    rigid->SetFree({1, 0, 1}, {}); // it can't rise, so no seam between two platforms makes it hop
    ResetPhysics();
}

void PlayerController::OnFrame()
{
    Roll();
    if (_game->GetGameState() != GameState::Playing)
        return;
    if (moveNumber > 0)
        ReadFinger();
    else if (rigid->IsAsleep() || !CheckPlayerDown())
        _game->Finish(false);
}

// ---- aiming ----

float PlayerController::FullDrag() const { return Length(Screen::Size()) / maxForceOffset; }

float PlayerController::Power() const
{
    const float part = Distance(startTouchPos, endTouchPos) / FullDrag();
    return std::min(part * part, 1.0f);
}

Point3 PlayerController::Aim() const
{
    const Point way = Direction(startTouchPos - endTouchPos);
    return {way._x, 0, way._y};
}

void PlayerController::ReadFinger()
{
    if (Input::Touches().empty())
        return;
    const Touch touch = Input::Touches().front();
    if (touch._phase == TouchPhase::Began && !Input::IsOverUi()) {
        startTouchPos = touch._position;
        isDragging = true;
        Tween::Punch(*_shell, 0.3f);
    }
    if (!isDragging)
        return;
    Dragging(touch._position);
    if (touch._phase == TouchPhase::Ended || touch._phase == TouchPhase::Cancelled)
        EndDrag(touch._phase == TouchPhase::Ended && Time::Scale > 0);
}

void PlayerController::Dragging(Point to)
{
    endTouchPos = to;
    aimLine->Dots().SetPower(Power());
    aimLine->SetDirection(Aim(), Power() <= WeakestShot);
}

void PlayerController::EndDrag(bool shoots)
{
    if (shoots && Power() > WeakestShot)
        Shoot(Aim(), Power());
    isDragging = false;
    aimLine->Dots().SetPower(0);
}

void PlayerController::Shoot(Point3 direction, float power)
{
    rigid->Wake();
    rigid->SetVelocity(direction * (power * maxForce));
    --moveNumber;
    _game->Sounds().PlayHitSound();
}

// ---- rolling ----

void PlayerController::Roll() const
{
    const Point3 way = Level(rigid->Velocity()) * Time::Frame();
    if (Length(way) > 0.001f)
        _shell->SetRotation(TurnAround(Direction(Cross({0, 1, 0}, way)), Length(way) / Radius * 57.3f) *
                            _shell->Rotation());
}

void PlayerController::OnPhysicsStep() { lastVelocity = rigid->Velocity(); }

void PlayerController::HearCollision(const Contact& contact)
{
    if (contact._name.Text().ends_with("Ground"))
        return;
    const Point3 normal = Direction(Level(contact._normal));
    if (Dot(lastVelocity, normal) >= 0) // it has already rebounded from the piece beside this one
        return;
    lastVelocity = Level(lastVelocity - normal * (2 * Dot(lastVelocity, normal))) * bounciness;
    rigid->SetVelocity(lastVelocity);
    _game->Sounds().PlayHitSound();
}

bool PlayerController::CheckPlayerDown()
{
    if (Physics3::Ray(Owner().WorldPosition(), {0, -1, 0}, 30, {._layers = platformMask}))
        return true;
    rigid->SetFree({1, 1, 1}, {});
    rigid->SetVelocity(Direction(rigid->Velocity()) * 5 + Point3{0, -10, 0});
    return false;
}

// ---- the hole ----

void PlayerController::HearTriggerEnter(const Contact& contact)
{
    if (!contact._other || !contact._name.Text().starts_with("hole") || _game->GetGameState() != GameState::Playing)
        return;
    const Point3 middle = Lerp(contact._other->BoundsMin(), contact._other->BoundsMax(), 0.5f);
    _sinking = Start(HandleHoleCollision(middle + Point3{0, Radius, 0}));
}

Routine PlayerController::HandleHoleCollision(Point3 target)
{
    _game->SetGameState(GameState::PreFinish);
    ResetPhysics();
    Owner().SetWorldPosition(target);
    _game->Sounds().PlayHoleSound();
    _game->View().ShakeCamera();
    Burst("Confetti", Owner(), 2.5f);
    Tween::MoveTo(*_shell, {0, -4 * Radius, 0}, 0.5f).Ease(Ease::QuadIn);
    co_await Seconds(1);
    _game->Finish(true);
}

}
