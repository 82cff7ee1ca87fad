#include "games/draw_to_feed/game_controller.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/motion/tween.h"
#include "engine/scene/numbers.h"
#include "engine/scene/screen.h"
#include "games/draw_to_feed/screen_shot_capture.h"
#include "games/host/game_launcher.h"
#include "games/host/guide/guide.h"
#include "shell/language/localized_text.h"
#include <algorithm>
#include <utility>

namespace draw_to_feed {

class HLPsplash final : public GameLauncher {
    LaunchRules Rules() const override
    {
        return {._prefix = "HLP", ._firstInput = FirstInput::Touch, ._level = &*CURRENT_LEVEL, ._stepsBack = true};
    }
    DESCRIBE(HLPsplash, GameLauncher)
};

COMPONENT(HLPsplash);
COMPONENT(Toast);
COMPONENT(GameController);

void Toast::Say(std::string_view text)
{
    _infoText->SetText(text);
    Show();
    StopAll();
    After(2.5f, [this] { Hide(); });
}

// ---- the start ----

void GameController::OnCreate()
{
    Singleton::OnCreate();
    Time::PhysicsStep = 1 / 60.0f;
    *CURRENT_LEVEL = std::max(*CURRENT_LEVEL, 0);
    _levelNumber = *CURRENT_LEVEL + 1;
    GameStore::Set(LEVEL_IN_GAME, _levelNumber);
    LayOutField();
    loadLevel();
}

void GameController::loadLevel()
{
    Object& level = CopyTo(*_levels.at(std::min(size_t(*CURRENT_LEVEL), _levels.size() - 1)), &Owner(), {});
    level.SetScale(1.5f);
    _currentLevel = level.Get<Level>();
}

void GameController::LayOutField()
{
    constexpr float ReferenceWidth = 887, Bar = 105;
    const float ratio = Screen::Height() / Screen::Width(), height = ratio * ReferenceWidth;
    const bool isUpright = ratio > 1.77f;
    Camera::Main()->_size = isUpright ? height / 1920 * 5 : 5 * 7.6666665f / ((height - Bar) * 10 / height);
    _edges->Owner().SetWorldPosition({0, 10 / height * (isUpright ? height / 2 - 736 - Bar : -Bar / 2), 0});
}

void GameController::OnStart()
{
    _levelText->SetNumber(std::min(_levelNumber, TOTAL_LEVEL));
    _drawingManager->_touchMoved.Add(this, [this] { onTouchMove(); });
    _drawingManager->_touchLifted.Add(this, [this] { onTouchUp(); });
    _edges->_met.Add(this, [this] { onCharacterMeetEdges(); });
    _currentLevel->_target->Get<CharacterTrigger>()->_met.Add(this, [this] { onCharacterMeetTarget(); });
    Start(ServeFood());

    TutorialSetting& hint = *_currentLevel->_tutorialSetting;
    if (const int ink = hint.InkOfDashes(); ink > 0)
        _limitInk = int(ink / 0.3);
    ShowInk(1);
    hint.ShowDashes(false);
    if (*HintedLevel == _levelNumber || hint._tutorialType == TutorialType::Auto)
        showTutorial();
}

Object& GameController::PlayEffect(const Object& effect, Point3 at) { return CopyTo(effect, &Owner(), at); }

Routine GameController::ServeFood()
{
    Object& food = *_currentLevel->_target;
    food.Hide();
    PlayEffect(*_effectTargetShow, food.WorldPosition()).DestroyAfter(2);
    PlayEffect(*_effectTargetShow2, food.WorldPosition() - Point3{0, 0.044089f, 0}).DestroyAfter(2);
    co_await Seconds(2);
    food.Show();
}

// ---- hints ----

void GameController::showTutorial()
{
    constexpr int LevelsWithPen[] = {1, 5, 8};
    _highLightHint->Hide();
    _currentLevel->_tutorialSetting->ShowDashes(true);
    if (std::ranges::count(LevelsWithPen, _levelNumber) > 0)
        _currentLevel->_tutorialSetting->StartTutorial();
}

/// If the child stops playing before it has drawn anything, the pen shows again how to draw the line.
void GameController::OnFrame()
{
    if (!_isReleased && HasStopped())
        _currentLevel->_tutorialSetting->RepeatTutorial();
}

bool GameController::MayHaveHint()
{
    constexpr int LastWithHint = 15;
    if (_levelNumber > LastWithHint)
        showToast(Localized("KEY_FEED_NO_VIDEO"));
    return _levelNumber <= LastWithHint;
}

void GameController::setHintAndReload()
{
    if (MayHaveHint())
        *HintedLevel = _levelNumber;
}

void GameController::getHint()
{
    _highLightHint->Hide();
    setHintAndReload();
    if (*HintedLevel == _levelNumber)
        showTutorial();
}

// ---- ink ----

void GameController::ShowInk(float left)
{
    _inkBar->SetSilently(left);
    _inkNumber->SetText(std::to_string(RoundToWhole(left * 100)) + "%");
}

void GameController::onTouchMove()
{
    if (_isDecided)
        return;
    _inkWithStroke = _usedInk + InkHelper::drawingManagerLineToInk(_drawingManager->PointCount());
    const float left = std::max(1 - InkHelper::Fraction(_inkWithStroke, _limitInk), 0.0f);
    ShowInk(left);
    if (left == 0)
        Lose(std::min(*CURRENT_LEVEL, TOTAL_LEVEL));
}

void GameController::onTouchUp()
{
    if (_isDecided)
        return;
    _usedInk = _inkWithStroke;
    if (_drawingManager->PointCount() > 0 && !std::exchange(_isReleased, true))
        _currentLevel->Release();
}

// ---- the end ----

void GameController::onCharacterMeetTarget()
{
    if (std::exchange(_isDecided, true))
        return;
    const Point3 food = _currentLevel->_target->WorldPosition();
    const int passed = std::min(_levelNumber, TOTAL_LEVEL);
    UIController::KeepResult(passed, passed); // the time may run out before the popup
    screenShotAni();
    PlayEffect(*_effectTargetHide, food).DestroyAfter(3);
    PlayEffect(*_effectTargetBomb, food + Point3{0, 0.2f, 0});
    AudioController::Current().PlayCoinCollected();
    _currentLevel->_target->Destroy();
    _currentLevel->_character->Get<Body>()->SetDrag(4); // the character stays there to chew
    Tween::Punch(*_currentLevel->_character->Find("Face"), 0.35f, 1, 5);
    After(1.1f, [this] { showWinDialog(); });
}

void GameController::showWinDialog()
{
    GameDataManager::finishLevel(GameStore::GetInt(LEVEL_IN_GAME, 1), UsedInkFraction());
    _drawingManager->SwitchOn(false);
    const int next = ++*CURRENT_LEVEL;
    GameStore::Set(GameConstants::KeyOfGame(GameConstants::HIGHEST_LEVEL), next);
    UIController& host = *UIController::_uiController;
    host.stars = InkHelper::usedInkToStars(UsedInkFraction());
    if (next < TOTAL_LEVEL)
        host.OpenPopup(GamePopups::LevelComplete, next, next);
    else
        host.CreateCustomPopup({._showsScore = true, ._score = TOTAL_LEVEL}, TOTAL_LEVEL);
}

void GameController::onCharacterMeetEdges()
{
    if (_isDecided)
        return;
    PlayEffect(*_effectCharacterBomb, _currentLevel->_character->WorldPosition());
    _currentLevel->_character->Destroy();
    Lose(0);
}

void GameController::Lose(int reportedLevel)
{
    _isDecided = true;
    _drawingManager->SwitchOn(false);
    UIController::_uiController->OpenPopup(GamePopups::GameOver, reportedLevel, reportedLevel);
}

void GameController::screenShotAni()
{
    const Point size = Screen::Pixels();
    if (Window::IsOpen())
        Start(ScreenShotCapture::zipAndSave(_levelNumber, Camera::Main()->Picture(int(size._x), int(size._y))));
}

}
