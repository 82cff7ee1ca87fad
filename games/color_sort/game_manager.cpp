#include "games/color_sort/game_manager.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "games/host/game_launcher.h"
#include "games/host/guide/guide.h"

namespace color_sort {

class ColorSortMainMenu final : public GameLauncher {
    LaunchRules Rules() const override
    {
        return {
            ._prefix = "ColorSort", ._firstInput = FirstInput::Joystick, ._level = &*CURRENT_LEVEL, ._stepsBack = true};
    }
    DESCRIBE(ColorSortMainMenu, GameLauncher)
};

COMPONENT(ColorSortMainMenu);
COMPONENT(LevelHandler);
COMPONENT(GameManager);

void GameManager::OnStart()
{
    constexpr float WidestApart = 330;
    currentLevel = *CURRENT_LEVEL = std::clamp(*CURRENT_LEVEL, 0, LastLevel());
    CurrentLevel->SetNumber(currentLevel);
    bg->SetPicture(GetRandom(bgSp));
    const float count = float(Level()._tubes.size()), apart = std::min(_counter->Size()._x / count, WidestApart);
    for (const std::vector<int>& colors : Level()._tubes) {
        TubeController& tube = *Copy(*_tube, _counter.Get()).Get<TubeController>();
        tube.Owner().SetAnchored({(float(tubesInGame.size()) - (count - 1) / 2) * apart, 0});
        tube.Fill(colors);
        tube.Pressed.Add(this, [this, &tube] { TubeClicked(tube); });
        tube.Poured.Add(this, [this] { TestForWin(); });
        tubesInGame.push_back(&tube);
    }
}

/// In the first level, a hand points at the next glass to tap, as long as the child follows the solution. For the first
/// pour, the hand is always shown. Later, it is shown only while a glass is lifted, or when the child has stopped
/// playing.
void GameManager::OnFrame()
{
    const std::vector<std::vector<int>>& solution = Level()._solution;
    _firstHelp->SetShown(currentLevel == 0 && !_goesOwnWay && _poured < solution.size() &&
                         (_poured == 0 || selectedTube || HasStopped()));
    if (!_firstHelp->IsShown())
        return;
    const std::vector<int>& pour = solution[_poured];
    const Ref<TubeController>&from = tubesInGame.at(size_t(pour.at(0))), &into = tubesInGame.at(size_t(pour.at(1)));
    const Ref<TubeController>& next = !selectedTube ? from : selectedTube == from ? into : selectedTube;
    _firstHelp->SetAnchored({next->Owner().Anchored()._x, _firstHelp->Anchored()._y});
}

void GameManager::TubeClicked(TubeController& tube)
{
    Choose(tube);
    _firstHelp->Hide(); // so that the hand's animation starts again when OnFrame shows the hand
}

void GameManager::Choose(TubeController& tube)
{
    const Ref<TubeController> lifted = std::exchange(selectedTube, nullptr);
    if (!lifted) {
        selectedTube = &tube;
        return tube.Lift(true);
    }
    if (lifted.Get() == &tube)
        return tube.Lift(false);
    if (lifted->Holds().CanPourInto(tube.Holds())) {
        const std::vector<std::vector<int>>& solution = Level()._solution;
        _goesOwnWay |= _poured >= solution.size() || tubesInGame.at(size_t(solution[_poured].at(0))) != lifted ||
                       tubesInGame.at(size_t(solution[_poured].at(1))).Get() != &tube;
        ++_poured;
        lifted->Start(lifted->PourColor(&tube));
        return;
    }
    lifted->Lift(false);
    Tween::ShakeTurn(tube.Owner(), 4, 0.3f);
    AudioController::Current().PlayError();
}

void GameManager::TestForWin()
{
    const auto isDone = [](const Ref<TubeController>& tube) {
        return !tube->IsBusy() && (tube->Holds().isEmpty() || tube->Holds().isFull());
    };
    if (std::ranges::all_of(tubesInGame, isDone))
        return WinGame();
    _again->SetShown(!CanPourAny());
}

bool GameManager::CanPourAny() const
{
    const auto leadsOn = [](const Tube& from, const Tube& to) {
        const bool onlyMoves = to.isEmpty() && from.Run() == from.currColors();
        return from.CanPourInto(to) && !from.isFull() && !onlyMoves;
    };
    for (const Ref<TubeController>& from : tubesInGame)
        for (const Ref<TubeController>& to : tubesInGame)
            if (from != to && !from->Holds().isEmpty() && leadsOn(from->Holds(), to->Holds()))
                return true;
    return false;
}

void GameManager::WinGame()
{
    UIController& host = *UIController::_uiController;
    GameStore::Add(GameConstants::KeyOfGame(GameConstants::HIGHEST_LEVEL), 1);
    host.stars = 3;
    ++*CURRENT_LEVEL;
    // For both popups, the last argument is the level with which the game begins when the child opens it again.
    if (currentLevel < LastLevel())
        host.OpenPopup(GamePopups::LevelComplete, currentLevel, currentLevel + 1);
    else
        host.CreateCustomPopup({._showsScore = true, ._score = currentLevel * 100}, currentLevel);
}

}
