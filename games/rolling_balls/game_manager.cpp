#include "games/rolling_balls/game_manager.h"
#include "core/extensions/collections.h"
#include "engine/draw/camera.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "engine/sound/speaker.h"
#include "engine/storage/json.h"
#include "engine/ui/input.h"
#include "games/host/game_launcher.h"
#include "games/host/guide/guide.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
#include <cmath>

namespace rolling_balls {

class RollingBallsSplash final : public GameLauncher {
    LaunchRules Rules() const override
    {
        return {._prefix = "RB", ._highscoreIsCoins = true, ._highest = Highest::Level};
    }
    void RestartLevel() override { GameManager::instance()->Clear(); }

    DESCRIBE(RollingBallsSplash, GameLauncher)
};

COMPONENT(RollingBallsSplash);
COMPONENT(LevelNotch);
COMPONENT(GameManager);

static std::string LevelKey() { return GameConstants::KeyOfGame(GameConstants::HIGHEST_LEVEL); }

void GameManager::OnCreate()
{
    Singleton::OnCreate();
    _run.activeLevelIndex = NearestPlace(GameStore::GetInt(LevelKey()), _levelInfos.size());
    _run.numSpheresTotal = _startingBalls;
    _run.numLevelsLeftTillBallIncrease = _numLevelsTillBallIncrease;
}

void GameManager::OnStart()
{
    _balls = Pool(_ball.Get(), Pool::Next::Oldest);
    _floatingScores = Pool(_floatingScore.Get(), Pool::Next::Oldest);
    _hint->SetShown(_run.activeLevelIndex == 0);
    StartLevel(_run.activeLevelIndex, _run.activeLevelObjIndex, _run.numSpheresTotal - _run.numSpheresOut);
}

void GameManager::StartLevel(int levelIndex, int objectIndex, int numSpheresToSpawn)
{
    _run.activeLevelIndex = levelIndex;
    _run.activeLevelObjIndex = objectIndex;
    CreateLevelObjects(objectIndex);
    SpawnSpheres(numSpheresToSpawn);
    _isLevelActive = true;
    _levelNumberText->SetValue(LevelNumber());
    _scoreText->SetValue(_run.score);
    SetLevelNotches();
}

void GameManager::CreateLevelObjects(int activeObjectIndex)
{
    const Point3 next{-_spaceBetweenLevelObjects, 0, 0};
    _levelContainer = &Make("level-container", &Owner());
    _levelContainer->SetPosition(next * -activeObjectIndex);
    for (const LevelData& data : _levelInfos.at(size_t(_run.activeLevelIndex)).LevelDatas()) {
        const int index = int(_mazes.size());
        Maze& maze = *CopyTo(*_maze, _levelContainer.Get(), next * index).Get<Maze>();
        maze.Build(MazeWalls::Of(data, _sizes), _sizes._wallLength, index, _wallMaterial.Get());
        maze._sphereExited.Add(this, [this](Sphere* sphere) { OnSphereExitedLevel(*sphere); });
        _mazes.push_back(&maze);
    }
    CopyTo(*_cylinder, _levelContainer.Get(), next * _mazes.size());
}

void GameManager::ReturnSpheres()
{
    for (const Ref<Sphere>& sphere : _activeSpheres) {
        _balls.Return(sphere->Owner());
        sphere->Owner().SetParent(&Owner(), Keep::Local);
    }
    _activeSpheres.clear();
}

/// Places the balls as a packed block in the middle of the maze.
void GameManager::SpawnSpheres(int count)
{
    ReturnSpheres();
    _run.numSpheresOut = _run.numSpheresTotal - count;
    SetBallsLeftText();
    const float diameter = _ball->Scale()._z;
    const int layers = int(2 * _sizes._wallLength / diameter);
    if (layers < 1 || count < 1)
        return;
    const int inLayer = (count + layers - 1) / layers, side = int(std::ceil(std::sqrt(inLayer)));
    const Point3 first = Point3{1.0f - side, 1.0f - side, layers - 1.0f} / 2;
    for (int number = 0; number < count; ++number) {
        const int layer = number / inLayer, row = number % inLayer / side, column = number % inLayer % side;
        Object& ball = _balls.Take(&ActiveMainLevelObject());
        ball.SetPosition((first + Point3{float(column), float(row), float(-layer)}) * diameter);
        ball.SetRotation({});
        Sphere& sphere = *ball.Get<Sphere>();
        sphere.LevelObjIndex = _run.activeLevelObjIndex;
        sphere.ResetObj();
        sphere.SetMaterial(ColourOfBall(number));
        _activeSpheres.push_back(&sphere);
    }
}

Material* GameManager::ColourOfBall(int number) const
{
    const int increases =
        number <= _startingBalls ? 0 : (number - _startingBalls) / std::max(_numBallsToIncrease, 1) + 1;
    return _ballMaterials.empty() ? nullptr : InTurn(_ballMaterials, increases).Get();
}

void GameManager::SetLevelNotches()
{
    while (_notchContainer->ChildCount() < _mazes.size())
        Copy(*_notch, _notchContainer.Get());
    for (int i = 0; LevelNotch * notch : _notchContainer->GetAllBelow<LevelNotch>(Hidden::Too)) {
        notch->SetShown(i < int(_mazes.size()));
        notch->_active->SetShown(i == _run.activeLevelObjIndex);
        notch->_completed->SetShown(i++ < _run.activeLevelObjIndex);
    }
}

void GameManager::SetBallsLeftText() { _ballsLeftText->SetValue(_run.numSpheresTotal - _run.numSpheresOut); }

void GameManager::OnFrame()
{
    if (HasStopped())
        _hint->Show();
    const PointerState& finger = Input::Pointer();
    if (!TakesInput() || !finger._isDown || Input::IsOverUi() || Time::Scale == 0)
        return _lastFingerAngle.reset();
    const float angle = DegreesOf(finger._position - Screen::Size() / 2);
    if (const float turn = _lastFingerAngle ? ShortestTurn(*_lastFingerAngle, angle) : 0; turn != 0) {
        Object& maze = ActiveMainLevelObject();
        maze.SetAngle(maze.Angles()._z + turn * _rotationMultiplier);
    }
    _lastFingerAngle = angle;
}

/// Many balls fall together, so only one at a time is heard.
void GameManager::Knock(float speed)
{
    constexpr float Softest = 1.5f, Loudest = 12;
    if (speed < Softest || Time::Now() < _nextKnock)
        return;
    _nextKnock = Time::Now() + 0.06;
    Get<Speaker>()->PlayOnceAt(_knock, std::min(speed / Loudest, 1.0f));
}

void GameManager::OnSphereExitedLevel(Sphere& sphere)
{
    AudioController::Current().PlayCoinCollected();
    Tween::Punch(*_carpet, 0.06f);
    _hint->Hide();
    const bool isLast = ++_run.numSpheresOut >= _run.numSpheresTotal;
    SetBallsLeftText();
    _scoreText->SetValue(_run.score += LevelNumber());
    Start(ShowFloatingScoreIncText(sphere.Owner().WorldPosition()));
    sphere.Owner().SetParent(&Owner(), Keep::World);
    sphere.AnimateTo({0, -_spaceBetweenLevelObjects * (_run.activeLevelObjIndex + 1), 0}, [this, isLast] {
        if (isLast)
            Start(NextLevelObject());
    });
}

Routine GameManager::ShowFloatingScoreIncText(Point3 place)
{
    Object& score = _floatingScores.Take(_floatingScoreContainer.Get());
    score.Get<Text>()->SetText("+" + std::to_string(LevelNumber()));
    score.Get<Text>()->SetOpacity(1);
    score.SetWorldPosition(Camera::Main()->ToScreen(place).Flat());
    Tween::MoveY(score, score.Position()._y + 100, 1).Ease(Ease::Linear);
    co_await Tween::FadeTo(score, 0, 0.25f).Delay(0.75f);
    _floatingScores.Return(score);
}

Routine GameManager::NextLevelObject()
{
    AudioController::Current().PlayVictoryMsg();
    Burst("Confetti", *_cheer, 2.5f);
    ++_run.activeLevelObjIndex;
    SetLevelNotches();
    if (_run.activeLevelObjIndex == int(_mazes.size()))
        co_return ActiveLevelCompleted();
    SpawnSpheres(_run.numSpheresTotal);
    _isSliding = true;
    co_await Tween::MoveX(*_levelContainer, _spaceBetweenLevelObjects * _run.activeLevelObjIndex, 1).Ease(Ease::Linear);
    _isSliding = false;
}

void GameManager::KeepLevel(int index)
{
    _run.activeLevelIndex = int(PlaceInTurn(_levelInfos, index));
    GameStore::Set(LevelKey(), _run.activeLevelIndex);
}

void GameManager::ActiveLevelCompleted()
{
    _isLevelActive = false;
    _run.activeLevelObjIndex = _run.numSpheresOut = 0;
    KeepLevel(_run.activeLevelIndex + 1);
    if (--_run.numLevelsLeftTillBallIncrease <= 0 && _run.numSpheresTotal <= _maxNumBalls) {
        _run.numLevelsLeftTillBallIncrease = _numLevelsTillBallIncrease;
        _run.numSpheresTotal = std::min(_run.numSpheresTotal + _numBallsToIncrease, _maxNumBalls);
    }
    BaseGameBehaviour::KeepResult(_run.score, _run.activeLevelIndex);
    ShowResult();
}

void GameManager::ShowResult()
{
    const auto close = [this] {
        UIController::_uiController->OnQuitFunctions();
        UIController::_uiController->GameFinish(_run.score, _run.activeLevelIndex);
    };
    const Ref<CustomPopup> popup = &UIManager::LoadUI<CustomPopup>(true);
    const auto next = [this, popup] {
        if (popup)
            popup->DestroyGameObject();
        Clear();
        StartLevel(_run.activeLevelIndex, 0, _run.numSpheresTotal);
    };
    popup->Show({._showsScore = true, ._leadsOn = true, ._score = _run.score}, While(this, close),
                While(this, [this] { Replay(); }), While(this, next));
}

void GameManager::Replay()
{
    UIController::_uiController->OnQuitFunctions();
    FirstInScene<SplashMenuManager>()->RestartLevel();
    KeepLevel(_run.activeLevelIndex - 1);
    MiniGameHandler::instance()->RestartLevel();
}

void GameManager::Clear()
{
    ReturnSpheres();
    if (_levelContainer)
        _levelContainer->Destroy();
    _mazes.clear();
    _isLevelActive = false;
    _run.activeLevelObjIndex = _run.numSpheresOut = 0;
}

std::string GameManager::Save() const { return ToJson(_run); }

bool GameManager::LoadSave()
{
    const std::optional<std::string> record =
        SaveManager::instance() ? SaveManager::instance()->LoadSave(SaveId()) : std::nullopt;
    return record && FromJson(*record, _run);
}

}
