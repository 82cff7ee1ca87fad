#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/ui/pointer.h"
#include "games/host/store/game_store.h"

namespace engine {
class Image;
class Slider;
class Text;
}
class Tally;

namespace FTDConstant {
inline ThisSitting<int> CURRENT_LEVEL;
}

namespace find_differences {

using namespace FTDConstant;

/// A round area in which the two pictures differ. The area is at the same place in both pictures. `_at` is its centre,
/// measured from the middle of the picture.
struct Spot {
    Point _at;
    float _size = 0;
    DESCRIBE_RECORD(Spot, _at, _size)
};

/// All levels of the game, read from a data asset (a JSON file with one component).
class Pairs final : public Component {
public:
    struct Pair {
        Picture _puzzle1, _puzzle2, _help;
        std::vector<Spot> _spots;
        DESCRIBE_RECORD(Pair, _puzzle1, _puzzle2, _help, _spots)
    };
    std::vector<Pair> _pairs;

    DESCRIBE(Pairs, Component, _pairs)
};

/// Plays one level. Every tap on the pictures or beside them counts as a move.
class GameManager final : public Component, public HearsDown {
public:
    void HearDown(const PointerEvent& event) override;
    void OnClickShowHelp();
    const std::vector<Spot>& ToFind() const { return _toFind; }

private:
    void OnStart() override;
    void OnFrame() override;
    void Check(const PointerEvent& event);
    void Mark(const Spot& spot);
    Routine CountDown();
    void SetTime();
    Routine ShowHelp(float seconds);
    void GameOver();
    void KeepWin();
    void Win();

    Needed<Pairs> _levels;
    Needed<Image> puzzle1, puzzle2, helpsp;
    Needed<Object> _firstHelp; // a hand that points at a difference
    Ref<Object> help, buttonsMenu, missClick, _mark;
    Needed<Slider> movebar, timer;
    Needed<Text> min, _levelNumber;
    Needed<Tally> count;
    std::vector<Clip> audioClip; // for one, two and three stars

    std::vector<Spot> _toFind;
    int _level = 0, currentmove = 0, time = 0, totaltime = 0;
    bool finish = false;

    DESCRIBE(GameManager, Component, _levels, puzzle1, puzzle2, helpsp, help, buttonsMenu, missClick, _mark, _firstHelp,
             movebar, timer, min, _levelNumber, count, audioClip, OnClickShowHelp)
};

}
