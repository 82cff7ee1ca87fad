#include "templates/questions/matching/draw_lines.h"
#include "engine/draw/line.h"
#include "templates/questions/matching/draw_grid.h"

namespace matching {

COMPONENT(DrawLines);

void DrawLines::Paint(int pair, const Corridor& tiles)
{
    Ref<Line>& line = _slots[size_t(pair)];
    if (!line) {
        line = Copy(*_line, &Owner()).Get<Line>();
        line->SetColour(_drawGrid->PaintColor(pair));
    }
    // Each keeps to a lane of its own, so that lines in one corridor don't hide each other.
    const float lane = (float(pair) - float(_drawGrid->GetMaze().Pairs() - 1) / 2) * line->StartWidth();
    line->Clear();
    for (const Cell cell : tiles) {
        const Point place = _drawGrid->PlaceOf(cell);
        line->Add({place._x + lane, place._y + lane, 0});
    }
}

void DrawLines::ResetAllPaths()
{
    for (const Ref<Line>& line : _slots)
        if (line)
            line->Destroy();
}

void DrawLines::UnSelectTracedPaths(int pair)
{
    for (size_t slot = 0; slot < _slots.size(); ++slot)
        if (_slots[slot])
            _slots[slot]->SetOpacity(int(slot) == pair ? 1 : 0.5f);
}

Routine DrawLines::AutoDrawAPath(int pair)
{
    Corridor shown;
    for (const Cell cell : _drawGrid->GetMaze().CorrectPath(pair)) {
        co_await Seconds(0.05f);
        shown.push_back(cell);
        Paint(pair, shown);
    }
    co_await Seconds(0.05f);
}

}
