#include "activities/jigsaw/user_controlled_jigsaw_puzzle.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "engine/ui/leeway.h"
#include <algorithm>

namespace jigsaw {

void UserControlledJigsawPuzzle::HearDown(const PointerEvent& event)
{
    const Ref<Object> touched = event._hit->Parent(); // the touch hits the piece's face, which includes the tabs
    const bool isPiece = std::ranges::any_of(Pieces(), [&](Ref<Object> piece) { return piece == touched; });
    if (_held || !isPiece || !Input::Pointer()._wentDown)
        return;
    KeepFingerOnceItMoves();
    _held = touched;
    _finger = event._id;
    _held->MoveLast();
    OnPiecePickup.Raise(_held.Get());
}

void UserControlledJigsawPuzzle::HearUp(const PointerEvent& event)
{
    if (!_held || event._id != _finger)
        return;
    const bool isCarried = Distance(event._start, event._position) > Leeway::Tap();
    if (isCarried && !event._cancelled) {
        _held->SetAnchored(event.PlaceOn(Owner()));
        LetGo(*_held);
    }
    if (_held)
        OnPieceDrop.Raise(_held.Get());
    UnholdPiece();
}

void UserControlledJigsawPuzzle::OnFrame()
{
    if (_held)
        _held->SetAnchored(Pointers::PlaceOn(Owner(), Input::Pointer()._position));
}

}
