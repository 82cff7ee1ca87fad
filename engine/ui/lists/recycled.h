#pragma once
#include "engine/scene/event.h"

namespace engine {

class ScrollView;

/// A long list on the object of a scroll view. It makes only the rows that are seen and uses them again while the
/// finger scrolls. Classes that derive from it fill the rows. It may be mirrored (scale -1) with the cells mirrored
/// back.
class RecycledList : public Component {
public:
    void SetCount(int count); // and fills all rows again
    int Count() const { return int(_sizes.size()); }
    void FillAgain(); // the rows that are seen

    /// 1: the start, 0: the end. Can be set right after the count.
    double Position() const;
    void SetPosition(double position);
    /// Brings a part of an item (0: its start, 0.5: its middle) to a part of the view. Takes the place of a running
    /// one.
    void ScrollTo(int item, float seconds = 0, float viewPart = 0.5f, float part = 0.5f);
    void Stop();
    void EndRefresh();
    bool IsDragged() const;

    Object* ShownRow(int index) const; // none: it isn't seen now

    Ref<Object> _row;         // template, hidden or packed
    float _spacing = 0;       // between rows
    float _before = 0;        // room at the start
    float _after = 0;         // ... and at the end
    float _pull = 150;        // pulled so far beyond the start and let go: refresh
    Ref<Object> _refreshSign; // shown from then on until EndRefresh
    Event<float> _refresh;    // 1: pulled at the start
    Event<> _countChanged;

protected:
    virtual void RowMade(Object&) {}
    virtual void FillRow(Object&, int /*index*/) {} // its size may follow from what it shows
    virtual void BeforeReuse(Object&, int /*index*/) {}
    virtual void CountChanged() {}
    virtual float ExpectedSize() const; // of a row that hasn't been filled yet

    void OnEnable() override;
    void DropRows(); // the next ones are made anew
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
    float SeenFrom() const; // the view's start, counted from the content's
    void MoveSeenTo(float from);
    void GoOn(float seconds);
    void LetGo();

    std::vector<float> _sizes;  // as far as known
    std::vector<float> _starts; // and the end
    std::vector<Shown> _shown;
    std::vector<Ref<Object>> _spare;
    Goal _goal;
    bool _upright = true;
    uint32_t _dragEnded = 0;

    DESCRIBE(RecycledList, Component, _row, _spacing, _before, _after, _pull, _refreshSign, _refresh, _countChanged,
             SetPosition, Stop, EndRefresh)
};

/// The same with several cells in a row. They lie in the row's child "Cells", or in the row itself.
class RecycledGrid : public RecycledList {
public:
    void SetCellCount(int count); // and fills all cells again
    int CellCount() const { return _cells; }
    int CellsInRow() const;
    void ScrollToCell(int cell, float seconds = 0, float viewPart = 0.5f, float part = 0.5f);
    Object* ShownCell(int index) const; // none: it isn't seen now

    Ref<Object> _cell; // template, hidden or packed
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
    virtual void ShowAgain(); // in another width: a tablet was turned, or a window changed

private:
    float ExpectedSize() const override;
    float Breadth() const;
    int _cells = 0;
    float _breadth = 0; // for which the rows were made

    DESCRIBE(RecycledGrid, RecycledList, _cell, _columns, _cellSpacing)
};

}
