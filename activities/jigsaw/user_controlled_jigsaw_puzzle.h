#pragma once
#include "activities/jigsaw/jigsaw_puzzle_creator.h"
#include "engine/ui/pointer.h"

namespace jigsaw {

/// A board on which a pressed piece follows the first finger, in front of all other pieces.
class UserControlledJigsawPuzzle : public JigsawPuzzleCreator, public HearsDown, public HearsUp {
public:
    Object* HeldPiece() const { return _held.Get(); }
    bool IsHoldingPiece() const { return bool(_held); }
    void UnholdPiece() { _held = nullptr; } // not counted as a drop

    Event<Object*> OnPiecePickup, OnPieceDrop;

    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;

protected:
    void OnFrame() override;
    virtual void LetGo(Object&) {} // may call UnholdPiece; otherwise OnPieceDrop follows

private:
    Ref<Object> _held;
    int _finger = 0;

    DESCRIBE(UserControlledJigsawPuzzle, JigsawPuzzleCreator, UnholdPiece)
};

}
