#include "games/sliding_blocks/screens.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "engine/ui/canvas.h"
#include <utility>

namespace sliding_blocks {

COMPONENT(HandleBlockoutBehavior);
COMPONENT(Panels);
COMPONENT(LevelMenu);
COMPONENT(MainScript);
COMPONENT(TipPanel);

static HandleBlockoutBehavior& Host() { return *FirstInScene<HandleBlockoutBehavior>(); }
static GameData& Data() { return Host().gameDataInstance; }

void Panels::SlideTo(Screen screen, float delay, Action arrived)
{
    const Screen from = std::exchange(currentScene, screen);
    Owner().Child(screen).Show();
    Get<CanvasGroup>()->SetTakesTouches(false);
    Tween::Value(*this, float(from), float(screen), 1, [this](float at) { Owner().SetAnchors({-at, 0}, {1 - at, 1}); })
        .Delay(delay)
        .Ease(Ease::BounceOut)
        .Then([=, this] {
            Owner().Child(from).Hide();
            Get<CanvasGroup>()->SetTakesTouches(true);
            if (arrived)
                arrived();
        });
}

// ---- the level list ----

void LevelMenu::Open()
{
    constexpr int SetByDifficulty[] = {0, 1, 3};
    Data().difficulty = SetByDifficulty[std::min(int(Host()._difficultyLevel), 2)];
    Owner().GetAbove<Panels>()->SlideTo(Panels::LevelList);
    refreshView();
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

void MainScript::gameWin()
{
    Data().KeepWin();
    Host().ShowScore();
    _board->isLock = false;
    Host().ShowLevelComplete(3, {[this] { loadLevelScene(); }, [this] { init(); }, [this] { NextLevel(); }});
}

void MainScript::NextLevel()
{
    if (Data().IsLastLevel())
        return gameWin(); // there is none: the popup stays
    ++Data().cLevel;
    init();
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
