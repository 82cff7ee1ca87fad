#include "player_string_helper.h"
#include "engine/scene/data.h"
#include "turn_controller.h"

namespace CueSports {

COMPONENT(PlayerStringHelper);

const PlayerStringHelper& PlayerStringHelper::Current()
{
    return *Packed<PlayerStringHelper>("Games/cue_sports/Words");
}

const PlayerStringHelper::Sides& PlayerStringHelper::Side() const
{
    return _sides.at(size_t(TurnController::gameMode));
}
}
