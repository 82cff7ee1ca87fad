#pragma once
#include "engine/scene/needed.h"
#include "templates/questions/matching/maze.h"
#include "templates/questions/matching/pair_item.h"
#include "templates/questions/matching/tile_package.h"

namespace engine {
class Image;
class Shape;
}

namespace matching {

/// An item at the left or right side of the maze: a word or a picture in a frame.
class Placeable final : public Component {
public:
    void Populate(Cell cell, const PairItem& item, Picture frame);
    void EnableAnimation();
    void DisableAnimation();

    Cell _cell;
    Needed<QAData> _data;

private:
    Needed<Image> _image;
    Ref<Job> _beat;

    DESCRIBE(Placeable, Component, _data, _image)
};

/// Makes and shows a new maze with its paths, items and decorations. The maze fills the rectangle of this component's
/// object. Column 0 is on the left.
class DrawGrid final : public Component {
public:
    void PopulateAnswersMap(const MatchingOptionsInput& input);

    const Maze& GetMaze() const { return *_maze; }
    Colour PaintColor(int pair) const { return _tileProvider->GetPackage()._paintColors.at(size_t(pair)); }
    Placeable& ItemAt(Cell cell) const;
    float TileSize() const { return Owner().Size()._x / Maze::Columns; }
    Point PlaceOf(Cell cell) const;                  // the cell's middle, in the grid's coordinates
    std::optional<Cell> PathNear(Point place) const; // returns the nearest tile of a path, if one is near
    std::optional<Cell> ItemNear(Point place, int column) const;

private:
    Picture TileImage(Cell cell) const;
    void Put(Picture picture, Point place, Point size);
    void PutPlaceable(Object& placeable, Cell cell, const PairItem& item, Picture frame);
    void SetDecores(const std::vector<Picture>& pictures, int rows, int columns);

    Needed<TilePackageProvider> _tileProvider;
    Needed<Shape> _ground;
    /// The objects that hold the maze's tiles and its items. The lines that the child draws lie between them: over the
    /// tiles, but under the items.
    Needed<Object> _tiles, _items;
    Needed<Object> _tile, _startPlaceable, _endPlaceable;
    std::optional<Maze> _maze;

    DESCRIBE(DrawGrid, Component, _tileProvider, _ground, _tiles, _items, _tile, _startPlaceable, _endPlaceable)
};

}
