#pragma once
#include "engine/core.h"
#include "engine/ui/lists/recycled.h"
#include <any>

namespace rolling_balls {

/// Base class of the rows in the two kinds of list below. A row can be clicked if its object has a button.
class ListItem : public Component {
public:
    virtual void Initialize(const std::any& /*data*/) {} // called once, when the row's object is made
    virtual void Setup(const std::any& data) = 0;        // called whenever the row is filled with data
    virtual void Collapsed() {}
    virtual void Removed() {}

    int Index = -1;
    bool IsExpanded = false;

    DESCRIBE(ListItem, Component)
};

/// A list that shows each data object in a row. Only the visible rows exist: a row that leaves the view is used again
/// for another data object.
class RecyclableListHandler : public RecycledList {
public:
    void UpdateDataObjects(std::vector<std::any> dataObjects);
    virtual void Reset() { SetPosition(1); }
    void Refresh() { FillAgain(); }

    Event<ListItem*> OnListItemCreated;
    Event<const std::any&> OnListItemClicked;

protected:
    void FillRow(Object& row, int index) override;
    void BeforeReuse(Object& row, int) override { row.Get<ListItem>()->Removed(); }

private:
    std::vector<std::any> _dataObjects;
    DESCRIBE(RecyclableListHandler, RecycledList)
};

/// A list in which one row at a time can be expanded.
class ExpandableListHandler final : public RecyclableListHandler {
public:
    void ExpandListItem(int index, float extraHeight);
    void CollapseListItem(int index);
    void Reset() override;
    bool IsExpandingOrCollapsing() const { return _isChanging; }

private:
    struct Grown {
        int _index = -1;
        float _extra = 0;
    };
    void FillRow(Object& row, int index) override;
    Routine ChangeTo(Grown next, int centred);

    float _expandAnimDuration = 0.3f;
    Grown _expanded, _collapsing;
    float _progress = 1;
    bool _isChanging = false;
    DESCRIBE(ExpandableListHandler, RecyclableListHandler, _expandAnimDuration)
};

}
