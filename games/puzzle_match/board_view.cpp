#include "games/puzzle_match/board_view.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "games/host/sound/audio_controller.h"
#include "games/kit/meters.h"
#include "games/match_kit/goal_views.h"
#include "games/match_kit/sound_manager.h"
#include <set>

namespace puzzle_match {

using namespace match_kit;

COMPONENT(TileEntity);
COMPONENT(BoardView);

Point BoardView::PlaceOf(int cell) const
{
    const int width = _board->level.width, height = _board->level.height;
    return Point{float(cell % width) - float(width - 1) / 2, float(height - 1) / 2 - float(cell / width)} * _spacing;
}

void BoardView::HearDown(const PointerEvent& event)
{
    if (!_board)
        return;
    const Point at = event.PlaceOn(*_field);
    for (int cell = 0; cell < _board->Count(); ++cell)
        if (const Point off = at - PlaceOf(cell); std::max(std::abs(off._x), std::abs(off._y)) <= _spacing / 2)
            return _pressed.Raise(_board->At(cell) && !_board->At(cell).Is(BlockType::Empty) ? cell : -1);
    _pressed.Raise(-1);
}

void BoardView::Build(const Board& board)
{
    _board = &board;
    _tiles.clear();
    _ice.clear();
    for (ObjectPool* pool : Owner().GetAllBelow<ObjectPool>())
        pool->Reset();
    const Point room = Owner().Size() / _spacing;
    _field->SetScale(
        std::min({room._x / float(board.level.width), room._y / float(board.level.height), _largestScale}));
    CreateBackgroundTiles();
    Follow(false);
    for (int cell = 0; cell < board.Count(); ++cell)
        if (board.HasIce(cell))
            (_ice[cell] = &icePool->GetObject())->SetPosition(PlaceOf(cell));
}

void BoardView::CreateBackgroundTiles()
{
    for (int cell = 0; cell < _board->Count(); ++cell)
        if (!_board->At(cell).Is(BlockType::Empty))
            _backgroundPool->GetObject().SetPosition(PlaceOf(cell));
}

Object& BoardView::GetTileEntity(const Tile& tile)
{
    return (tile._booster ? _boosterPools.at(size_t(*tile._booster)) : blockPools.at(size_t(tile._block)))->GetObject();
}

void BoardView::Drop(Ref<Object> tile, int cell)
{
    Tween::StopAll(*tile);
    tile->SetScale(1);
    Tween::MoveTo(*tile, PlaceOf(cell), blockFallSpeed).Ease(Ease::QuadIn).Then([tile] {
        tile->Get<Animator>()->SetTrigger("Falling");
    });
}

void BoardView::Follow(bool falls)
{
    std::map<int, Shown> before = std::exchange(_tiles, {});
    std::vector<float> newAbove(size_t(_board->level.width));
    for (int cell = _board->Count() - 1; cell >= 0; --cell) {
        const Tile& tile = _board->At(cell);
        if (!tile || tile.Is(BlockType::Empty))
            continue;
        if (const auto known = before.extract(tile._id)) {
            if (known.mapped()._cell != cell)
                Drop(known.mapped()._object, cell);
            _tiles[tile._id] = {known.mapped()._object, cell};
            continue;
        }
        Object& object = GetTileEntity(tile);
        _tiles[tile._id] = {&object, cell};
        const int column = cell % _board->level.width;
        object.SetPosition(falls ? PlaceOf(column) + Point{0, ++newAbove[size_t(column)] * _spacing} : PlaceOf(cell));
        if (falls)
            Drop(&object, cell);
        else {
            object.SetScale(0.3f);
            Tween::ScaleTo(object, 1, 0.25f).Ease(Ease::BackOut);
        }
        if (tile._booster)
            ShowCrumbs(*_crumbPool, {}, PlaceOf(cell));
    }
    for (const auto& [id, gone] : before)
        ObjectPool::Return(*gone._object);
}

void BoardView::ShowClearing(const Clearing& clearing)
{
    std::set<std::string_view> heard; // each once, however many tiles go
    for (const auto& [cell, tile] : clearing._tiles) {
        const TileEntity& entity = *_tiles.at(tile._id)._object->Get<TileEntity>();
        ShowCrumbs(*_crumbPool, entity._crumbs, PlaceOf(cell));
        if ((clearing._blasts.empty() || entity._soundsInABlast) && heard.insert(entity._sound.ToText()).second)
            AudioController::Current().PlayEffect(entity._sound);
    }
    for (const int cell : clearing._ice) {
        ShowCrumbs(*_crumbPool, {}, PlaceOf(cell));
        icePool->ReturnObject(*_ice.extract(cell).mapped());
    }
    if (!clearing._ice.empty())
        PlaySound("IceBreak");
    for (const Clearing::Blast& blast : clearing._blasts)
        ShowFx(blast);
    Follow(false);
}

void BoardView::ShowFx(const Clearing::Blast& blast)
{
    Object& line = _linePool->Lend(PlaceOf(blast._cell), 0.4f);
    const Point whole = Point{float(_board->level.width), float(_board->level.height)} * _spacing;
    const bool isRow = blast._type == BoosterType::HorizontalBomb, isColumn = blast._type == BoosterType::VerticalBomb;
    line.SetSize(isRow ? Point{whole._x, _spacing} : isColumn ? Point{_spacing, whole._y} : Point{3, 3} * _spacing);
    line.SetPosition(PlaceOf(blast._cell) * Point{isRow ? 0.f : 1.f, isColumn ? 0.f : 1.f});
    if (!isRow && !isColumn)
        Burst(blast._type == BoosterType::Dynamite ? "Firework" : "Confetti", line, 1.5f);
}

void BoardView::ShowPoints(int points, int cell) { ShowScoreText(*scoreTextPool, points, PlaceOf(cell)); }

void BoardView::Trigger(int cell, Name trigger)
{
    if (const auto shown = _tiles.find(_board->At(cell)._id); shown != _tiles.end())
        shown->second._object->Get<Animator>()->SetTrigger(trigger);
}

}
