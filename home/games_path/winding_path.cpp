#include "home/games_path/winding_path.h"
#include "home/games_path/a_game_controller.h"

COMPONENT(WindingPath);

std::vector<Point3> WindingPath::Places() const
{
    std::vector<Point3> places;
    for (const AGameController* game : Owner().Parent()->GetAllBelow<AGameController>())
        places.push_back(Owner().ToLocal(game->Owner().WorldPosition()));
    return places;
}

/// Returns a point on a smooth curve from b to c. `part` goes from 0 at b to 1 at c. The points a and d are the places
/// before b and after c, and bend the curve.
static Point3 Between(Point3 a, Point3 b, Point3 c, Point3 d, float part)
{
    const float square = part * part, cube = square * part;
    return (b * 2 + (c - a) * part + (a * 2 - b * 5 + c * 4 - d) * square + (b * 3 - a - c * 3 + d) * cube) * 0.5f;
}

void WindingPath::OnLateFrame()
{
    constexpr size_t Steps = 12;

    const Point size = Owner().Size();
    const uint32_t shape = uint32_t(size._x) * 31 + uint32_t(size._y);
    if (shape == _drawnFor)
        return;
    _drawnFor = shape;

    const std::vector<Point3> places = Places();
    std::vector<Point3> line;
    for (size_t i = 0; i + 1 < places.size(); ++i)
        for (size_t step = 0; step < Steps; ++step)
            line.push_back(Between(places[i ? i - 1 : 0], places[i], places[i + 1],
                                   places[std::min(i + 2, places.size() - 1)], float(step) / Steps));
    SetPoints(std::move(line));
}
