#pragma once
#include "engine/scene/needed.h"
#include "games/color_sort/tube_controller.h"
#include "games/host/store/game_store.h"

namespace engine {
class Image;
class Text;
}

namespace ColorSortConstants {
inline ThisSitting<int> CURRENT_LEVEL;
}

namespace color_sort {

using namespace ColorSortConstants;

/// All levels. A data asset (a JSON file of shared data).
class LevelHandler final : public Component {
public:
    struct Level {
        std::vector<std::vector<int>> _tubes;
        /// The shortest solution. Each entry is one pour: the glass to pour from, and the glass to pour into.
        std::vector<std::vector<int>> _solution;
        DESCRIBE_RECORD(Level, _tubes, _solution)
    };
    std::vector<Level> Levels;

    DESCRIBE(LevelHandler, Component, Levels)
};

class GameManager final : public Component {
public:
    const LevelHandler::Level& Level() const { return _levels->Levels.at(size_t(currentLevel)); }
    std::vector<Ref<TubeController>> tubesInGame; // from the left

private:
    void OnStart() override;
    void OnFrame() override;
    void TubeClicked(TubeController& tube);
    void Choose(TubeController& tube);
    void TestForWin();
    void WinGame();
    bool CanPourAny() const;
    int LastLevel() const { return int(_levels->Levels.size()) - 1; }

    Needed<LevelHandler> _levels;
    Needed<Object> _counter;
    Ref<Object> _tube;         // a glass to copy; the copies stand on the juice bar's counter
    Needed<Object> _firstHelp; // a hand on the glass to be tapped next
    Ref<Object> _again;        // asks the child to start again when nothing can be poured any more
    std::vector<Picture> bgSp;
    Needed<Image> bg;
    Needed<Text> CurrentLevel;
    Ref<TubeController> selectedTube;
    int currentLevel = 0;
    size_t _poured = 0;       // pours so far
    bool _goesOwnWay = false; // true once the child has made a pour that isn't in the solution

    DESCRIBE(GameManager, Component, _levels, _tube, _counter, _firstHelp, _again, bgSp, bg, CurrentLevel)
};

}
