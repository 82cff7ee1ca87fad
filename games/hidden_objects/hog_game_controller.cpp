#include "games/hidden_objects/hog_game_controller.h"
#include "engine/motion/animation.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "games/host/game_launcher.h"
#include "games/host/store/game_store.h"
#include "games/kit/meters.h"
#include "shell/language/localized_text.h"
#include <algorithm>
#include <cmath>

namespace hidden_objects {

class HOGMainMenu final : public GameLauncher {
    LaunchRules Rules() const override { return {._prefix = "HOG", ._firstInput = FirstInput::Joystick}; }
    DESCRIBE(HOGMainMenu, GameLauncher)
};

COMPONENT(HOGMainMenu);
COMPONENT(HOGTutorialManager);
COMPONENT(HOGGameController);

using GameConstants::KeyOfGame;

static int Rounded(float number) { return int(std::nearbyint(number)); }
static float Within(Point range) { return Random::Number(range._x, range._y); }

void HOGTutorialManager::OnIncreaseCount()
{
    if (CurrentTutorialCount < TutorialCount)
        _gameController->CreateLevel();
}

void HOGTutorialManager::OnCompleteTutorial()
{
    _gameController->StartTimer();
    _gameController->CreateLevel();
}

void HOGGameController::OnStart()
{
    UpdateTimer();
    if (GameStore::GetInt(KeyOfGame(GameConstants::TUTORIAL)) != 1)
        CreateLevel();
}

// ---- a stage ----

void HOGGameController::CreateLevel()
{
    hintTimeCount = 0;
    _missing = DrawCount();
    hiddenObjectIndex = Random::Whole(0, int(_things->objectList.size()));
    if (_tutorialmanager->HasBegun())
        LayDecoys();
    for (int copy = 0; copy < _missing; ++copy) {
        HOGHiddenObject& thing = Lay(Wanted(), _area->Size() * Point{Random::Number(), Random::Number()});
        thing.Hidden(objectClickRadius);
        thing.Found.Add(this, [this](Point screen) { UpdateFoundObjects(screen); });
    }
    ShowWanted();
    SayName();
    if (IsTutorial())
        ShowHint();
}

/// Returns how many things the child must find: a random number from hiddenObjectsRange. The lower end of this range
/// rises by one after every second stage, until it reaches the upper end.
int HOGGameController::DrawCount()
{
    if (IsTutorial())
        return 1;
    const int count = Rounded(Within(hiddenObjectsRange));
    if (hiddenObjectsRange._x < hiddenObjectsRange._y && ++tempcount % 2 == 0)
        ++hiddenObjectsRange._x;
    return count;
}

void HOGGameController::LayDecoys()
{
    const Point area = _area->Size();
    constexpr float Closest = 20; // without a gap the loops would never end
    const float step = std::max((objectGap + (IsTutorial() ? 0.7f : 0)) * _thing->Size()._x, Closest);
    for (float y = std::fmod(area._y, step) / 2; y <= area._y; y += step)
        for (float x = std::fmod(area._x, step) / 2; x <= area._x; x += step) {
            int index = Random::Whole(0, int(_things->objectList.size()));
            if (index == hiddenObjectIndex)
                index += index == 0 ? 1 : -1;
            Lay(_things->objectList.at(size_t(index)), {x, y});
        }
}

HOGHiddenObject& HOGGameController::Lay(const Thing& thing, Point at)
{
    HOGHiddenObject& laid = *Copy(*_thing, _area.Get()).Get<HOGHiddenObject>();
    laid.Owner().SetAnchored(at - _area->Size() / 2);
    laid.Owner().SetScale(objectGap);
    laid.Owner().SetAngle(float(Random::Whole(0, 360)));
    laid.Appear(thing, Random::Number(0, 0.1f));
    return laid;
}

void HOGGameController::ShowWanted()
{
    for (int i = 0; i < int(icons.size()); ++i) {
        icons.at(size_t(i))->SetPicture(Wanted()._MySprite);
        Tween::StopAll(icons.at(size_t(i))->Owner());
        Tween::ScaleTo(icons.at(size_t(i))->Owner(), showIconsOnTop && i < _missing ? 1.f : 0.f, 0.1f);
    }
    const std::string counted =
        _missing == 1 ? Wanted().objectName : std::to_string(_missing) + " " + Wanted().namePlural;
    _findText->SetText(showIconsOnTop ? Wanted().objectName : Localized("KEY_TABLE_FIND") + " " + counted);
}

void HOGGameController::SayName() const
{
    if (_missing > 0)
        AudioController::Current().PlayClip(Wanted()._voice);
}

std::vector<HOGHiddenObject*> HOGGameController::ToFind() const
{
    std::vector<HOGHiddenObject*> things = _area->GetAllBelow<HOGHiddenObject>();
    std::erase_if(things, [](const HOGHiddenObject* thing) { return !thing->isHidden; });
    return things;
}

void HOGGameController::UpdateFoundObjects(Point screen)
{
    hintTimeCount = 0;
    hintCount = 0;
    Hint->Hide();
    _score->FlyFrom(screen);
    if (--_missing < int(icons.size()))
        Tween::ScaleTo(icons.at(size_t(_missing))->Owner(), 0, 0.3f).Ease(Ease::BackIn);
    if (_missing > 0)
        return AudioController::Current().PlayCoinCollected();
    AudioController::Current().PlayVictoryMsg();
    Win();
}

void HOGGameController::ShowHint()
{
    const std::vector<HOGHiddenObject*> things = ToFind();
    if (things.empty())
        return;
    AudioController::Current().PlayPowerUp();
    things.at(0)->ObjectHint();
    Hint->SetWorldPosition(things.at(0)->Owner().WorldPosition());
    Hint->SetShown(++hintCount >= 3 || IsTutorial());
}

void HOGGameController::ClearObjects()
{
    Hint->Hide();
    const float unit = _thing->Size()._x;
    for (HOGHiddenObject* thing : _area->GetAllBelow<HOGHiddenObject>())
        thing->Tumble(Point{Within(objectFallSpeedX), Within(objectFallSpeedY)} * unit, Within(objectRotateSpeed));
}

// ---- the clock ----

void HOGGameController::OnFrame()
{
    if (isPaused)
        return;
    if ((hintTimeCount += Time::Frame()) >= hintTime) {
        hintTimeCount = 0;
        ShowHint();
    }
    ChangeTimer(-Time::Frame());
}

void HOGGameController::Error()
{
    if (isPaused)
        return;
    AudioController::Current().PlayError();
    Tween::Punch(*TimerText->Owner().Parent(), 0.2f);
    Tween::ShakeTurn(*_area, 0.6f, 0.25f);
    ChangeTimer(-timeLoss);
}

void HOGGameController::ChangeTimer(float seconds)
{
    timeLeft = std::max(timeLeft + seconds, 0.f);
    UpdateTimer();
    if (timeLeft == 0 && !timeUpScreen->IsOn())
        TimeUp();
}

void HOGGameController::UpdateTimer()
{
    TimerText->SetText(TwoDigits(timeLeft));
    if (const bool isShort = timeLeft > 0 && timeLeft <= 5; isShort != clock->IsPlaying()) {
        isShort ? clock->Play() : clock->Stop();
        clock->PoseAt(0);
    }
}

void HOGGameController::TimeUp()
{
    PauseTimer();
    timeUpScreen->Show();
    ClearObjects();
    for (const Ref<Image>& icon : icons)
        Tween::ScaleTo(icon->Owner(), 0, 0.3f).Ease(Ease::BackIn);
    AudioController::Current().playExplosionSound();
    After(1, [this] { UIController::_uiController->OpenPopup(GamePopups::GameOver, totalScore); });
}

void HOGGameController::ToggleOptions()
{
    if (_missing == 0 || IsTutorial() || timeLeft == 0) // closing the options mustn't start the clock now
        return;
    isPaused = !isPaused;
    optionsScreen->SetShown(isPaused);
}

// ---- from stage to stage ----

void HOGGameController::Win()
{
    PauseTimer();
    ClearObjects();
    if (IsTutorial()) {
        After(1, [this] { _tutorialmanager->IncreaseCount(); });
        return;
    }
    const int points = Rounded(timeLeft) * timeBonus;
    totalScore += points;
    timeBonus += timeBonusChange;
    TimerText->SetText(TwoDigits(timeLeft) + " +" + std::to_string(int(timeChange)));
    _roundScore->SetText("+" + std::to_string(points));
    _score->SetValue(totalScore);
    scoreBar->Show();
    GameStore::Raise(KeyOfGame(GameConstants::HIGHSCORE), totalScore);
    BaseGameBehaviour::KeepResult(totalScore);
    After(nextRoundDelay, [this] { NextRound(); });
}

void HOGGameController::NextRound()
{
    scoreBar->Hide();
    ChangeTimer(timeChange);
    objectGap = std::max(objectGap - gapChange, gapMinimum);
    CreateLevel();
    StartTimer();
}

}
