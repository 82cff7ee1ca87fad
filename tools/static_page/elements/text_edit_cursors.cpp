#include "tools/static_page/elements/text_edit_cursors.h"
#include "engine/ui/canvas.h"
#include <cstdio>
#include <limits>

COMPONENT(TextEditCursors);

void TextEditCursors::OnCreate()
{
    _start._handle = startCursor, _start._side = 0.5f;
    _end._handle = endCursor, _end._side = -0.5f;
    for (Cursor* cursor : {&_start, &_end}) {
        RectDragHandler& handle = *cursor->_handle;
        handle.OnDragBegin.Add(this,
                               [=, this](Point, const PointerEvent& event) { OnCursorDragBegin(*cursor, event); });
        handle.OnDragging.Add(this, [=, this](Point, const PointerEvent& event) { OnCursorDragging(*cursor, event); });
        handle.OnDragEnd.Add(this, [=, this](Point, const PointerEvent& event) { OnCursorDragEnd(*cursor, event); });
    }
}

/// Puts the cursors around the whole text. A row's child objects are its letters and spaces, from left to right. The
/// first is the space after the row's last word. After them comes a hidden object that is copied for each new letter.
void TextEditCursors::InitCursors(const std::vector<Ref<FittedTextRow>>& rows)
{
    fittedTextRows = rows;
    const Object &first = rows.front()->Owner(), &last = rows.back()->Owner();
    SetStartCursorPosition(*first.Child(first.ChildCount() - 2).Get<RtlText>());
    SetEndCursorPosition(*last.Child(last.ChildCount() > 2 ? 1 : 0).Get<RtlText>());
}

/// Keeps each cursor at its letter. The letters move whenever the author changes the text's alignment or look.
void TextEditCursors::OnLateFrame()
{
    for (const Cursor* cursor : {&_start, &_end}) {
        if (!cursor->_unit || cursor->_isDragged)
            continue;
        const Object& unit = cursor->_unit->Owner();
        Object& mark = cursor->_handle->Owner();
        mark.SetWorldPosition(unit.ToWorld({unit.Size()._x * cursor->_side, 0, 0}));
        mark.SetSize({mark.Size()._x, unit.Size()._y});
    }
}

TextEditCursors::Position TextEditCursors::PositionOf(const RtlText& unit)
{
    Position position{.place = {.position = unit.Owner().Index()}};
    std::sscanf(std::string(unit.Owner().NameText()).c_str(), "%d-%*d-%d", &position.place.row, &position.index);
    return position;
}

// ---- dragging ----

void TextEditCursors::OnCursorDragBegin(Cursor& cursor, const PointerEvent& event)
{
    cursor._isDragged = true;
    cursor._grip = cursor._handle->Owner().Position().Flat() - Pointers::PlaceOn(Owner(), event._start);
}

void TextEditCursors::OnCursorDragging(Cursor& cursor, const PointerEvent& event)
{
    cursor._handle->Owner().SetPosition(event.PlaceOn(Owner()) + cursor._grip);
}

void TextEditCursors::OnCursorDragEnd(Cursor& cursor, const PointerEvent& event)
{
    cursor._isDragged = false;
    if (!event._cancelled)
        cursor._unit = UnitUnder(cursor);
    ValidateDrag();
}

/// Returns the letter or space nearest to the cursor. The place of the mouse doesn't matter, because the author drags
/// the cursor by a knob below the letters.
RtlText* TextEditCursors::UnitUnder(const Cursor& cursor) const
{
    const Point mark = cursor._handle->Owner().WorldPosition().Flat();
    RtlText* nearest = cursor._unit.Get();
    float least = std::numeric_limits<float>::max();
    for (const Ref<FittedTextRow>& row : fittedTextRows)
        for (const Ref<RtlText>& unit : row ? row->TxtsList : std::vector<Ref<RtlText>>()) {
            // The distance is measured from a point between the unit's middle and its edge, because the author may drop
            // the cursor on the unit or a little beside it.
            const Point3 place = unit->Owner().ToWorld({unit->Owner().Size()._x * cursor._side / 2, 0, 0});
            if (const float distance = Length(place.Flat() - mark); distance < least)
                nearest = unit.Get(), least = distance;
        }
    return nearest;
}

/// Swaps the marks if necessary: the start is read first, so it is on a higher row or further right.
void TextEditCursors::ValidateDrag()
{
    if (!ArePlaced())
        return;
    const TextStaticElement::UnitPlace start = StartCursorIndex().place, end = EndCursorIndex().place;
    if (end.row < start.row || (end.row == start.row && end.position > start.position))
        std::swap(_start._unit, _end._unit);
}
