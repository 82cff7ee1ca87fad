#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

namespace MemoryTrainingGame {

/// One tile.
class ChangePic final : public Component, public HearsDown {
public:
    void Open();
    void Close();
    void MarkWrong();
    Routine Pop();
    Routine Flash();
    Routine Reveal();
    bool IsOpen() const { return _isOpen; }

    bool isPicked = false, isHit = false; // in this turn, the child has to find this tile, or has found it

private:
    void OnCreate() override { Close(); }
    void HearDown(const PointerEvent& event) override;
    void Wear(Picture picture, Colour colour);
    bool _isOpen = false;

    DESCRIBE(ChangePic, Component)
};

/// The square of tiles.
class SetUp final : public Component {
public:
    void Reset(int side); // makes all tiles anew
    void Grow(int side);
    Routine Slide(float seconds); // out on one side, in on the other

    std::vector<Ref<ChangePic>> tempObject; // row by row
    Event<ChangePic&> Tapped;

private:
    Needed<Object> pics; // copied for each tile
    float _leavesTo = 1000, _comesFrom = -1368;

    DESCRIBE(SetUp, Component, pics, _leavesTo, _comesFrom)
};

}
