#include "games/frog_tap/player_control.h"
#include "engine/draw/line.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/physics/collider.h"
#include "engine/ui/input.h"
#include "games/frog_tap/game_controller.h"
#include "games/host/sound/audio_controller.h"
#include <algorithm>
#include <cmath>

namespace frog_tap {

COMPONENT(PlayerControl);
COMPONENT(EndTongueBehaviour);

struct Pace {
    float _pointer; // degrees a second
    float _sinking;
};
constexpr Pace PaceByDifficulty[] = {{110, 0.1f}, {150, 0.2f}, {200, 0.3f}};

static LevelManager& Level() { return *GameController::instance()._levelManager; }

void PlayerControl::OnCreate()
{
    const Pace pace = PaceByDifficulty[UIController::_uiController->GetDifficultyIndex()];
    _speedIndicator = pace._pointer;
    _speedPlatform = pace._sinking;
    _startPosition = Owner().WorldPosition();
    BackToStart();
    // At first the frog aims at the right wall. If it aimed down, a child's hasty first tap would hit the spikes.
    _angle = -90;
}

void PlayerControl::Enter(State state)
{
    _state = state;
    _indicatorTransform->SetShown(IsAiming());
    _bodyTop->SetAngle(IsTongueFlying() ? 50 : 0);
    _endTongue->Get<Collider>()->SwitchOn(IsTongueFlying());
    const bool showsTongue = IsTongueFlying() || state == State::Travelling;
    _endTongue->SetShown(showsTongue);
    _lineRenderTongue->SetShown(showsTongue);
}

void PlayerControl::DisableCharacter()
{
    StopAll();
    _isSinking = false;
    Enter(State::Resting);
}

void PlayerControl::BackToStart()
{
    PlatformBehaviour& start = *Level()._startPlatform;
    start.Halt();
    start.Owner().SetPosition(start._startPosition);
    Owner().SetWorldPosition(_startPosition);
    SitOn(start);
    DisableCharacter();
    Get<Animator>()->SetBool("IsDeath", false);
    Burst("Puff", Owner());
}

void PlayerControl::SitOn(PlatformBehaviour& platform)
{
    _currentPlatform = &platform;
    _seat = Owner().WorldPosition() - platform.Owner().WorldPosition();
    _indicatorTransform->SetAngle(_angle = 180);
}

Point3 PlayerControl::Aim() const
{
    const Point way = DirectionOf(_angle + 90);
    return {way._x, way._y, 0};
}

void PlayerControl::OnFrame()
{
    if (Time::Scale == 0)
        return;
    const auto& touches = Input::Touches();
    if (IsAiming() && touches.size() == 1 && touches.front()._phase == TouchPhase::Began && !Input::IsOverUi())
        LaunchTongue();
    if (IsAiming() && !GameController::instance().TapAt(PointsAtNextPlatform()))
        _indicatorTransform->SetAngle(_angle += _speedIndicator * Time::Frame());
    if (IsTongueFlying())
        MoveTongue();
    if (_isSinking) {
        Object& platform = _currentPlatform->Owner();
        platform.SetWorldPosition(platform.WorldPosition() - Point3{0, _speedPlatform * Time::Frame(), 0});
    }
}

void PlayerControl::OnLateFrame()
{
    if (_state != State::Travelling && !IsDizzy())
        Owner().SetWorldPosition(_currentPlatform->Owner().WorldPosition() + _seat);
    _lineRenderTongue->SetPoints({Owner().WorldPosition(), _endTongue->WorldPosition()});
}

bool PlayerControl::PointsAtNextPlatform() const
{
    constexpr float NearEnough = 6; // degrees
    const Object* next = Level().Offered();
    const Point way = next ? (next->WorldPosition() - Owner().WorldPosition()).Flat() : Point{};
    return next && std::abs(std::remainder(DegreesOf(way) - _angle - 90, 360.f)) < NearEnough;
}

// ---- the tongue ----

void PlayerControl::LaunchTongue()
{
    GameController::instance().HideGameInstructions();
    _tongueOut = 0;
    Enter(State::TongueOut);
    GameAudio().PlayEffect(_launchTongueSFX);
}

void PlayerControl::MoveTongue()
{
    // In a slow frame the tongue must not jump through a platform.
    constexpr float LongestStride = 0.4f;
    const float stride = std::min(_speedTongue * Time::Frame(), LongestStride);
    _tongueOut += _state == State::TongueOut ? stride : -stride;
    _endTongue->SetPosition(Aim() * _tongueOut);
    if (_tongueOut < 0)
        Enter(State::Aiming);
}

void EndTongueBehaviour::HearTriggerEnter(const Contact& contact)
{
    if (contact._object)
        Owner().GetAbove<PlayerControl>()->TongueTouched(*contact._object);
}

void PlayerControl::TongueTouched(Object& other)
{
    if (!IsTongueFlying())
        return;
    const std::string_view name = other.NameText();
    if (name == "Wall_left" || name == "Wall_right")
        Enter(State::TongueBack);
    else if (name == "Spikes_top" || name == "Spikes_bottom")
        MoveCharacterToUP(other, false);
    else if (&other == Level().Offered())
        MoveCharacterToUP(other, true);
    else if (FlyBehaviour* fly = other.GetAbove<FlyBehaviour>(); fly && !fly->HasLeft()) {
        Burst("Sparkle", other);
        fly->FlyDead();
        GameController::instance().IncreaseFlies(1);
        AudioController::Current().PlayCoinCollected();
    }
}

// ---- the way up ----

void PlayerControl::MoveCharacterToUP(Object& target, bool isPlatform)
{
    _isSinking = false;
    Enter(State::Travelling);
    const Point3 goal{_endTongue->WorldPosition()._x, target.WorldPosition()._y + 0.5f, 0};
    if (isPlatform) {
        if (FlyBehaviour* fly = target.GetBelow<FlyBehaviour>())
            fly->FlyHidden();
        target.SetParent(Owner().Parent(), Keep::World);
        Level().PlacePlatform();
    } else
        AudioController::Current().PlayError();
    Start(Travel(goal, target.Get<PlatformBehaviour>()));
}

Routine PlayerControl::Travel(Point3 goal, Ref<PlatformBehaviour> platform)
{
    const Point3 tip = _endTongue->WorldPosition();
    const float nearEnough = std::sqrt(platform ? 0.001f : 0.8f);
    while (Distance(Owner().WorldPosition(), goal) > nearEnough) {
        Owner().SetWorldPosition(Lerp(Owner().WorldPosition(), goal, Time::Frame() * _characterSpeed));
        _endTongue->SetWorldPosition(Owner().WorldPosition()._y > tip._y && platform ? Owner().WorldPosition() : tip);
        co_await Seconds(0);
    }
    if (platform)
        Land(*platform);
    else
        CharacterDead();
}

void PlayerControl::Land(PlatformBehaviour& platform)
{
    GameController::instance().IncreaseScore();
    GameAudio().PlayEffect(_scoreSFX, 0.6f);
    Tween::Punch(*_bodyTop->Parent(), 0.25f);
    Level().Container().SlideIn();
    _currentPlatform->MoveDown(true);
    platform.MoveDown(false);
    SitOn(platform);
    _isSinking = true;
    Enter(State::Aiming);
}

void PlayerControl::HearTriggerEnter(const Contact& contact)
{
    if (contact._name == "Spikes_bottom" && _isSinking && &contact._own->Owner() == &Owner())
        CharacterDead();
}

void PlayerControl::CharacterDead()
{
    _isSinking = false;
    Enter(State::Dizzy);
    Get<Animator>()->SetBool("IsDeath", true);
    GameAudio().PlayEffect(_crashSFX);
    Burst("Stars", Owner());
    GameController::instance().GameOver();
}

}
