#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "templates/tracing/numbers/scroll_slider.h"

namespace tracing {

/// One numeral in the album (ShapesTable). Its object has the child objects "Content", "Stars", "Cover" and "Lock".
class TableShape final : public Component {
public:
    /// The ID of the numeral "1", with which the game begins. The ID isn't 1, because the album begins with "0".
    static constexpr int FirstPlayed = 2;
    static inline int selectedShape = FirstPlayed; // the ID of the chosen numeral

    int ID = -1; // counted from 1
    int starsNumber = 0;
    bool isLocked = false;

private:
    void OnCreate() override;

    DESCRIBE(TableShape, Component, ID)
};

/// The album. It shows every numeral in the colours in which the child has written it. All its pages are made anew
/// whenever it opens.
class ShapesTable final : public Component {
public:
    static inline int lastSelectedGroup = 0;
    static void OpenAt(int id); // the next time the album opens, it shows the page of this numeral

    void CreateShapes();
    void OnChangeGroup(int index);

    std::vector<Ref<TableShape>> shapes;

private:
    void OnEnable() override;
    void OnLateFrame() override;
    Object& CreateGroup(int index);
    void CreateEntry(int id, Object& group);
    void SettingUpShape(TableShape& entry, int id);

    Needed<Object> _entryTemplate, _groupTemplate, _pointerTemplate;
    Needed<Object> groupsParent, pointersParent;
    Ref<Object> shapeBright;
    Needed<ScrollSlider> _slider;
    Ref<Text> collectedStarsText;
    Picture starOn, starOff;
    bool createGroupsPointers = true, saveLastSelectedGroup = true, EnableGroupGridLayout = true;
    int shapesPerGroup = 12, columnsPerGroup = 3;
    int collectedStars = 0;

    DESCRIBE(ShapesTable, Component, _entryTemplate, _groupTemplate, _pointerTemplate, groupsParent, pointersParent,
             shapeBright, _slider, collectedStarsText, starOn, starOff, createGroupsPointers, saveLastSelectedGroup,
             EnableGroupGridLayout, shapesPerGroup, columnsPerGroup, OnChangeGroup)
};

}
