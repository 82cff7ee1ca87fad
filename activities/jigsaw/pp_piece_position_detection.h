#pragma once
#include "engine/core.h"
#include "engine/scene/must_be_on.h"

namespace jigsaw {

class PPPuzzleController;

/// An invisible spot in the middle of a cell. It tells the board when the child moves a piece onto the cell.
class PPPiecePositionDetection final : public Component, public MustBeOn {
public:
    void Watch(PPPuzzleController& board, int cell);

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnLateFrame() override;

    float _reach = 0.3f; // how far the piece's middle may be from this spot, as a fraction of the cell's size
    Ref<PPPuzzleController> _board;
    int _cell = 0;
    Ref<Object> _visitor; // the piece that is on the cell now

    DESCRIBE(PPPiecePositionDetection, Component, _reach)
};

}
