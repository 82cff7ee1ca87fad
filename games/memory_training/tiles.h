#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

namespace MemoryTrainingGame {

/// One tile, which the child can tap.
class ChangePic final : public Component, public HearsDown {
public:
    void Open();
    void Close();
    void MarkWrong();
    Routine Pop();
    Routine Flash();
    Routine Reveal();
    bool IsOpen() const { return _isOpen; }

    // isPicked: the child has to find this tile in the present turn. isHit: the child has found it.
    bool isPicked = false, isHit = false;

private:
    void OnCreate() override { Close(); }
    void HearDown(const PointerEvent& event) override;
    void Wear(Picture picture, Colour colour);
    bool _isOpen = false;

    DESCRIBE(ChangePic, Component)
};

/// The grid of tiles, which is a square.
class SetUp final : public Component {
public:
    void Reset(int side); // makes a new grid with `side` rows and columns
    void Grow(int side);
    Routine Slide(float seconds); // moves the grid out of the screen on one side, and back in from the other

    std::vector<Ref<ChangePic>> tempObject; // the tiles, row by row
    Event<ChangePic&> Tapped;

private:
    Needed<Object> pics; // copied for each tile
    float _leavesTo = 1000, _comesFrom = -1368;

    DESCRIBE(SetUp, Component, pics, _leavesTo, _comesFrom)
};

}
