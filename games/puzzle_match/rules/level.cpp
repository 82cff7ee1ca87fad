#include "games/puzzle_match/rules/level.h"

namespace puzzle_match {

bool Level::IsPlayable() const
{
    return width > 0 && height > 0 && int(tiles.size()) == width * height && !availableColors.empty() &&
           std::ranges::all_of(tiles, [](const auto& tile) { return bool(tile); });
}

static int EntryOf(const TextMap<int>& table, BoosterType type, int otherwise)
{
    const int* given = table.Find(EnumName(type));
    return given ? *given : otherwise;
}

int GameConfiguration::BoosterAmount(BoosterType type) const { return EntryOf(ingameBoosterAmount, type, 1); }
int GameConfiguration::BoosterCost(BoosterType type) const { return EntryOf(ingameBoosterCost, type, 100); }

int GameConfiguration::NeededMatches(BoosterType type) const
{
    constexpr int Usual[BoosterKinds] = {5, 5, 6, 7};
    return EntryOf(boosterNeededMatches, type, Usual[int(type)]);
}

GameState::Progress GameState::ProgressOf(const AnyGoal& goal) const
{
    if (const auto* blocks = goal.As<CollectBlockGoal>())
        return {EnumName(blocks->blockType), blocks->amount, collectedBlocks.at(size_t(blocks->blockType))};
    if (const auto* ice = goal.As<CollectBlockerGoal>())
        return {EnumName(ice->blockerType), ice->amount, collectedBlockers.at(size_t(ice->blockerType))};
    const auto* points = goal.As<ReachScoreGoal>();
    return {{}, points ? points->score : 0, score};
}

std::string ToString(const AnyGoal& goal)
{
    const GameState::Progress wanted = GameState().ProgressOf(goal);
    const std::string amount = std::to_string(wanted._target);
    return wanted._name.empty() ? "Reach " + amount + " points" : "Collect " + amount + " " + std::string(wanted._name);
}

}
