#pragma once
#include "engine/core.h"
#include "engine/scene/must_be_on.h"

namespace jigsaw {

class PPPuzzleController;

/// The unseen middle of a cell. Tells the board when the held piece comes onto it.
class PPPiecePositionDetection final : public Component, public MustBeOn {
public:
    void Watch(PPPuzzleController& board, int cell);

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnLateFrame() override;

    float _reach = 0.3f; // parts of a cell, from its middle to the piece's
    Ref<PPPuzzleController> _board;
    int _cell = 0;
    Ref<Object> _visitor;

    DESCRIBE(PPPiecePositionDetection, Component, _reach)
};

}
