#include "games/shoot_theball/game_manager.h"
#include "engine/motion/tween.h"
#include "engine/physics/physics.h"
#include "engine/sound/speaker.h"
#include "games/host/ui_controller.h"
#include "games/kit/meters.h"
#include "games/shoot_theball/coin_manager.h"
#include "games/shoot_theball/level_manager.h"
#include "shell/language/localized_text.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
#include <utility>

namespace shoot_theball {

/// The harder it lands, the louder.
void BallNode::HearCollision(const Contact& contact)
{
    constexpr float Softest = 1.5f, Loudest = 9;
    if (contact._speed > Softest)
        Get<Speaker>()->PlayOnceAt(_hit, std::min(contact._speed / Loudest, 1.0f));
}

void TargetNode::HearTriggerEnter(const Contact& contact)
{
    if (!contact._object || !contact._object->Get<BallNode>())
        return;
    contact._body->SetDrag(_netDrag);
    contact._body->SetSpinDrag(_netDrag);
    Owner().GetAbove<GameManager>()->callFinishCondition();
}

void PercentageScrollbar::setScrollSize(float size)
{
    _lastSize = size;
    _bar->SetSilently(size);
    _bar->_fill->SetShown(size > 0);
    for (size_t star = size_t(getStarCount()); star < _stars.size(); ++star)
        _stars.at(star)->Hide();
}

int PercentageScrollbar::getStarCount() const
{
    return int(std::ranges::count_if(_starPercentages, [this](float needed) { return needed <= _lastSize; }));
}

void GameManager::OnCreate()
{
    if (LevelManager* levels = LevelManager::instance())
        levels->ResumeGame();
    _gravity = std::exchange(Physics::Gravity, {});
}

void GameManager::OnDisable()
{
    if (!IsShown())
        Physics::Gravity = _gravity;
}

void GameManager::OnStart()
{
    _levelText->SetNumber(*CURRENT_LEVEL + 1);
    WearChosenLooks();
    Start(FallAfterFirstStroke());
}

void GameManager::WearChosenLooks()
{
    CustomizePlayerData chosen;
    chosen.Load();
    const auto item = [&](LookKind kind) { return _customizeDataSetSetting->Item(kind, chosen[kind]); };
    if (const CustomizeNode* ball = item(LookKind::Ball))
        _ballSprite->SetPicture(ball->_image);
    if (const CustomizeNode* brush = item(LookKind::Brusher))
        _brusherSprite->SetPicture(brush->_image);
    if (const CustomizeNode* ink = item(LookKind::Material))
        _pencil->changeInkMaterial(ink->_material.Get());
}

void GameManager::setEnable(bool enable)
{
    SwitchOn(enable);
    _pencil->SwitchOn(enable && !_isInGoal);
}

Routine GameManager::FallAfterFirstStroke()
{
    co_await Until([this] { return _pencil->IsDrawing(); });
    _drawn.Raise();
    co_await Until([this] { return !_pencil->IsDrawing(); });
    Physics::Gravity = _gravity;
    _gravityIsOn = true;
}

void GameManager::OnLateFrame()
{
    if (_gravityIsOn && !_isInGoal)
        checkForReset();
    _percentageScrollbar->setScrollSize(_pencil->getCurrentInkCapacity());
}

void GameManager::checkForReset()
{
    const bool rests = _ball->IsTouching() && Length(_ball->Get<Body>()->Velocity()) < _minBallVelocity;
    const float distance = Distance(_ball->Owner().WorldPosition().Flat(), _target->Owner().WorldPosition().Flat());
    const bool isLosing = !_pencil->IsDrawing() && (rests || distance > _maxBallTargetDistance);
    _losingFor = isLosing ? _losingFor + Time::Frame() : 0;
    if (_losingFor < _gameOverWaitTime)
        return;
    setEnable(false);
    UIController::_uiController->OpenPopup(GamePopups::GameOver, HighestLevel(), 0);
}

void GameManager::callFinishCondition()
{
    if (!IsOn() || std::exchange(_isInGoal, true))
        return;
    _pencil->SwitchOn(false);
    const bool isFirstWin = HighestLevel() == *CURRENT_LEVEL;
    if (isFirstWin)
        GameStore::Add(GameConstants::KeyOfGame(GameConstants::HIGHEST_LEVEL), 1);
    BaseGameBehaviour::KeepResult(HighestLevel(), HighestLevel());
    After(_gameFinishWaitTime, [this] { finishFunction(); });
    if (isFirstWin)
        _coinManager->addCoin(GetPrizeCoins(_percentageScrollbar->getStarCount()));
    AudioController::Current().PlayCoinCollected();
    Burst("Confetti", _target->Owner(), 1.2f);
    Tween::Punch(_target->Owner(), 0.15f);
    _scored.Raise();
}

int GameManager::GetPrizeCoins(int stars) const { return _prizes.at(size_t(std::clamp(stars, 0, 3))); }

void GameManager::finishFunction()
{
    const int highest = HighestLevel();
    AudioController::Current().PlayVictoryMsg();

    const auto close = [highest] {
        UIController::_uiController->OnQuitFunctions();
        UIController::_uiController->GameFinish(highest, highest);
    };
    const auto next = [this, highest] {
        *CURRENT_LEVEL = highest;
        RestartSoon();
    };
    UIManager::LoadUI<CustomPopup>(true).Show(
        {._showsStars = true, ._leadsOn = highest < TOTAL_LEVELS, ._stars = _percentageScrollbar->getStarCount()},
        While(this, close), While(this, [this] { RestartSoon(); }), While(this, next));
}

void GameManager::RestartSoon()
{
    UIController::_uiController->OnQuitFunctions();
    UIController::_uiController->After(1, "CallMiniGameHandler");
}

/// A level's own panel with stars and a prize, for playing without the host's popup.
class LevelCompleteManager final : public Component {
    void ShowStars(int count)
    {
        _levelCompleteText->SetText(Localized("KEY_LEVEL_NUMBER_COMPLETED") + " " + std::to_string(*CURRENT_LEVEL + 1));
        _prizeText->SetNumber(FirstInScene<GameManager>()->GetPrizeCoins(count));
        for (int star = 0; star < int(_stars.size()); ++star)
            _stars.at(size_t(star))->SetShown(star < count);
        for (const Ref<Object>& object : _hiddenObjects)
            object->Hide();
        Show();
    }

    Ref<Text> _levelCompleteText, _prizeText;
    std::vector<Ref<Object>> _stars, _hiddenObjects;
    DESCRIBE(LevelCompleteManager, Component, _levelCompleteText, _prizeText, _stars, _hiddenObjects, ShowStars)
};

COMPONENT(BallNode);
COMPONENT(TargetNode);
COMPONENT(PercentageScrollbar);
COMPONENT(GameManager);
COMPONENT(LevelCompleteManager);

}
