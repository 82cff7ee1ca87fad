#include "games/sliding_blocks/screens.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "engine/scene/tried.h"
#include "engine/ui/canvas.h"
#include <utility>

namespace sliding_blocks {

COMPONENT(HandleBlockoutBehavior);
COMPONENT(Panels);
COMPONENT(LevelMenu);
COMPONENT(MainScript);
COMPONENT(WinPanel);
COMPONENT(TipPanel);

static HandleBlockoutBehavior& Host() { return *FirstInScene<HandleBlockoutBehavior>(); }
static GameData& Data() { return Host().gameDataInstance; }

void Panels::SlideTo(Screen screen, float delay, Action arrived)
{
    Start(Change(std::exchange(currentScene, screen), delay, std::move(arrived)));
}

Routine Panels::Change(Screen from, float delay, Action arrived)
{
    Owner().Child(currentScene).Show();
    Get<CanvasGroup>()->SetTakesTouches(false);
    if (mode == 1) {
        co_await Tried(fadeIn());
        Place(float(currentScene));
        co_await Tried(fadeOut());
    } else
        co_await Tween::Value(*this, float(from), float(currentScene), 1, [this](float at) { Place(at); })
            .Delay(delay)
            .Ease(Ease::BounceOut);
    Owner().Child(from).Hide();
    Get<CanvasGroup>()->SetTakesTouches(true);
    if (arrived)
        arrived();
}

Routine Panels::fadeIn()
{
    mask->Show();
    co_await Tween::FadeTo(*mask, 1, 1);
}

Routine Panels::fadeOut()
{
    co_await Tween::FadeTo(*mask, 0, 1);
    mask->Hide();
}

// ---- the level list ----

void LevelMenu::Open()
{
    Owner().GetAbove<Panels>()->SlideTo(Panels::LevelList);
    UseSetOf(levelsDifficulty.value_or(std::min(int(Host()._difficultyLevel), 2)));
}

void LevelMenu::UseSetOf(int level)
{
    constexpr int SetByDifficulty[] = {0, 1, 3};
    levelsDifficulty = level;
    Data().difficulty = SetByDifficulty[level];
    for (size_t i = 0; i < _setSigns.size(); ++i)
        _setSigns[i]->SetShown(int(i) == level);
    refreshView();
}

void LevelMenu::chooseDiff()
{
    Tween::StopAll(*difficultPanel);
    difficultPanel->Show();
    difficultPanel->SetAnchored({0, -Screen::Height()});
    Tween::MoveAnchored(*difficultPanel, {}, 0.4f).Ease(Ease::Linear);
}

void LevelMenu::selectDifficulty(int level)
{
    UseSetOf(level);
    Tween::StopAll(*difficultPanel);
    Tween::MoveAnchored(*difficultPanel, {0, -Screen::Height()}, 0.5f).Ease(Ease::Linear).Then([this] {
        difficultPanel->Hide();
    });
}

void LevelMenu::refreshView()
{
    std::vector<int> stars;
    for (int level = 0; level < GameData::totalLevel[size_t(Data().difficulty)]; ++level)
        stars.push_back(enableLock && level > Data().levelPass()       ? LevelTile::Locked
                        : GameData::IsSolved(Data().difficulty, level) ? 3
                                                                       : 0);
    _levels->Fill(std::move(stars));
}

void LevelMenu::clickLevel(int level)
{
    Data().cLevel = level;
    Host().SwitchHud();
    Owner().GetAbove<Panels>()->SlideTo(Panels::Play);
    _play->init();
}

void LevelMenu::backMain() { Owner().GetAbove<Panels>()->SlideTo(Panels::MainMenu); }

// ---- play ----

void MainScript::init()
{
    _board->clear();
    if (const auto level = Data().levelData())
        _board->init(*level);
    _board->_helps = Data().difficulty == 0 && Data().cLevel == 0;
    _board->ShowNextMove();
    refreshView();
}

void MainScript::refreshView()
{
    lb_level->SetNumber(Data().cLevel + 1);
    btnTip->SetUsable(_board->HasOtherBlocks());
}

void MainScript::OnRetryClick()
{
    if (!_board->isLock)
        init();
}

void MainScript::loadLevelScene()
{
    if (_board->isLock)
        return;
    Owner().GetAbove<Panels>()->SlideTo(Panels::LevelList, 0.4f, [this] { _board->clear(); });
    _levelMenu->refreshView();
}

void MainScript::showTipPanel()
{
    if (!_board->isLock)
        _tipPanel->Show();
}

void MainScript::showTip()
{
    _board->RemoveABlock();
    refreshView();
}

void MainScript::KeepWin()
{
    Data().KeepWin();
    Host().ShowScore();
}

void MainScript::gameWin()
{
    _board->isLock = false;
    // No level follows the last one. There, the "next" button only opens the popup again.
    const auto next = [this] { Data().IsLastLevel() ? gameWin() : NextLevel(); };
    Host().ShowLevelComplete(3, {[this] { loadLevelScene(); }, [this] { init(); }, next});
}

void MainScript::NextLevel()
{
    Data().cLevel = Data().IsLastLevel() ? 0 : Data().cLevel + 1;
    init();
}

// ---- the card for a won level ----

void WinPanel::OnEnable()
{
    Owner().SetRealTime(true);
    btnBack->SetShown(Data().IsLastLevel());
    btnConti->SetShown(!Data().IsLastLevel());
}

void WinPanel::showHidePanel()
{
    if (!std::exchange(canShow, false))
        return;
    if (isShowed) {
        Tween::ScaleTo(*bg, 0, 0.4f).Ease(Ease::Linear).Then([this] { OnHideCompleted(); });
        return;
    }
    Show();
    bg->SetScale(0);
    Tween::ScaleTo(*bg, 1, 1).Ease(Ease::ElasticOut).Then([this] { isShowed = canShow = true; });
}

void WinPanel::OnHideCompleted()
{
    Tween::StopAll(*bg);
    Hide();
    isShowed = false;
    canShow = true;
    if (!std::exchange(isOver, false))
        Play().init();
}

void WinPanel::OnRetryEventHandler() { OnHideCompleted(); }

void WinPanel::OnContinueEventHandler()
{
    OnHideCompleted();
    Play().NextLevel();
}

void WinPanel::OnBackHandler()
{
    isOver = true;
    showHidePanel();
}

// ---- the tip ----

constexpr float CardSeconds = 0.2f;

void TipPanel::OnEnable()
{
    bg->SetAnchored({Screen::Width(), 0});
    Tween::MoveAnchored(*bg, {}, CardSeconds).Ease(Ease::Linear).Then([this] { isShowed = true; });
}

void TipPanel::yesHandler() { Close(true); }

void TipPanel::noHandler() { Close(false); }

void TipPanel::Close(bool accepted)
{
    if (!std::exchange(isShowed, false))
        return;
    Tween::MoveAnchored(*bg, {Screen::Width(), 0}, CardSeconds).Ease(Ease::Linear).Then([this, accepted] {
        Hide();
        if (accepted)
            _accepted.Raise();
    });
}

}
