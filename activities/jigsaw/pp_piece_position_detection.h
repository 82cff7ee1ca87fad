#pragma once
#include "engine/core.h"
#include "engine/scene/must_be_on.h"

namespace jigsaw {

class PPPuzzleController;

/// An invisible spot in the middle of a cell. Tells the board when the held piece comes onto it.
class PPPiecePositionDetection final : public Component, public MustBeOn {
public:
    void Watch(PPPuzzleController& board, int cell);

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnLateFrame() override;

    float _reach = 0.3f; // how far the piece's middle may be from this spot, as a part of the cell's size
    Ref<PPPuzzleController> _board;
    int _cell = 0;
    Ref<Object> _visitor;

    DESCRIBE(PPPiecePositionDetection, Component, _reach)
};

}
