#pragma once
#include "activities/jigsaw/jigsaw_puzzle_creator.h"
#include "engine/ui/pointer.h"

namespace jigsaw {

/// A board whose pieces follow the first finger, in front of all others.
class UserControlledJigsawPuzzle : public JigsawPuzzleCreator, public HearsDown, public HearsUp {
public:
    Object* HeldPiece() const { return _held.Get(); }
    bool IsHoldingPiece() const { return bool(_held); }
    void UnholdPiece() { _held = nullptr; } // without a drop

    Event<Object*> OnPiecePickup, OnPieceDrop;

    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;

protected:
    void OnFrame() override;
    virtual void LetGo(Object&) {} // may unhold it; else it is dropped

private:
    Ref<Object> _held;
    int _finger = 0;

    DESCRIBE(UserControlledJigsawPuzzle, JigsawPuzzleCreator, UnholdPiece)
};

}
