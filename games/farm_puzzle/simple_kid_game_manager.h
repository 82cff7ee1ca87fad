#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/host/store/game_store.h"
#include "games/kit/leading_hand.h"

namespace engine {
class Image;
class RingSector;
class Text;
}

namespace farm_puzzle {

constexpr int TOTAL_LEVEL = 10; // the last level's index: there are 11 levels, 0 to 10
inline ThisSitting<int> CURRENT_LEVEL;

/// A piece of the picture. If it is dropped on its own hole, it fills the hole; otherwise it goes back into the tray.
class PuzzlePiece final : public Component, public HearsDown, public HearsHeld, public HearsUp {
public:
    void SetUp(Object& hole, Picture picture, Point inTray);
    const Object& Hole() const { return *_hole; }

    void HearDown(const PointerEvent&) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent&) override;

    Event<> Placed;

private:
    Ref<Object> _hole;
    Point _inTray;

    DESCRIBE(PuzzlePiece, Component)
};

class SimpleKidGameManager final : public Component {
public:
    void OnPiecePlaced();
    void PlayWrongAudio() const;

private:
    struct Board {
        /// Each grid says into how many columns (x) and rows (y) a picture is cut. The levels are divided evenly among
        /// the grids: the first levels use the first grid.
        std::vector<Point> grids;
        int pieces = 0, seconds = 0;
        DESCRIBE_RECORD(Board, grids, pieces, seconds)
    };

    void OnStart() override;
    void OnFrame() override;
    void CreatePuzzle(const Board& board);
    Routine CountDown(int totaltime);
    void ShowTime(int time, int totaltime);
    void LevelComplete();
    int NextLevel() const { return std::min(level + 1, TOTAL_LEVEL); } // the level with which the child begins next

    std::vector<Board> Difficulty;
    std::vector<Picture> puzzle; // one for each level
    Needed<Image> PuzzleParent;
    Needed<Object> _tray, _hole, _piece; // _hole and _piece are originals to copy
    Needed<LeadingHand> _help;           // shown until the very first piece is in place, and if the child stops playing
    Needed<RingSector> timer;
    Needed<Text> min, _levelNumber;
    Sound correctAudioClip, wrongAudioClip;
    int level = 0, _missing = 0;
    bool _isNew = false;

    DESCRIBE(SimpleKidGameManager, Component, Difficulty, puzzle, PuzzleParent, _tray, _hole, _piece, _help, timer, min,
             _levelNumber, correctAudioClip, wrongAudioClip)
};

}
