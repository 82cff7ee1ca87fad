#pragma once
#include "activities/jigsaw/jigsaw_puzzle_creator.h"
#include "engine/ui/pointer.h"

namespace jigsaw {

/// A puzzle's board on which the child can drag one piece at a time. The piece follows the finger that took it, in
/// front of all other pieces.
class UserControlledJigsawPuzzle : public JigsawPuzzleCreator, public HearsDown, public HearsUp {
public:
    Object* HeldPiece() const { return _held.Get(); }
    bool IsHoldingPiece() const { return bool(_held); }
    void UnholdPiece() { _held = nullptr; } // lets go of the piece, without the event OnPieceDrop

    Event<Object*> OnPiecePickup, OnPieceDrop;

    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;

protected:
    void OnFrame() override;
    /// Called when the child drops a piece. Afterwards the board raises OnPieceDrop, unless this function has called
    /// UnholdPiece().
    virtual void LetGo(Object&) {}

private:
    Ref<Object> _held;
    int _finger = 0;

    DESCRIBE(UserControlledJigsawPuzzle, JigsawPuzzleCreator, UnholdPiece)
};

}
