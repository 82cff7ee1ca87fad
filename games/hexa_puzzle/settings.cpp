#include "games/hexa_puzzle/settings.h"
#include "engine/scene/data.h"
#include <algorithm>

namespace hexa_puzzle {

COMPONENT(GamePlaySettings);
COMPONENT(AppSettings);

const GamePlaySettings& GamePlaySettings::Read()
{
    return *Packed<GamePlaySettings>("Games/hexa_puzzle/GamePlaySettings");
}
const AppSettings& AppSettings::Read() { return *Packed<AppSettings>("Games/hexa_puzzle/AppSettings"); }

const GameModeSettings& GamePlaySettings::Of(GameMode mode) const
{
    switch (mode) {
    case GameMode::Timed: return timeModeSettings;
    case GameMode::Blast: return blastModeSettings;
    case GameMode::Advance: return advancedModeSettings;
    default: return classicModeSettings;
    }
}

const BlockShapeInfo* GamePlaySettings::FindShape(std::string_view name, bool isAdvanced) const
{
    const auto& family = isAdvanced ? advancedBlockShapesInfo : standardBlockShapesInfo;
    const auto found = std::ranges::find(family, name, &BlockShapeInfo::shapeName);
    return found == family.end() ? nullptr : &*found;
}

int DailyRewardSettings::GetRewardForDay(int day) const
{
    return allDayRewards.at(size_t(std::max(std::min(day, int(allDayRewards.size()) - 1), 1) - 1));
}

}
