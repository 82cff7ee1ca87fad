#include "tests/walks/know_how.h"
#include "activities/jigsaw/pp_puzzle_controller.h"
#include "engine/ui/devices/hand.h"

using namespace jigsaw;

/// Drags the first piece in reach onto its cell.
static const KnowHow Pieces([] {
    for (PPPuzzleController& board : All<PPPuzzleController>())
        for (size_t cell = 0; cell < board.Pieces().size(); ++cell) {
            const Object& piece = *board.Pieces()[cell];
            const Object* place = board.Find("BackgroundCollider" + std::to_string(cell));
            if (!piece.IsShown() || !place || !Hand::CanReach(piece))
                continue;
            Hand::Drag(Hand::Middle(piece), Hand::Middle(*place));
            return true;
        }
    return false;
});
