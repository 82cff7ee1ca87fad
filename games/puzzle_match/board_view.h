#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/match_kit/object_pool.h"
#include "games/puzzle_match/rules/board.h"
#include <map>

namespace puzzle_match {

/// On every tile: how it looks and sounds when it is destroyed.
class TileEntity final : public Component {
public:
    Colour _crumbs;
    Sound _sound;
    bool _soundsInABlast = false;

private:
    DESCRIBE(TileEntity, Component, _crumbs, _sound, _soundsInABlast)
};

/// Shows a board, as large as its rectangle allows, and tells which cell was pressed.
class BoardView final : public Component, public HearsDown {
public:
    void Build(const Board& board);
    void Follow(bool falls); // after the board has changed: new tiles drop in from above, or appear in place
    void ShowClearing(const Clearing& clearing);
    void ShowPoints(int points, int cell);
    void Trigger(int cell, Name trigger);
    Point ScreenPlaceOf(int cell) const { return _field->ToWorld(PlaceOf(cell)).Flat(); }
    void HearDown(const PointerEvent& event) override;

    Event<int> _pressed; // -1: beside the tiles

private:
    using ObjectPool = match_kit::ObjectPool;
    struct Shown {
        Ref<Object> _object;
        int _cell = 0;
    };
    Point PlaceOf(int cell) const;
    void CreateBackgroundTiles();
    Object& GetTileEntity(const Tile& tile);
    void Drop(Ref<Object> tile, int cell);
    void ShowFx(const Clearing::Blast& blast);

    Needed<Object> _field;                                  // is scaled to fit
    std::vector<Ref<ObjectPool>> blockPools, _boosterPools; // in the order of the kinds
    Needed<ObjectPool> icePool, _backgroundPool, _crumbPool, _linePool, scoreTextPool;
    float _spacing = 180, blockFallSpeed = 0.3f, _largestScale = 1.25f;
    Maybe<const Board> _board;   // owned by the GameScene
    std::map<int, Shown> _tiles; // by Tile::_id
    std::map<int, Ref<Object>> _ice;

    DESCRIBE(BoardView, Component, _field, blockPools, _boosterPools, icePool, _backgroundPool, _crumbPool, _linePool,
             scoreTextPool, _spacing, blockFallSpeed, _largestScale)
};

}
