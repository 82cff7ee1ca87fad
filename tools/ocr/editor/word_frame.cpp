#include "tools/ocr/editor/word_frame.h"
#include "tools/ocr/editor/word_bound.h"
#include <algorithm>
#include <cmath>

namespace ocr {

COMPONENT(WordFrame);

void WordFrame::Hold(const WordInfo& word, bool isChosen)
{
    _word = word;
    _chosen->SetShown(isChosen);
    PlaceBox(Owner(), word);
}

static int EdgeUnder(float place, float length)
{
    constexpr float Widest = 20;
    const float edge = std::min(length / 4, Widest);
    return place < edge - length / 2 ? -1 : place > length / 2 - edge ? 1 : 0;
}

void WordFrame::HearDragBegin(const PointerEvent& event)
{
    _asHeld = _word;
    _start = Pointers::PlaceOn(*Owner().Parent(), event._start);
    _across = _up = 0;
    if (!_chosen->IsShown())
        return;
    const Point grip = Pointers::PlaceOn(Owner(), event._start), size = Owner().Size();
    _across = EdgeUnder(grip._x, size._x);
    _up = EdgeUnder(grip._y, size._y);
}

/// Moves or resizes a box in one direction, x or y, but not beyond the page. `edge` says what follows the pointer: the
/// edge with the smaller coordinate (-1), the opposite edge (1) or the whole box (0).
static void Pull(int32_t& middle, int32_t& length, int edge, float way, float page)
{
    constexpr float Least = 8;
    float low = float(middle) - float(length) / 2, high = low + float(length);
    if (edge < 0)
        low = std::min(std::max(low + way, 0.f), high - Least);
    else if (edge > 0)
        high = std::max(std::min(high + way, page), low + Least);
    else {
        low = std::max(std::min(low + way, page - float(length)), 0.f);
        high = low + float(length);
    }
    middle = int32_t(std::lround((low + high) / 2));
    length = int32_t(std::lround(high - low));
}

void WordFrame::PullTo(Point pointer)
{
    const Point page = Owner().Parent()->Size(), way = pointer - _start;
    const bool isWhole = !_across && !_up;
    _word = _asHeld;
    if (isWhole || _across)
        Pull(_word.x, _word.w, _across, way._x, page._x);
    if (isWhole || _up)
        Pull(_word.y, _word.h, -_up, -way._y, page._y); // a word's y counts from the top
    PlaceBox(Owner(), _word);
}

void WordFrame::HearDrag(const PointerEvent& event) { PullTo(event.PlaceOn(*Owner().Parent())); }

void WordFrame::HearDragEnd(const PointerEvent& event)
{
    if (!event._cancelled)
        return Dragged.Raise(_word);
    _word = _asHeld;
    PlaceBox(Owner(), _word);
}

}
