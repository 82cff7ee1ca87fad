#pragma once
#include "engine/scene/event.h"
#include "engine/ui/pointer.h"

namespace engine {

class ScrollView;

/// A long list in a scroll view that holds only the rows that are seen and uses them again while the finger scrolls.
/// Derive from it to fill the rows. It works the same when its view is mirrored (scale -1) and the cells mirrored back.
class RecycledList : public Component {
public:
    void SetCount(int count); // shows them all anew
    int Count() const { return _count; }
    void FillAgain(); // the rows that are seen

    /// 1: the start, 0: the end. Also right after the count has changed.
    double Position() const;
    void SetPosition(double position);
    /// `part` of the item comes to `viewPart` of the view: 0 is the start, 0.5 the middle. Ends a running scroll.
    void ScrollTo(int item, float seconds = 0, float viewPart = 0.5f, float part = 0.5f);
    void Stop();
    void EndRefresh(); // lets the pulled list go back

    Ref<Object> _template; // of a row
    float _rowSize = 0;    // 0: the template's
    float _spacing = 0;
    float _before = 0, _after = 0; // room at both ends
    float _pull = 150;             // beyond the start, let go: refresh
    Event<> _refresh;
    Event<> _countChanged;

protected:
    // For classes that derive from it.
    virtual void RowMade(Object& row);
    virtual void FillRow(Object& row, int index);
    virtual void BeforeReuse(Object& row, int index);
    virtual void CountChanged();
    virtual float RowSize(int index) const; // along the list

    Object* ShownRow(int index) const; // none: not seen now

    void OnEnable() override;
    void OnLateFrame() override;

    DESCRIBE(RecycledList, Component, _template, _rowSize, _spacing, _before, _after, _pull, _refresh, _countChanged,
             SetPosition, Stop, EndRefresh)

private:
    struct Shown {
        Ref<Object> _row;
        int _index;
    };
    std::vector<Shown> _shown;
    std::vector<Ref<Object>> _spare;
    int _count = 0;
};

/// The same with several cells in a row.
class RecycledGrid : public RecycledList {
public:
    void SetCellCount(int count);
    int CellCount() const { return _cells; }
    int CellsInRow() const;
    void ScrollToCell(int cell, float seconds = 0, float viewPart = 0.5f, float part = 0.5f);

    Ref<Object> _cell; // template
    int _columns = 0;  // 0: as many as fit
    float _cellSpacing = 0;

protected:
    virtual void CellMade(Object& cell, Object& row);
    virtual void FillCell(Object& cell, int index);
    virtual void BeforeCellReuse(Object& cell, int index);
    Object* ShownCell(int index) const; // none: not seen now

    void RowMade(Object& row) override;
    void FillRow(Object& row, int index) override;
    void BeforeReuse(Object& row, int index) override;

    DESCRIBE(RecycledGrid, RecycledList, _cell, _columns, _cellSpacing)

private:
    int _cells = 0;
};

}
