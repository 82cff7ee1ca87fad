#pragma once
#include "content/designed_page/text_static_element.h"
#include "core/arabic/rtl_text.h"
#include "tools/static_page/frame/rect_drag_handler.h"

/// The two cursors around the chosen part of a text. Each cursor is at the edge of a unit. A unit is a letter with its
/// marks, or a space. The author can drag the cursors to other units.
class TextEditCursors final : public Component {
public:
    struct Position {
        TextStaticElement::UnitPlace place;
        int index = 0; // the unit's number in the whole text, as in TextRange::startIndex
    };

    void InitCursors(const std::vector<Ref<FittedTextRow>>& rows); // puts the cursors around the whole text
    void SetStartCursorPosition(RtlText& unit) { _start._unit = &unit; }
    void SetEndCursorPosition(RtlText& unit) { _end._unit = &unit; }
    void ShowCursors(bool shown) { SetShown(shown && ArePlaced()); }

    bool ArePlaced() const { return _start._unit && _end._unit; }
    Position StartCursorIndex() const { return PositionOf(*_start._unit); }
    Position EndCursorIndex() const { return PositionOf(*_end._unit); }
    const RtlText* FirstChosenUnit() const { return _start._unit.Get(); }

private:
    struct Cursor {
        Ref<RectDragHandler> _handle;
        Ref<RtlText> _unit;
        float _side = 0; // the edge of the unit at which the cursor is: 0.5 right, -0.5 left
        bool _isDragged = false;
        Point _grip; // the distance from the pointer to the cursor
    };

    void OnCreate() override;
    void OnLateFrame() override;
    void OnCursorDragBegin(Cursor& cursor, const PointerEvent& event);
    void OnCursorDragging(Cursor& cursor, const PointerEvent& event);
    void OnCursorDragEnd(Cursor& cursor, const PointerEvent& event);
    RtlText* UnitUnder(const Cursor& cursor) const;
    void ValidateDrag();
    static Position PositionOf(const RtlText& unit);

    Ref<RectDragHandler> startCursor, endCursor;
    std::vector<Ref<FittedTextRow>> fittedTextRows;
    Cursor _start, _end;

    DESCRIBE(TextEditCursors, Component, startCursor, endCursor)
};
