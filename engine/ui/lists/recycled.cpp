#include "engine/ui/lists/recycled.h"
#include "engine/scene/frame.h"
#include "engine/scene/time.h"
#include "engine/ui/groups.h"
#include "engine/ui/lists/scroll_view.h"
#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

namespace engine {

// "Along" is the list's direction: down, or to the right.

static float Along(Point size, bool upright) { return upright ? size._y : size._x; }

ScrollView& RecycledList::Scroll() const
{
    auto scroll = Get<ScrollView>();
    if (!scroll || !scroll->_content)
        throw std::logic_error("a recycled list needs a scroll view with its content on the same object");
    return *scroll;
}

void RecycledList::OnEnable()
{
    ScrollView& scroll = Scroll();
    _upright = scroll._upright;
    scroll._content->SetPivot(_upright ? Point{scroll._content->Pivot()._x, 1} : Point{0, scroll._content->Pivot()._y},
                              Keep::World);
    scroll._dragEnded.Remove(std::exchange(_dragEnded, 0));
    _dragEnded = scroll._dragEnded.Add(this, [this] { LetGo(); });
}

// ---- sizes ----

float RecycledList::ExpectedSize() const { return _row ? Along(_row->Size(), _upright) : 0; }

void RecycledList::SetCount(int count)
{
    for (const Shown& row : std::exchange(_shown, {}))
        Release(row);
    _sizes.assign(std::max(count, 0), std::max(ExpectedSize(), 1.0f));
    FindStarts();
    CountChanged();
    _countChanged.Raise();
    Update();
}

void RecycledList::FillAgain()
{
    for (const Shown& row : std::exchange(_shown, {}))
        Release(row);
    Update();
}

void RecycledList::DropRows()
{
    for (const Shown& row : std::exchange(_shown, {}))
        Release(row);
    for (const Ref<Object>& row : std::exchange(_spare, {}))
        if (row)
            row->Destroy();
}

void RecycledList::FindStarts()
{
    _starts.resize(_sizes.size() + 1);
    float at = _before;
    for (size_t i = 0; i < _sizes.size(); ++i) {
        _starts[i] = at;
        at += _sizes[i] + _spacing;
    }
    _starts.back() = std::max(at - (_sizes.empty() ? 0 : _spacing) + _after, 0.0f);
    Object& content = *Scroll()._content;
    Point size = content.Size();
    (_upright ? size._y : size._x) = _starts.back();
    content.SetSize(size);
}

bool RecycledList::Measure(int index, const Object& row)
{
    const float size = Along(row.Size(), _upright);
    if (std::abs(size - _sizes[index]) < 0.5f)
        return false;
    _sizes[index] = size;
    return true;
}

// ---- the part that is seen ----

float RecycledList::SeenFrom() const
{
    const ScrollView& scroll = Scroll();
    const Rectangle view = scroll._view ? scroll._view->LocalRect() : scroll._content->Parent()->LocalRect();
    const Object& seen = scroll._view ? *scroll._view : *scroll._content->Parent();
    const Rectangle content = scroll._content->LocalRect();
    const Point start = seen.ToLocal(scroll._content->ToWorld({content._x, content._y + content._height, 0})).Flat();
    return _upright ? start._y - view._y - view._height : view._x - start._x;
}
void RecycledList::MoveSeenTo(float from)
{
    const float way = from - SeenFrom();
    Scroll().Shift(_upright ? Point{0, way} : Point{-way, 0});
}

int RecycledList::IndexAt(float start) const
{
    const auto next = std::upper_bound(_starts.begin(), _starts.end() - 1, start);
    return std::max(int(next - _starts.begin()) - 1, 0);
}

Object* RecycledList::ShownRow(int index) const
{
    for (const Shown& row : _shown)
        if (row._index == index)
            return row._object.Get();
    return nullptr;
}

void RecycledList::Release(const Shown& row)
{
    if (!row._object)
        return;
    BeforeReuse(*row._object, row._index);
    row._object->Hide();
    _spare.push_back(row._object);
}

Object* RecycledList::TakeRow(int index)
{
    Object* row = nullptr;
    while (!row && !_spare.empty()) {
        row = _spare.back().Get();
        _spare.pop_back();
    }
    if (!row) {
        row = _row ? &Copy(*_row, Scroll()._content.Get()) : &Make("Row", Scroll()._content.Get());
        RowMade(*row);
    }
    row->Show();
    FillRow(*row, index);
    LayoutGroup::LayOutNow(*row);
    _shown.push_back({row, index});
    return row;
}

void RecycledList::PlaceRow(Object& row, int index)
{
    Point min = row.AnchorMin(), max = row.AnchorMax(), at = row.Anchored();
    const Point size = row.Size(), pivot = row.Pivot();
    (_upright ? min._y : min._x) = (_upright ? max._y : max._x) = _upright ? 1 : 0;
    if (!(min == row.AnchorMin() && max == row.AnchorMax())) {
        row.SetAnchors(min, max);
        row.SetSize(size);
    }
    if (_upright)
        at._y = -_starts[index] - (1 - pivot._y) * size._y;
    else
        at._x = _starts[index] + pivot._x * size._x;
    row.SetAnchored(at);
}

/// Makes and fills rows until the view is full. True if one of them has another size than expected.
bool RecycledList::TakeSeen(float from, float to)
{
    const int first = IndexAt(from);
    int end = first;
    bool resized = false;
    for (float at = _starts[first]; end < Count() && (at < to || end == first); ++end) {
        const Object* row = ShownRow(end);
        resized |= Measure(end, row ? *row : *TakeRow(end));
        at += _sizes[end] + _spacing;
    }
    const auto isSeen = [&](const Shown& row) { return row._object && row._index >= first && row._index < end; };
    const auto gone = std::stable_partition(_shown.begin(), _shown.end(), isSeen);
    const std::vector<Shown> left(gone, _shown.end());
    _shown.erase(gone, _shown.end());
    for (const Shown& row : left)
        Release(row);
    return resized;
}

/// Fills the visible part of the list. If a row turns out to have another size than expected, other rows move, but
/// never those that were visible already.
void RecycledList::FillSeen()
{
    constexpr int MostRounds = 8;
    for (int round = 0; round < MostRounds && !_sizes.empty(); ++round) {
        const float from = SeenFrom();
        const int fixed = _shown.empty() ? IndexAt(from) : _shown.front()._index;
        const float fixedStart = _starts[fixed];
        const bool resized = TakeSeen(from, from + Along(Scroll().ViewSize(), _upright));
        if (resized) {
            FindStarts();
            MoveSeenTo(from + _starts[fixed] - fixedStart);
        }
        for (const Shown& row : _shown)
            PlaceRow(*row._object, row._index);
        if (!resized)
            return;
    }
}

void RecycledList::Update()
{
    if (!IsShown() || !IsOn())
        return;
    FillSeen();
    if (_goal._seconds > 0)
        GoOn(Time::UnscaledFrame());
}

struct Recycling {
    static void Run()
    {
        for (RecycledList& list : All<RecycledList>())
            list.Update();
    }
};
static FramePart recycling{Phase::Layout, -10, &Recycling::Run}; // the rows are laid out after that

// ---- moving ----

double RecycledList::Position() const
{
    const Point position = Scroll().Position();
    return _upright ? position._y : 1 - position._x;
}
void RecycledList::SetPosition(double position)
{
    _goal = {};
    _upright ? Scroll().SetUpright(float(position)) : Scroll().SetAcross(float(1 - position));
    Update();
}
void RecycledList::Stop()
{
    _goal = {};
    Scroll().Stop();
}
bool RecycledList::IsDragged() const { return Scroll().IsDragged(); }

void RecycledList::ScrollTo(int item, float seconds, float viewPart, float part)
{
    if (item < 0 || item >= Count())
        return;
    Scroll().Stop();
    _goal = {item, std::max(seconds, 1e-4f), viewPart, part};
    if (seconds > 0)
        return;
    // Sizes become known on the way, so one step may not be enough.
    constexpr int MostSteps = 100;
    float last = NAN;
    for (int i = 0; i < MostSteps && SeenFrom() != last; ++i) {
        last = SeenFrom();
        _goal._seconds = 1;
        GoOn(1);
        FillSeen();
    }
}

void RecycledList::GoOn(float seconds)
{
    if (IsDragged())
        _goal = {};
    if (_goal._seconds <= 0 || _goal._item >= Count())
        return;
    const float view = Along(Scroll().ViewSize(), _upright);
    const float wanted = _starts[_goal._item] + _goal._part * _sizes[_goal._item] - _goal._viewPart * view;
    const float end = std::max(_starts.back() - view, 0.0f), from = SeenFrom();
    MoveSeenTo(Lerp(from, Clamp(wanted, 0, end), std::min(seconds / _goal._seconds, 1.0f)));
    _goal._seconds -= seconds;
}

// ---- pulled beyond the start ----

void RecycledList::LetGo()
{
    if (-SeenFrom() < _pull)
        return;
    if (_refreshSign)
        _refreshSign->Show();
    _refresh.Raise(1);
}
void RecycledList::EndRefresh()
{
    if (_refreshSign)
        _refreshSign->Hide();
}

}
