#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/kit/leading_hand.h"
#include "games/unblock_the_ball/pieces.h"
#include <optional>

namespace unblock_the_ball {

/// Runs one level. The child moves the tiles with a finger. When the tiles make a way to the goal, the ball rolls along
/// it.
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
    // GoalAchieved is raised when the ball is at the goal. Finished is raised about a second later, while the tiles
    // that aren't on the ball's way are falling down. The value of both events is the number of stars that the ball has
    // collected.
    Event<int> GoalAchieved, Finished;

private:
    std::optional<Cell> CellUnder(const PointerEvent& event) const;
    void ShowMove(Move move);
    Routine Slide(Ref<Tile> tile, Cell to);
    Routine Rotate(Ref<Tile> tile);
    void FinishMove();
    // Returns the tiles from the start to the goal, or an empty list while the way is broken.
    std::vector<Ref<Tile>> WayToGoal() const;
    Routine Roll(std::vector<Ref<Tile>> way);

    Needed<Object> _tile, _socket, _tapHand;
    Ref<Object> _sockets, TilesParent;
    Needed<LeadingHand> _dragHand;
    Needed<Ball> ball;
    int _columns = 0, _rows = 0;
    std::vector<Ref<Tile>> tiles;
    Ref<Tile> startTile, targetTile;
    // A tap turns a tile, and a drag slides it. This member is true if the finger has been over an empty cell since it
    // touched the tile. The touch then counts as a drag, and doesn't turn the tile.
    bool startSwipe = false;
    bool _isMoving = false, _isWayMade = false;

    DESCRIBE(Board, Component, _hint, _tile, _socket, _sockets, TilesParent, _dragHand, _tapHand, ball)
};

}
