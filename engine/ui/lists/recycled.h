#pragma once
#include "engine/scene/event.h"

namespace engine {

class ScrollView;

/// A long list on the object of a scroll view. It makes only the rows that are visible and reuses them while the list
/// scrolls. Derived classes fill the rows. To make a list begin on the right, mirror its view: set the x scale to
/// -1. Then mirror each row back or, in a grid, each cell.
class RecycledList : public Component {
public:
    void SetCount(int count); // also fills all rows again
    int Count() const { return int(_sizes.size()); }
    void FillAgain(); // fills the visible rows again

    /// Where the list is scrolled to: 1 is its start and 0 its end, as in an upright ScrollView.
    double Position() const;
    void SetPosition(double position);
    /// Scrolls to an item, as far as the ends of the list allow. By default, the middle of the item comes to the middle
    /// of the view. To choose other points, set `viewPart` for the view and `part` for the item: 0 is the start, 0.5
    /// the middle, 1 the end.
    void ScrollTo(int item, float seconds = 0, float viewPart = 0.5f, float part = 0.5f);
    void Stop();
    void EndRefresh();
    bool IsDragged() const;

    Object* ShownRow(int index) const; // null if it isn't visible now

    Ref<Object> _row;         // what is copied: a hidden object, or a packed one (a prefab)
    float _spacing = 0;       // between rows
    float _before = 0;        // room at the start
    float _after = 0;         // ... and at the end
    float _pull = 150;        // how far the list must be pulled beyond its start to refresh it
    Ref<Object> _refreshSign; // shown from the refresh until EndRefresh()
    Event<float> _refresh;    // raised when a pull of at least `_pull` ends; ignore the value, which is always 1
    Event<> _countChanged;

protected:
    virtual void RowMade(Object&) {}
    virtual void FillRow(Object&, int /*index*/) {} // the row's size may depend on what it shows
    virtual void BeforeReuse(Object&, int /*index*/) {}
    virtual void CountChanged() {}
    virtual float ExpectedSize() const; // of a row that hasn't been filled yet

    void OnEnable() override;
    void DropRows(); // new ones are made when needed
    ScrollView& Scroll() const;
    bool IsUpright() const { return _upright; }

private:
    friend struct Recycling;
    struct Shown {
        Ref<Object> _object;
        int _index;
    };
    struct Goal {
        int _item = 0;
        float _seconds = 0, _viewPart = 0, _part = 0;
    };
    void Update();
    void FillSeen();
    void Release(const Shown& row);
    Object* TakeRow(int index);
    bool Measure(int index, const Object& row);
    bool TakeSeen(float from, float to);
    void FindStarts();
    void PlaceRow(Object& row, int index);
    int IndexAt(float start) const;
    float SeenFrom() const; // distance from the content's start to the view's
    void MoveSeenTo(float from);
    void GoOn(float seconds);
    void LetGo();

    std::vector<float> _sizes;  // of all rows; ExpectedSize() for those not filled yet
    std::vector<float> _starts; // of all rows, and at the end the length of the whole list
    std::vector<Shown> _shown;
    std::vector<Ref<Object>> _spare;
    Goal _goal;
    bool _upright = true;
    uint32_t _dragEnded = 0;

    DESCRIBE(RecycledList, Component, _row, _spacing, _before, _after, _pull, _refreshSign, _refresh, _countChanged,
             SetPosition, Stop, EndRefresh)
};

/// A recycled list with several cells in each row. They are in the row's child "Cells", or in the row itself.
class RecycledGrid : public RecycledList {
public:
    void SetCellCount(int count); // also fills all cells again
    int CellCount() const { return _cells; }
    int CellsInRow() const;
    void ScrollToCell(int cell, float seconds = 0, float viewPart = 0.5f, float part = 0.5f);
    Object* ShownCell(int index) const; // null if it isn't visible now

    Ref<Object> _cell; // what is copied: a hidden object, or a packed one (a prefab)
    int _columns = 0;  // 0: as many as fit
    float _cellSpacing = 0;

protected:
    virtual void CellMade(Object& /*cell*/, Object& /*row*/) {}
    virtual void FillCell(Object&, int /*index*/) {}
    virtual void BeforeCellReuse(Object&, int /*index*/) {}

    void RowMade(Object& row) override;
    void FillRow(Object& row, int index) override;
    void BeforeReuse(Object& row, int index) override;
    void OnFrame() override;
    virtual void ShowAgain(); // fills the list again after its width has changed, such as when a tablet is turned

private:
    float ExpectedSize() const override;
    float Breadth() const;
    int _cells = 0;
    float _breadth = 0; // the list's breadth when the rows were made

    DESCRIBE(RecycledGrid, RecycledList, _cell, _columns, _cellSpacing)
};

}
