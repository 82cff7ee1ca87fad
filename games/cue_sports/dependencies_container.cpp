#include "dependencies_container.h"
#include "player.h"
#include "turn_controller.h"

namespace CueSports {

COMPONENT(DependenciesContainer);

void DependenciesContainer::OnCreate()
{
    playerOne = &Owner().Add<HumanPlayer>();
    playerTwo = playerOne;
    if (TurnController::gameMode != GameMode::FreeTable)
        playerTwo = &Owner().Add<HumanPlayer>();
}

const DependenciesContainer& MatchPart::Match() const
{
    if (!_match)
        _match = Owner().GetAbove<DependenciesContainer>();
    return *_match;
}

}
