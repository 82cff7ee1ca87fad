#include "templates/questions/words_games/safari.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/physics/collider.h"
#include "templates/questions/words_games/controls.h"
#include <algorithm>

namespace words_games {

COMPONENT(BubbleBehavior);
COMPONENT(BallController);
COMPONENT(CatapultController);
COMPONENT(OnClickSpriteEvent);
COMPONENT(SafariGameBehavior);

Routine BubbleBehavior::Burst()
{
    constexpr Point3 Score{-27, 25, 0}, Grass{7.5f, -10, 0};
    _bubbleSprite->Hide();
    Get<Collider>()->SwitchOn(false);
    Tween::MoveToWorld(*_textPosition, Score, 2);
    co_await Tween::ScaleTo(*_textPosition, 0, 2);
    _textPosition->Hide();
    Tween::ScaleTo(*_objectSprite, 0, 4);
    Tween::MoveToWorld(*_objectSprite, Grass, 4);
    co_await Seconds(2.1f);
    Destroy();
}

void BallController::OnFrame()
{
    constexpr float Far = 3, Highest = 5.5f;
    const float y = Owner().Position()._y + (_falls ? -_speed : _speed) * Time::Frame();
    Owner().SetPosition({0, y, 0});
    _falls |= y > Highest;
    if (y > Far)
        Owner().SetScale(std::max(Owner().Scale()._x - _shrinking * Time::Frame(), 0.f));
    else if (_falls)
        Destroy();
}

void OnClickSpriteEvent::Play()
{
    if (_animator && !_animationName.empty())
        _animator->Play(_animationName.c_str());
    if (_sound)
        AudioManager::instance()->PlayVOSound(_sound);
}

// ---- the game ----

void SafariGameBehavior::Init(GameActivity& activity, const WordsGameInput& input, GameControlsUI& panel)
{
    WordsGameBehavior::Init(activity, input, panel);
    panel.OnShotButtonPointerDownEvent = While(this, [this] { Draw(); });
    panel.OnShotButtonPointerUpEvent = While(this, [this] { Start(LetGo()); });
}

void SafariGameBehavior::Draw()
{
    _catapultBall->Hide();
    _catapult->SetBool("OnShotDown", true);
    _drawnAt = Time::Now();
}

Routine SafariGameBehavior::LetGo()
{
    if (Time::Now() - _drawnAt > 0.15) {
        _catapult->SetBool("OnShotUp", true);
        co_await Seconds(0.4f);
    } else {
        _catapult->SetBool("OnShotDown", false);
        _catapult->Play("SlingShotAnim");
        co_await Seconds(0.3f);
    }
    _catapult->SetBool("OnShotDown", false);
    _catapult->SetBool("OnShotUp", false);
    WordsGameBehavior::OnShotButtonClick();
    co_await Seconds(4);
    _catapultBall->Show();
}

void SafariGameBehavior::OnWordHit(WordCarrier& carrier)
{
    if (carrier.IsCorrect()) {
        carrier.StopMovement();
        carrier.OnCorrectHit({});
        Start(Explode(_explosionEffect, carrier.Owner().WorldPosition(), _explosionAudio));
    } else {
        carrier.StopForTheTime(0.75f);
        Count(false);
        carrier.OnWrongHit();
    }
}

}
