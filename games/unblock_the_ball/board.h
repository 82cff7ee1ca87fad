#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/kit/leading_hand.h"
#include "games/unblock_the_ball/pieces.h"
#include <optional>

namespace unblock_the_ball {

/// One level in play: takes the finger, moves the tiles, and sends the ball off once they make a way.
class Board final : public Component, public HearsDown, public HearsHeld, public HearsUp {
public:
    void LoadLevel(const Level& level, bool showsFirstMove);
    Point PlaceOf(Cell cell) const;
    Tile* TileAt(Cell cell) const;
    bool IsWayMade() const { return _isWayMade; }

    void HearDown(const PointerEvent& event) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;

    Needed<Hint> _hint;
    Event<int> GoalAchieved, Finished; // both with the number of stars; Finished comes when the loose tiles have fallen

private:
    std::optional<Cell> CellUnder(const PointerEvent& event) const;
    void ShowMove(Move move);
    Routine Slide(Ref<Tile> tile, Cell to);
    Routine Rotate(Ref<Tile> tile);
    void FinishMove();
    std::vector<Ref<Tile>> WayToGoal() const; // from the start tile; empty while it is broken
    Routine Roll(std::vector<Ref<Tile>> way);

    Needed<Object> _tile, _socket, _tapHand;
    Ref<Object> _sockets, TilesParent;
    Needed<LeadingHand> _dragHand;
    Needed<Ball> ball;
    int _columns = 0, _rows = 0;
    std::vector<Ref<Tile>> tiles;
    Ref<Tile> startTile, targetTile;
    bool startSwipe = false; // this press has reached an empty cell
    bool _isMoving = false, _isWayMade = false;

    DESCRIBE(Board, Component, _hint, _tile, _socket, _sockets, TilesParent, _dragHand, _tapHand, ball)
};

}
