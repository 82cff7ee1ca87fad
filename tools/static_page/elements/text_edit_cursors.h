#pragma once
#include "content/designed_page/text_static_element.h"
#include "core/arabic/rtl_text.h"
#include "tools/static_page/frame/rect_drag_handler.h"

/// The two marks between which the chosen part of a text lies. Each sits on one unit, and is dragged to another.
class TextEditCursors final : public Component {
public:
    struct Position {
        TextStaticElement::UnitPlace place;
        int index = 0; // as runs name it
    };

    void InitCursors(const std::vector<Ref<FittedTextRow>>& rows); // around the whole text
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
        float _side = 0; // of the unit: 0.5 is its right edge
        bool _isDragged = false;
        Point _grip; // from the pointer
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
