#include "games/unblock_the_ball/board.h"
#include "engine/motion/tween.h"
#include "engine/ui/finger_way.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/kit/meters.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace unblock_the_ball {

COMPONENT(Board);

void Board::LoadLevel(const Level& level, bool showsFirstMove)
{
    constexpr float Border = 45;
    _columns = level._columns;
    _rows = level._rows;
    const Point size{float(_columns) * TileSize + 2 * Border, float(_rows) * TileSize + 2 * Border};
    const Point room = Owner().Parent()->Size();
    Owner().SetSize(size);
    Owner().SetScale(std::min(room._x / size._x, room._y / size._y));

    for (int i = 0; i < _columns * _rows; ++i)
        Copy(*_socket, _sockets.Get()).SetAnchored(PlaceOf({i % _columns, i / _columns}));
    for (const LaidTile& laid : level._tiles) {
        Tile& tile = *Copy(*_tile, TilesParent.Get()).Get<Tile>();
        tile.Owner().SetAnchored(PlaceOf(laid._cell));
        tile.Lay(laid);
        tiles.push_back(&tile);
        if (tile.isStartTile())
            startTile = &tile;
    }
    for (const LaidTile& laid : level._way)
        _hint->AddMarker(laid, PlaceOf(laid._cell));
    ball->Owner().SetAnchored(startTile->Owner().Anchored());
    if (showsFirstMove)
        ShowMove(level._solution.at(0));
}

void Board::ShowMove(Move move)
{
    const Point from = PlaceOf(move._from), to = PlaceOf(move._to);
    const bool isTap = move._from == move._to;
    _tapHand->SetAnchored(from);
    _tapHand->SetShown(isTap);
    _dragHand->Lead(Owner().ToWorld(from), Owner().ToWorld(to));
    _dragHand->Owner().SetShown(!isTap);
}

Point Board::PlaceOf(Cell cell) const
{
    return Point{float(cell._column) - float(_columns - 1) / 2, float(_rows - 1) / 2 - float(cell._row)} * TileSize;
}

Tile* Board::TileAt(Cell cell) const
{
    const auto found = std::ranges::find(tiles, cell, [](const Ref<Tile>& tile) { return tile->_laid._cell; });
    return found == tiles.end() ? nullptr : found->Get();
}

std::optional<Cell> Board::CellUnder(const PointerEvent& event) const
{
    const Point from = (event.PlaceOn(Owner()) - PlaceOf({0, 0})) / TileSize;
    const Cell cell{int(std::lround(from._x)), int(std::lround(-from._y))};
    if (cell._column < 0 || cell._column >= _columns || cell._row < 0 || cell._row >= _rows)
        return {};
    return cell;
}

// ---- the finger ----

void Board::HearDown(const PointerEvent& event)
{
    const std::optional<Cell> cell = CellUnder(event);
    targetTile = cell && !_isMoving && !_isWayMade ? TileAt(*cell) : nullptr;
    startSwipe = false;
    if (!targetTile)
        KeepFinger(false);
}

void Board::HearHeld(const PointerEvent& event)
{
    const std::optional<Cell> cell = CellUnder(event);
    if (!targetTile || _isMoving || !cell || TileAt(*cell))
        return;
    startSwipe = true;
    const Cell from = targetTile->_laid._cell;
    if (std::abs(cell->_column - from._column) + std::abs(cell->_row - from._row) != 1)
        return;
    if (!targetTile->_laid._fixed) {
        Start(Slide(targetTile, *cell));
        return;
    }
    Tween::ShakeTurn(std::exchange(targetTile, nullptr)->Owner(), 3, 0.25f);
    FinishMove();
}

void Board::HearUp(const PointerEvent& event)
{
    const Ref<Tile> tile = std::exchange(targetTile, nullptr);
    if (tile && !event._cancelled && !_isMoving && !startSwipe && tile->_laid._rotatable &&
        CellUnder(event) == tile->_laid._cell)
        Start(Rotate(tile));
}

// ---- moves ----

Routine Board::Slide(Ref<Tile> tile, Cell to)
{
    _isMoving = true;
    tile->_laid._cell = to;
    co_await Tween::MoveAnchored(tile->Owner(), PlaceOf(to), TileSize / Tile::movSpeed).Ease(Ease::Linear);
    FinishMove();
}

Routine Board::Rotate(Ref<Tile> tile)
{
    _isMoving = true;
    co_await tile->Rotate();
    FinishMove();
}

void Board::FinishMove()
{
    _isMoving = false;
    _dragHand->Owner().Hide();
    _tapHand->Hide();
    GameAudio().PlaySecondarySFXSound(SoundManager::instance()->moveTileSound);
    if (std::vector<Ref<Tile>> way = WayToGoal(); !way.empty())
        Start(Roll(std::move(way)));
}

std::vector<Ref<Tile>> Board::WayToGoal() const
{
    std::vector<Ref<Tile>> way{startTile};
    for (Cell next = startTile->Ends().front(); Tile* tile = TileAt(next);) {
        std::vector<Cell> ends = tile->Ends();
        if (std::erase(ends, way.back()->_laid._cell) == 0)
            break;
        way.push_back(tile);
        if (ends.empty())
            return way;
        next = ends.front();
    }
    return {};
}

Routine Board::Roll(std::vector<Ref<Tile>> way)
{
    const SoundManager& sounds = *SoundManager::instance();
    _isWayMade = true;
    targetTile = nullptr;
    GameAudio().PlayPrimarySFXSound(sounds.pathCompletedSound);
    int stars = 0;
    for (const Ref<Tile>& tile : way) {
        co_await ball->RollTo(PlaceOf(tile->_laid._cell));
        if (tile->TakeStar()) {
            ++stars;
            GameAudio().PlayPrimarySFXSound(sounds.scoreSound);
        }
    }

    GameAudio().PlayPrimarySFXSound(sounds.goalSound);
    Burst("Confetti", ball->Owner(), 2);
    GoalAchieved.Raise(stars);
    for (const Ref<Tile>& tile : tiles)
        if (std::ranges::none_of(way, [&](const Ref<Tile>& used) { return used.Get() == tile.Get(); }))
            tile->Start(tile->Fall());
    co_await Seconds(1.2f);
    ball->Destroy();
    Finished.Raise(stars);
}

}
