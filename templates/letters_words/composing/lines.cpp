#include "templates/letters_words/composing/lines.h"
#include <algorithm>
#include <span>

namespace composing {

using Line = std::span<Object* const>;

static std::vector<Line> Broken(Line all, size_t inALine)
{
    std::vector<Line> lines;
    for (size_t first = 0; first < all.size(); first += inALine)
        lines.push_back(all.subspan(first, std::min(inALine, all.size() - first)));
    return lines;
}

static float WidthOf(Line line, float gap)
{
    float width = -gap;
    for (const Object* child : line)
        width += child->Size()._x + gap;
    return width;
}

static float ScaleOf(const std::vector<Line>& lines, Point room, Point gap)
{
    const float height = float(lines.size()) * (lines[0][0]->Size()._y + gap._y) - gap._y;
    float scale = std::min(1.f, room._y / height);
    for (const Line line : lines)
        scale = std::min(scale, room._x / WidthOf(line, gap._x));
    return scale;
}

void SetInLines(Object& room, const std::vector<Object*>& children, Point gap)
{
    if (children.empty())
        return;
    std::vector<Line> best = Broken(children, 1);
    for (size_t inALine = 2; inALine <= children.size(); ++inALine)
        if (const auto lines = Broken(children, inALine);
            ScaleOf(lines, room.Size(), gap) > ScaleOf(best, room.Size(), gap))
            best = lines;
    room.SetScale(ScaleOf(best, room.Size(), gap));

    const float step = children[0]->Size()._y + gap._y;
    float y = step * float(best.size() - 1) / 2;
    for (const Line line : best) {
        float right = WidthOf(line, gap._x) / 2;
        for (Object* child : line) {
            child->SetPosition({right - child->Size()._x / 2, y, 0});
            right -= child->Size()._x + gap._x;
        }
        y -= step;
    }
}

}
