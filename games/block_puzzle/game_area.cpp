#include "games/block_puzzle/game_area.h"
#include "core/extensions/collections.h"
#include "engine/motion/looks.h"
#include "engine/motion/tween.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/image.h"
#include "games/block_puzzle/game_manager.h"
#include "games/host/guide/guide.h"
#include "games/kit/meters.h"
#include <algorithm>
#include <utility>

namespace block_puzzle {

COMPONENT(GameArea);

static GameManager& Game() { return *GameManager::Instance(); }
static bool Covers(const Object& part, Point place) { return Contains(part.LocalRect(), place - part.Anchored()); }

struct Bounds {
    Point _middle, _size;
};

static Bounds BoundsOf(const LevelData& level, const std::vector<CellPos>& cells, Point tileSize)
{
    Point least = level.TilePosition(cells.at(0), tileSize), most = least;
    for (const CellPos& cell : cells) {
        const Point place = level.TilePosition(cell, tileSize);
        least = {std::min(least._x, place._x), std::min(least._y, place._y)};
        most = {std::max(most._x, place._x), std::max(most._y, place._y)};
    }
    return {(least + most) / 2, most - least + tileSize};
}

// ---- laying out ----

void GameArea::SetupLevel()
{
    activeLevelData = Game().ActiveLevelData;
    _activeShape.reset();
    for (const Ref<Object>& container : {_gridTiles, _hints, _shapes})
        while (container->ChildCount() > 0)
            container->Child(0).Destroy();
    CreateGrid();
    CreateShapes();
    for (const int shape : Game().ActiveLevelSaveData.hintsPlaced)
        DisplayHint(size_t(shape));
}

/// Shows a hand that moves the next shape to its place, if the child has never won a level. The hand appears until one
/// shape is placed, and again whenever the child is stuck.
void GameArea::ShowNextMove()
{
    const LevelSaveData& progress = Game().ActiveLevelSaveData;
    const auto& places = progress.placedCellPositions;
    const auto isPlaced = [](const std::optional<CellPos>& cell) { return cell.has_value(); };
    const size_t next = size_t(std::ranges::find_if_not(places, isPlaced) - places.begin());
    const int placed = int(std::ranges::count_if(places, isPlaced));
    const bool helps = GameStore::GetInt(GameConstants::HIGHSCORE) == 0 && !_activeShape && next < places.size() &&
                       (HasStoppedAt(placed) || placed == 0) &&
                       CanPlace(*activeLevelData, progress, next, activeLevelData->shapes[next].Anchor());
    _hand->Owner().SetShown(helps);
    if (!helps)
        return;
    const ShapeObject& shape = shapeObjects.at(next);
    const Point belowIt{0, shape._size._y / 2}; // a carried shape is above the finger
    const Point goal = PlaceOf(activeLevelData->shapes[next].Anchor()) - shape._anchor - belowIt;
    _hand->Lead(Owner().ToWorld(shape._marker), Owner().ToWorld(goal));
}

const TileSet& GameArea::SetOf(CellPos cell) const
{
    if (activeLevelData->levelType == LevelType::Square)
        return _square;
    if (activeLevelData->levelType == LevelType::Triangle)
        return cell.IsFlipped() ? _flippedTriangle : _triangle;
    return activeLevelData->hexagonOrientation == HexagonOrientation::Vertical ? _verticalHexagon : _horizontalHexagon;
}

Point GameArea::PlaceOf(CellPos cell) const { return _gridOrigin + activeLevelData->TilePosition(cell, _tileSize); }

Object& GameArea::MakeTile(Object& parent, Picture picture, Point place) const
{
    constexpr float WithMargin = 1.25f; // the pictures have room for a border
    Object& tile = Copy(*_tile, &parent);
    tile.SetAnchored(place);
    tile.SetSize(_tileSize * WithMargin);
    tile.Get<Image>()->SetPicture(picture);
    return tile;
}

std::vector<CellPos> GameArea::GridTiles() const
{
    std::vector<CellPos> cells;
    for (int y = 0; y < activeLevelData->yCells; ++y)
        for (int x = 0; x < activeLevelData->xCells; ++x)
            if (activeLevelData->TypeAt({x, y}) != CellType::Blank)
                cells.push_back({x, y});
    return cells;
}

void GameArea::CreateGrid()
{
    const std::vector<CellPos> cells = GridTiles();
    _tileSize = activeLevelData->TileSize(gridContainer->Size(), maxCellSize);
    _gridOrigin = gridContainer->Anchored() - BoundsOf(*activeLevelData, cells, _tileSize)._middle;
    for (const CellPos& cell : cells)
        MakeTile(*_gridTiles, SetOf(cell)._border, PlaceOf(cell));
    for (const CellPos& cell : cells)
        MakeTile(*_gridTiles,
                 activeLevelData->TypeAt(cell) == CellType::Block ? SetOf(cell)._block : SetOf(cell)._empty,
                 PlaceOf(cell));
}

GameArea::ShapeObject GameArea::MakeShape(size_t index, Object& parent) const
{
    const LevelData::Shape& shape = activeLevelData->shapes[index];
    const ShapeLook& look = InTurn(shapeColors, index);
    const Bounds bounds = BoundsOf(*activeLevelData, shape.cellPositions, _tileSize);
    const auto placeOf = [&](CellPos cell) { return activeLevelData->TilePosition(cell, _tileSize) - bounds._middle; };

    Object& whole = Make("Shape", &parent);
    whole.SetRect({._anchorMin = {0.5f, 0.5f},
                   ._anchorMax = {0.5f, 0.5f},
                   ._at = _gridOrigin + bounds._middle,
                   ._size = bounds._size});
    for (const CellPos& cell : shape.cellPositions) {
        const TileSet& set = SetOf(cell);
        MakeTile(whole, set._tile, placeOf(cell)).Get<Image>()->SetTint(look._colour);
        Object& sign = MakeTile(whole, look._sign, placeOf(cell) + set._middle * _tileSize);
        sign.SetSize(Point{1, 1} * _tileSize._x * set._signSize);
        sign.Get<Image>()->SetOpacity(0.75f);
    }
    return {&whole, bounds._size, placeOf(shape.Anchor()), {}};
}

void GameArea::CreateShapes()
{
    constexpr float Filled = 0.84f; // a shape that isn't placed yet fills at most this part of the space kept for it
    const int count = int(activeLevelData->shapes.size());
    const int columns = count <= 3 ? 1 : std::min(count <= 6 ? 2 : 3, shapesInRow),
              rows = (count + columns - 1) / columns;
    const Point cell = shapesContainer->Size() * Point{1 / float(columns), 1 / float(rows)};
    shapeObjects.clear();
    shapeScale = 1;
    for (int i = 0; i < count; ++i)
        shapeObjects.push_back(MakeShape(size_t(i), *_shapes));
    for (int i = 0; i < count; ++i) {
        ShapeObject& shape = shapeObjects[size_t(i)];
        const Point steps{float(columns - 1) / 2 - float(i % columns), float(i / columns) - float(rows - 1) / 2};
        shape._marker = shapesContainer->Anchored() + steps * cell;
        shapeScale = std::min({shapeScale, Filled * cell._x / shape._size._x, Filled * cell._y / shape._size._y});
    }
    for (size_t i = 0; i < shapeObjects.size(); ++i) {
        shapeObjects[i]._object->SetAnchored(shapeObjects[i]._marker);
        shapeObjects[i]._object->SetScale(0);
        PutAway(i, 0.25f);
    }
}

void GameArea::PutAway(size_t index, float seconds)
{
    const ShapeObject& shape = shapeObjects[index];
    const std::optional<CellPos> cell = Game().ActiveLevelSaveData.placedCellPositions[index];
    Tween::StopAll(*shape._object);
    Tween::MoveAnchored(*shape._object, cell ? PlaceOf(*cell) - shape._anchor : shape._marker, seconds);
    Tween::ScaleTo(*shape._object, cell ? 1 : shapeScale, seconds);
}

void GameArea::DisplayHint(size_t shape)
{
    Object& hint = *MakeShape(shape, *_hints)._object;
    Looks::SetOpacity(hint, hintMinAlpha);
    Tween::FadeTo(hint, hintMaxAlpha, hintAnimDuration).Ease(Ease::SineInOut).ThereAndBack(-1);
}

void GameArea::Cheer()
{
    Burst("Confetti", *shapeObjects.at(0)._object, 2);
    for (size_t i = 0; i < shapeObjects.size(); ++i)
        Tween::ScaleTo(*shapeObjects[i]._object, 1.08f, 0.12f).Delay(0.15f + 0.06f * float(i)).ThereAndBack();
}

// ---- the finger ----

std::optional<CellPos> GameArea::NearestCell(Point place, std::optional<bool> flipped) const
{
    std::vector<CellPos> cells = GridTiles();
    if (flipped && activeLevelData->levelType == LevelType::Triangle)
        std::erase_if(cells, [&](CellPos cell) { return cell.IsFlipped() != *flipped; });
    if (cells.empty() || !Covers(*gridContainer, place))
        return {};
    return std::ranges::min(cells, {}, [&](CellPos cell) {
        return Distance(PlaceOf(cell) + (flipped ? Point{} : SetOf(cell)._middle * _tileSize), place);
    });
}

std::optional<size_t> GameArea::ShapeAt(Point place) const
{
    const auto& placed = Game().ActiveLevelSaveData.placedCellPositions;
    const std::optional<CellPos> cell = NearestCell(place, {});
    const bool isOnCell = cell && Distance(PlaceOf(*cell), place) < 0.75f * _tileSize._x;
    std::optional<size_t> nearest;
    for (size_t i = 0; i < placed.size(); ++i) {
        if (placed[i] && isOnCell &&
            std::ranges::count(activeLevelData->GetShapeGridTiles(activeLevelData->shapes[i], *placed[i]), *cell) > 0)
            return i;
        if (!nearest || Distance(shapeObjects[i]._marker, place) < Distance(shapeObjects[*nearest]._marker, place))
            nearest = i;
    }
    return Covers(*shapesContainer, place) && !placed[*nearest] ? nearest : std::nullopt;
}

std::optional<CellPos> GameArea::LandingCell() const
{
    const ShapeObject& shape = shapeObjects[*_activeShape];
    const std::optional<CellPos> cell = NearestCell(shape._object->Anchored() + shape._anchor,
                                                    activeLevelData->shapes[*_activeShape].Anchor().IsFlipped());
    return cell && CanPlace(*activeLevelData, Game().ActiveLevelSaveData, *_activeShape, *cell) ? cell : std::nullopt;
}

void GameArea::HearDown(const PointerEvent& event)
{
    if (_activeShape || Game().IsActiveLevelComplete() || !(_activeShape = ShapeAt(event.PlaceOn(Owner()))))
        return KeepFinger(false);
    activePointerId = event._id;
    activeShapeObjectPlacement = MakeShape(*_activeShape, *_shapes)._object;
    Looks::SetOpacity(*activeShapeObjectPlacement, shapePlacementAlpha);
    Object& shape = *shapeObjects[*_activeShape]._object;
    Tween::StopAll(shape);
    Tween::ScaleTo(shape, 1, 0.08f);
    shape.MoveLast();
    SoundManager::Instance()->Play("shape-selected");
    HearHeld(event);
}

void GameArea::HearHeld(const PointerEvent& event)
{
    if (!_activeShape || event._id != activePointerId)
        return;
    const ShapeObject& shape = shapeObjects[*_activeShape];
    shape._object->SetAnchored(event.PlaceOn(Owner()) + Point{0, shape._size._y / 2});
    const std::optional<CellPos> cell = LandingCell();
    activeShapeObjectPlacement->SetShown(cell.has_value());
    if (cell)
        activeShapeObjectPlacement->SetAnchored(PlaceOf(*cell) - shape._anchor);
}

void GameArea::HearUp(const PointerEvent& event)
{
    if (!_activeShape || event._id != activePointerId)
        return;
    HearHeld(event);
    const std::optional<CellPos> cell = LandingCell();
    const size_t shape = *std::exchange(_activeShape, std::nullopt);
    activeShapeObjectPlacement->Destroy();
    if (!event._cancelled) {
        SoundManager::Instance()->Play("shape-placed");
        Game().SetShapePlaced(shape, cell);
    }
    if (!cell)
        TapsInVain::NoteInVain();
    PutAway(shape, cell ? 0.06f : 0.2f);
}

}
