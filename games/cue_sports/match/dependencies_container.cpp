#include "dependencies_container.h"
#include "player.h"
#include "turn_controller.h"

namespace CueSports {

COMPONENT(DependenciesContainer);

void DependenciesContainer::OnCreate()
{
    const GameMode mode = TurnController::gameMode;
    const auto human = [this] { return Ref<Player>(&Owner().Add<HumanPlayer>()); };
    playerOne = mode == GameMode::PlayerVSAI || mode == GameMode::AIVSAI ? computerOne : human();
    playerTwo = mode == GameMode::FreeTable ? playerOne : mode == GameMode::AIVSAI ? computerTwo : human();
}

const DependenciesContainer& MatchPart::Match() const
{
    if (!_match)
        _match = Owner().GetAbove<DependenciesContainer>();
    return *_match;
}

}
