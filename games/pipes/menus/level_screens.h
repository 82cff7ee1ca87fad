#pragma once
#include "engine/scene/needed.h"
#include "games/pipes/data_manager.h"
#include "games/pipes/menus/scroll_slider.h"

namespace pipes {

/// The button of one mission.
class Mission final : public Component {
public:
    int ID = 1;
    bool isLocked = false;

private:
    void OnEnable() override;
    bool _locks = false; // true: missions can be locked; false: every mission is open

    DESCRIBE(Mission, Component, ID, _locks)
};

/// The button of one level.
class TableLevel final : public Component {
public:
    void SetUp(const LevelData& data);

    int ID = -1; // -1: SetUp reads the level's number from the object's name, such as "Level-12"
    bool isLocked = true;

private:
    DESCRIBE(TableLevel, Component, ID)
};

/// Shows the levels of the selected mission, page by page.
class LevelsTable final : public Component {
public:
    void CreateLevels();

    std::vector<Ref<TableLevel>> levels;

private:
    void OnStart() override { CreateLevels(); }
    void CreateGroup(int page);

    Needed<ScrollSlider> _slider;
    // Packed objects to copy: the button of a level, a page, the dot that stands for a page, and a frame that marks the
    // last level that isn't locked.
    Needed<Object> _level, _group, _pointer, levelBright;
    Needed<Text> _starsCount;
    bool createGroupsPointers = true;
    int levelsPerGroup = 12, columnsPerGroup = 3;
    Event<Ref<TableLevel>> _chosen;

    DESCRIBE(LevelsTable, Component, _slider, _level, _group, _pointer, levelBright, _starsCount, createGroupsPointers,
             levelsPerGroup, columnsPerGroup, _chosen, CreateLevels)
};

/// Selects the next level without a tap by the child. This component is switched off in the game's data file.
class selectLevel final : public Component {
    void OnStart() override;
    Needed<LevelsTable> _table;

    DESCRIBE(selectLevel, Component, _table)
};

}
