#include "games/find_differences/game_manager.h"
#include "core/extensions/collections.h"
#include "engine/draw/shape.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "games/host/game_launcher.h"
#include "games/host/guide/guide.h"
#include "games/kit/meters.h"
#include <algorithm>

namespace find_differences {

class FindGameMenuManager final : public GameLauncher {
    LaunchRules Rules() const override { return {._prefix = "FTD", ._level = &*CURRENT_LEVEL, ._stepsBack = true}; }
    DESCRIBE(FindGameMenuManager, GameLauncher)
};

COMPONENT(FindGameMenuManager);
COMPONENT(Pairs);
COMPONENT(GameManager);

constexpr int totalmoves = 50;

static UIController& Host() { return *UIController::_uiController; }

void GameManager::OnStart()
{
    constexpr int SecondsByDifficulty[] = {300, 240, 190};
    _level = *CURRENT_LEVEL = NearestPlace(*CURRENT_LEVEL, _levels->_pairs.size());
    const Pairs::Pair& pair = _levels->_pairs.at(size_t(_level));
    puzzle1->SetPicture(pair._puzzle1);
    puzzle2->SetPicture(pair._puzzle2);
    helpsp->SetPicture(pair._help);
    _toFind = pair._spots;
    count->SetValue(int(_toFind.size()));
    _levelNumber->SetNumber(_level + 1);
    totaltime = SecondsByDifficulty[Host().GetDifficultyIndex()];
    Start(CountDown());
    Start(ShowHelp(10));
}

/// Shows the hand only in the first level: until the child has found a difference, and later whenever the child stops
/// playing.
void GameManager::OnFrame()
{
    const bool isNew = _toFind.size() == _levels->_pairs.at(size_t(_level))._spots.size();
    _firstHelp->SetShown(_level == 0 && !_toFind.empty() && (HasStoppedAt(int(_toFind.size())) || isNew));
    if (_firstHelp->IsShown())
        _firstHelp->SetWorldPosition(puzzle1->Owner().ToWorld(_toFind.front()._at));
}

// ---- taps ----

void GameManager::HearDown(const PointerEvent& event)
{
    if (finish || Host().IsPause)
        return;
    Check(event);
    movebar->Set(float(++currentmove) / totalmoves);
    if (!_toFind.empty() && currentmove <= totalmoves)
        return;
    finish = true;
    if (_toFind.empty())
        KeepWin();
    After(_toFind.empty() ? 1.f : 0.f, [this] { GameOver(); });
}

void GameManager::Check(const PointerEvent& event)
{
    const bool isOnPicture = event._hit.Get() == &puzzle1->Owner() || event._hit.Get() == &puzzle2->Owner();
    if (!isOnPicture || _toFind.empty())
        return;
    const Point at = event.PlaceOn(*event._hit);
    const auto spot =
        std::ranges::min_element(_toFind, {}, [at](const Spot& s) { return Length(s._at - at) / s._size; });
    if (Length(spot->_at - at) > spot->_size / 2) {
        Copy(*missClick, event._hit.Get()).SetAnchored(at);
        return AudioController::Current().PlayError();
    }
    Mark(*spot);
    _toFind.erase(spot);
    count->SetValue(int(_toFind.size()));
    count->FlyFrom(event._position);
    AudioController::Current().PlayCoinCollected();
}

void GameManager::Mark(const Spot& spot)
{
    for (const Ref<Image>& picture : {puzzle1, puzzle2}) {
        Object& ring = Copy(*_mark, &picture->Owner());
        ring.SetAnchored(spot._at);
        ring.SetSize({spot._size, spot._size});
        Burst("Sparkle", ring, 1.5f);
    }
}

// ---- clock and help ----

Routine GameManager::CountDown()
{
    const double end = Time::Now() + totaltime;
    for (time = totaltime; time > 0; --time) {
        SetTime();
        co_await Seconds(float(end - (time - 1) - Time::Now()));
        if (finish)
            co_return;
    }
    SetTime();
    finish = true;
    Tween::Shake(*timer->Owner().Parent());
    After(1, [this] { GameOver(); });
}

void GameManager::SetTime()
{
    const float left = float(time) / float(totaltime);
    timer->Set(left);
    timer->_fill->Get<Shape>()->SetColour({left > 0.5f ? 0.f : 1.f, left > 0.25f ? 1.f : 0.f, 0, 0.5f});
    min->SetNumber((time + 59) / 60);
}

void GameManager::OnClickShowHelp() { Start(ShowHelp(5)); }

Routine GameManager::ShowHelp(float seconds)
{
    help->Show();
    buttonsMenu->Hide();
    co_await Seconds(seconds);
    help->Hide();
    buttonsMenu->SetShown(!finish);
}

// ---- the end ----

void GameManager::GameOver()
{
    buttonsMenu->Hide();
    if (_toFind.empty())
        Win();
    else
        Host().OpenPopup(GamePopups::GameOver, _level * 10, _level);
}

void GameManager::KeepWin()
{
    const int reached = std::min(++*CURRENT_LEVEL, int(_levels->_pairs.size()) - 1);
    GameStore::Set(GameConstants::KeyOfGame(GameConstants::HIGHEST_LEVEL), reached);
    BaseGameBehaviour::KeepResult(reached * 10, reached);
}

void GameManager::Win()
{
    Host().stars = time >= totaltime / 2 ? 3 : time >= totaltime / 3 ? 2 : 1;
    AudioController::Current().PlayEffect(audioClip.at(size_t(Host().stars - 1)));
    AudioController::Current().PlayGameOver();
    const int next = *CURRENT_LEVEL;
    if (next == int(_levels->_pairs.size()))
        return Host().CreateCustomPopup({._showsStars = true, ._showsScore = true, ._score = _level * 10}, _level);
    Host().OpenPopup(GamePopups::LevelComplete, next * 10, next);
}

}
