#include "games/farm_puzzle/simple_kid_game_manager.h"
#include "engine/draw/polygon.h"
#include "engine/motion/tween.h"
#include "engine/scene/random.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "engine/ui/taps_in_vain.h"
#include "games/host/game_launcher.h"
#include "games/host/guide/guide.h"
#include "games/host/sound/audio_controller.h"
#include "games/kit/meters.h"
#include <algorithm>
#include <cmath>
#include <numeric>

namespace farm_puzzle {

class SPFMenu final : public GameLauncher {
    LaunchRules Rules() const override
    {
        return {._prefix = "SPF", ._firstInput = FirstInput::Joystick, ._level = &*CURRENT_LEVEL, ._stepsBack = true};
    }
    DESCRIBE(SPFMenu, GameLauncher)
};

COMPONENT(SPFMenu);
COMPONENT(PuzzlePiece);
COMPONENT(SimpleKidGameManager);

static UIController& Host() { return *UIController::_uiController; }

// ---- a piece ----

constexpr float ScaleInTray = 0.8f;

void PuzzlePiece::SetUp(Object& hole, Picture picture, Point inTray)
{
    _hole = &hole;
    _inTray = inTray;
    Owner().SetSize(hole.Size());
    Owner().SetAnchored(inTray);
    Owner().SetScale(ScaleInTray);
    Image& whole = *Owner().GetBelow<Image>();
    whole.SetPicture(picture);
    whole.Owner().SetSize(hole.Parent()->Size());
    whole.Owner().SetAnchored(hole.Anchored() * -1);
}

void PuzzlePiece::HearDown(const PointerEvent&)
{
    Tween::StopAll(Owner());
    Owner().SetScale(1);
    Owner().MoveLast();
}

void PuzzlePiece::HearHeld(const PointerEvent& event)
{
    Owner().SetWorldPosition({event._position._x, event._position._y, 0});
}

void PuzzlePiece::HearUp(const PointerEvent& event)
{
    const Point3 off = _hole->ToLocal(Owner().WorldPosition());
    const Point reach = _hole->Size() * 0.6f;
    if (event._cancelled || std::abs(off._x) > reach._x || std::abs(off._y) > reach._y) {
        Tween::MoveAnchored(Owner(), _inTray, 0.1f);
        Tween::ScaleTo(Owner(), ScaleInTray, 0.1f);
        return TapsInVain::NoteInVain();
    }
    Burst("Stars", *_hole, 2);
    _hole->Hide();
    Placed.Raise();
    Destroy();
}

// ---- a level ----

void SimpleKidGameManager::OnStart()
{
    const Board& board = Difficulty.at(size_t(Host().GetDifficultyIndex()));
    level = std::clamp(*CURRENT_LEVEL, 0, TOTAL_LEVEL);
    _levelNumber->SetNumber(level + 1);
    CreatePuzzle(board);
    Start(CountDown(board.seconds));
}

void SimpleKidGameManager::CreatePuzzle(const Board& board)
{
    PuzzleParent->SetPicture(puzzle.at(size_t(level)));
    const Point whole = PuzzleParent->Owner().Size();
    const Point grid = board.grids.at(size_t(level) * board.grids.size() / (TOTAL_LEVEL + 1));
    const Point cell{whole._x / grid._x, whole._y / grid._y};
    const int columns = int(grid._x);
    std::vector<int> cells(size_t(grid._x * grid._y));
    std::iota(cells.begin(), cells.end(), 0);

    for (_missing = 0; _missing < board.pieces && !cells.empty(); ++_missing) {
        const auto drawn = cells.begin() + Random::Whole(0, int(cells.size()));
        Object& hole = Copy(*_hole, &PuzzleParent->Owner());
        hole.SetSize(cell);
        hole.SetAnchored(cell * Point{float(*drawn % columns) + 0.5f, float(*drawn / columns) + 0.5f} - whole * 0.5f);
        hole.Show();
        cells.erase(drawn);

        PuzzlePiece& piece = *Copy(*_piece, _tray.Get()).Get<PuzzlePiece>();
        piece.Show();
        const float across = (float(_missing) + 0.5f) / float(board.pieces) - 0.5f;
        piece.SetUp(hole, puzzle.at(size_t(level)), {across * _tray->Size()._x, 0});
        piece.Placed.Add(this, [this] { OnPiecePlaced(); });
    }
    _isNew = level == 0;
}

void SimpleKidGameManager::OnFrame()
{
    const auto next = _tray->GetBelow<PuzzlePiece>();
    const bool helps = next && (HasStoppedAt(_missing) || _isNew);
    // Sets the hand's path only when the hand appears. Otherwise the path would change while the child drags the piece.
    if (helps && !_help->Owner().IsOn())
        _help->Lead(next->Owner().WorldPosition(), next->Hole().WorldPosition());
    _help->Owner().SetShown(helps);
}

void SimpleKidGameManager::OnPiecePlaced()
{
    AudioController::Current().PlayEffect(correctAudioClip);
    _isNew = false;
    if (--_missing > 0)
        return;
    StopAll(); // the clock
    BaseGameBehaviour::KeepResult(level * 100, NextLevel());
    After(1, [this] { LevelComplete(); });
}

void SimpleKidGameManager::PlayWrongAudio() const { AudioController::Current().PlayEffect(wrongAudioClip); }

void SimpleKidGameManager::LevelComplete()
{
    Host().stars = 3;
    ++*CURRENT_LEVEL;
    if (level < TOTAL_LEVEL)
        Host().OpenPopup(GamePopups::LevelComplete, level * 100, NextLevel());
    else
        Host().CreateCustomPopup({._showsScore = true, ._score = level * 100}, NextLevel());
}

Routine SimpleKidGameManager::CountDown(int totaltime)
{
    const double end = Time::Now() + totaltime;
    for (int time = totaltime; time > 0; --time) {
        ShowTime(time, totaltime);
        co_await Seconds(float(end - (time - 1) - Time::Now()));
    }
    ShowTime(0, totaltime);
    _tray->Hide(); // with the piece that a finger may hold
    Tween::Shake(*timer->Owner().Parent());
    co_await Seconds(1);
    Host().OpenPopup(GamePopups::GameOver);
}

void SimpleKidGameManager::ShowTime(int time, int totaltime)
{
    const float used = 1 - float(time) / float(totaltime);
    timer->SetFill(used);
    timer->SetTint({used < 0.5f ? 0.f : 1.f, used < 0.75f ? 1.f : 0.f, 0, 0.5f});
    min->SetNumber((time + 59) / 60);
}

}
