#include "games/rolling_balls/lists.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/lists/scroll_view.h"
#include <utility>

namespace rolling_balls {

COMPONENT(RecyclableListHandler);
COMPONENT(ExpandableListHandler);

void RecyclableListHandler::UpdateDataObjects(std::vector<std::any> dataObjects)
{
    _dataObjects = std::move(dataObjects);
    SetCount(int(_dataObjects.size()));
    Reset();
}

void RecyclableListHandler::FillRow(Object& row, int index)
{
    ListItem* item = row.Get<ListItem>();
    if (std::exchange(item->Index, index) < 0) {
        if (Button* button = row.Get<Button>())
            button->_click.Add(this, [this, item] { OnListItemClicked.Raise(_dataObjects[size_t(item->Index)]); });
        OnListItemCreated.Raise(item);
        item->Initialize(_dataObjects[size_t(index)]);
    }
    item->Setup(_dataObjects[size_t(index)]);
}

void ExpandableListHandler::Reset()
{
    _expanded = _collapsing = {};
    Refresh();
    RecyclableListHandler::Reset();
}

void ExpandableListHandler::FillRow(Object& row, int index)
{
    const float extra = (index == _expanded._index ? _expanded._extra * _progress : 0) +
                        (index == _collapsing._index ? _collapsing._extra * (1 - _progress) : 0);
    row.SetSize({row.Size()._x, _row->Size()._y + extra});
    row.Get<ListItem>()->IsExpanded = index == _expanded._index;
    RecyclableListHandler::FillRow(row, index);
}

void ExpandableListHandler::ExpandListItem(int index, float extraHeight)
{
    if (!_isChanging)
        Start(ChangeTo({index, extraHeight}, index));
}

void ExpandableListHandler::CollapseListItem(int index)
{
    if (!_isChanging && index == _expanded._index)
        Start(ChangeTo({}, index));
}

Routine ExpandableListHandler::ChangeTo(Grown next, int centred)
{
    _isChanging = true;
    _collapsing = std::exchange(_expanded, next);
    Scroll().Stop();
    Scroll().SwitchOn(false);
    const float anchor = _row->Size()._y + next._extra > Owner().Size()._y ? 0 : 0.5f; // if too high, show its top
    ScrollTo(centred, _expandAnimDuration, anchor, anchor);
    co_await Tween::Value(*this, 0, 1, _expandAnimDuration, [this](float progress) {
        _progress = progress;
        Refresh();
    }).Ease(Ease::CubicOut);
    ScrollTo(centred, 0, anchor, anchor);
    if (Object* row = ShownRow(std::exchange(_collapsing, {})._index))
        row->Get<ListItem>()->Collapsed();
    Scroll().SwitchOn(true);
    _isChanging = false;
}

}
