#include "templates/questions/matching/draw_grid.h"
#include "engine/draw/shape.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/leeway.h"
#include <algorithm>

namespace matching {

COMPONENT(Placeable);
COMPONENT(DrawGrid);

void Placeable::Populate(Cell cell, const PairItem& item, Picture frame)
{
    _cell = cell;
    _image->SetPicture(frame);
    _data->Populate(item);
}

void Placeable::EnableAnimation()
{
    _beat = Every(0.5f, 0, [this] { Tween::Punch(Owner(), 0.15f, 0.4f); });
}

void Placeable::DisableAnimation() { Stop(_beat); }

void DrawGrid::PopulateAnswersMap(const MatchingOptionsInput& input)
{
    const TilePackage& package = _tileProvider->GetPackage();
    const Maze& maze = _maze.emplace(int(input._matchingInputs.size()));
    _ground->SetColour(package._ground);
    for (int row = 0; row < Maze::Rows; ++row)
        for (int column = 0; column < Maze::Columns; ++column)
            if (const Cell cell{row, column}; maze.IsPath(cell))
                Put(TileImage(cell), PlaceOf(cell), {TileSize() + 2, TileSize() + 2}); // overlapping leaves no seams

    for (int pair = 0; pair < maze.Pairs(); ++pair) {
        const Picture frame = package._starterObject.at(size_t(pair));
        PutPlaceable(*_startPlaceable, maze.FirstItem(pair), ItemOf(input, pair, 0), frame);
        PutPlaceable(*_endPlaceable, maze.SecondItem(pair), ItemOf(input, pair, 1), frame);
    }

    // The large ones first, while there is room.
    SetDecores(package.twoByTwoDecor, 2, 2);
    SetDecores(package.twoByOneDecor, 2, 1);
    SetDecores(package.oneByTwoDecor, 1, 2);
    SetDecores(package.oneByOneDecor, 1, 1);
}

Picture DrawGrid::TileImage(Cell cell) const
{
    using P = TilePackage;
    // The picture depends on which neighbours of the tile are path, too. The four rows of this table stand for the
    // neighbours beside the tile: none, right, left, both. The four columns stand for none, below, above, both.
    static constexpr Picture P::* Connectors[4][4] = {
        {&P::_connectorLR, &P::_connectorTD, &P::_connectorTD, &P::_connectorTD},
        {&P::_connectorLR, &P::_connectorRB, &P::_connectorRT, &P::_connectorRTB},
        {&P::_connectorLR, &P::_connectorLB, &P::_connectorLT, &P::_connectorLTB},
        {&P::_connectorLR, &P::_connectorLBR, &P::_connectorLTR, &P::_connectorLTRB}};

    const TilePackage& package = _tileProvider->GetPackage();
    if (_maze->PairAt(cell))
        return cell._column == 0 ? package._endSprite : package._startSprite;
    const auto open = [&](Cell side) { return int(_maze->IsPath(cell + side)); };
    return package.*Connectors[2 * open(Left) + open(Right)][2 * open(Top) + open(Bottom)];
}

void DrawGrid::Put(Picture picture, Point place, Point size)
{
    Object& tile = Copy(*_tile, _tiles.Get());
    tile.SetSize(size);
    tile.SetAnchored(place);
    tile.Get<Image>()->SetPicture(picture);
}

void DrawGrid::PutPlaceable(Object& placeable, Cell cell, const PairItem& item, Picture frame)
{
    Object& made = Copy(placeable, _items.Get());
    made.SetAnchored(made.Anchored() + PlaceOf(cell));
    made.Get<Placeable>()->Populate(cell, item, frame);
}

void DrawGrid::SetDecores(const std::vector<Picture>& pictures, int rows, int columns)
{
    const int kinds = int(pictures.size());
    const Point size = Point{float(columns), float(rows)} * (0.85f * TileSize());
    for (int left = Random::Whole(kinds, 2 * kinds); left > 0; --left)
        if (const std::optional<Cell> corner = _maze->Occupy(rows, columns)) {
            const Point middle = (PlaceOf(*corner) + PlaceOf(*corner + Cell{rows - 1, columns - 1})) * 0.5f;
            Put(pictures.at(size_t(Random::Whole(0, kinds))), middle, size);
        }
}

Placeable& DrawGrid::ItemAt(Cell cell) const
{
    const auto items = _items->GetAllBelow<Placeable>();
    return **std::ranges::find(items, cell, &Placeable::_cell);
}

Point DrawGrid::PlaceOf(Cell cell) const
{
    return Point{float(cell._column) - (Maze::Columns - 1) / 2.f, (Maze::Rows - 1) / 2.f - float(cell._row)} *
           TileSize();
}

std::optional<Cell> DrawGrid::ItemNear(Point place, int column) const
{
    for (int pair = 0; pair < _maze->Pairs(); ++pair)
        for (const Cell item : {_maze->FirstItem(pair), _maze->SecondItem(pair)})
            if (item._column == column && Distance(PlaceOf(item), place) < Leeway::Place())
                return item;
    return {};
}

std::optional<Cell> DrawGrid::PathNear(Point place) const
{
    std::optional<Cell> nearest;
    float least = 1.1f * TileSize();
    for (int i = 0; i < Maze::Rows * Maze::Columns; ++i) {
        const Cell cell{i / Maze::Columns, i % Maze::Columns};
        if (!_maze->IsPath(cell))
            continue;
        if (const float distance = Length(PlaceOf(cell) - place); distance < least) {
            least = distance;
            nearest = cell;
        }
    }
    return nearest;
}

}
