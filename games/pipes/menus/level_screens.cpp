#include "games/pipes/menus/level_screens.h"
#include "engine/ui/groups.h"
#include "games/kit/levels.h"
#include "games/pipes/game_manager.h"
#include <algorithm>
#include <fmt/format.h>

namespace pipes {

static PipesMainMenu& Menu() { return PipesMainMenu::instance(); }

static std::string StarsScore(const MissionData& mission)
{
    return fmt::format("{} / {}", mission.StarsCount(), 3 * mission.levelsData.size());
}

static Object& CopyNumbered(const Object& packed, Object& parent, std::string_view name, int number)
{
    Object& copy = Copy(packed, &parent);
    copy._name = Name(fmt::format("{}-{}", name, number));
    return copy;
}

void Mission::OnEnable()
{
    const MissionData& data = Menu()._data->FindMissionDataById(ID);
    isLocked = _locks && data.isLocked;
    Get<Button>()->SetUsable(!isLocked);
    Find("Lock")->SetShown(isLocked);
    Find<Text>("StarsCount")->SetText(StarsScore(data));
}

void TableLevel::SetUp(const LevelData& data)
{
    if (const std::string name(Owner().NameText()); ID < 0)
        ID = std::atoi(name.c_str() + (name.find('-') + 1));
    isLocked = data.isLocked;
    Get<LevelTile>()->SetUp(ID, isLocked ? LevelTile::Locked : data.starsNumber);
    Get<Button>()->SetUsable(true); // a locked one answers with a dialog
}

void LevelsTable::CreateGroup(int page)
{
    Grid& grid = *CopyNumbered(*_group, *_slider->groupsParent, "Group", page + 1).Get<Grid>();
    grid._columns = columnsPerGroup;
    if (!createGroupsPointers)
        return;
    Button& pointer = *CopyNumbered(*_pointer, *_slider->pointersParent, "Pointer", page + 1).Get<Button>();
    pointer._click.Add(this, [this, page] { _slider->GoToGroup(page); });
}

void LevelsTable::CreateLevels()
{
    levels.clear();
    for (const Ref<Object>& parent : {_slider->groupsParent, _slider->pointersParent})
        while (parent->ChildCount() > 0)
            parent->Child(0).Destroy();

    const MissionData& mission = Menu()._data->FindMissionDataById(Menu().selectedMission);
    _starsCount->SetText(StarsScore(mission));
    Ref<TableLevel> lastOpen;
    for (const LevelData& data : mission.levelsData) {
        const int index = int(levels.size()), page = index / std::max(levelsPerGroup, 1);
        if (index % std::max(levelsPerGroup, 1) == 0)
            CreateGroup(page);
        Object& button = CopyNumbered(*_level, _slider->groupsParent->Child(size_t(page)), "Level", index + 1);
        const Ref<TableLevel> level = levels.emplace_back(button.Get<TableLevel>());
        level->SetUp(data);
        button.Get<Button>()->_click.Add(this, [this, level] { _chosen.Raise(level); });
        if (!level->isLocked)
            lastOpen = level;
    }
    if (lastOpen)
        Copy(*levelBright, &lastOpen->Owner());
    _slider->Init(lastOpen ? (lastOpen->ID - 1) / std::max(levelsPerGroup, 1) : 0);
    Log("{}", levels.empty() ? "There are no Levels in this Mission" : "New levels have been created");
}

void selectLevel::OnStart()
{
    After(2, [this] {
        if (const size_t level = size_t(*CURRENT_LEVEL); level < _table->levels.size()) {
            Menu().selectedLevel = _table->levels.at(level)->ID;
            ++*CURRENT_LEVEL;
        }
    });
}

COMPONENT(Mission);
COMPONENT(TableLevel);
COMPONENT(LevelsTable);
COMPONENT(selectLevel);

}
