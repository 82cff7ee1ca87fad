#pragma once
#include "engine/scene/needed.h"
#include "games/bubble_shooter/rules/board.h"
#include "games/match_kit/goal_views.h"
#include "games/match_kit/object_pool.h"
#include <map>

namespace bubble_shooter {

inline constexpr float TileSize = 130; // screen units

/// How each bubble looks, and what is seen and heard when it bursts. The game reads this from
/// assets/Games/bubble_shooter/Looks.json. No object in the scene has this component.
class BubbleLooks final : public Component {
public:
    struct Look {
        BubbleKind _kind{};
        int _type = 0;
        Picture _picture;
        Colour _crumbs;
        std::string _sound, _effect;
        DESCRIBE_RECORD(Look, _kind, _type, _picture, _crumbs, _sound, _effect)
    };
    static const Look& Of(TileInfo bubble);

private:
    std::vector<Look> _looks;

    DESCRIBE(BubbleLooks, Component, _looks)
};

Object& Dress(Object& object, TileInfo bubble); // makes the object look like this bubble, and returns the object
std::vector<match_kit::GoalProgress> GoalsOf(const Board& board);

/// Shows the board. The position of this object is the middle of the top row. It moves up when the board scrolls.
class BoardView final : public Component {
public:
    void Build(const Board& board);
    Routine Fly(TileInfo bubble, Flight flight); // ends when the bubble rests in its cell
    Routine Play(Outcome outcome);

private:
    void OnCreate() override { _top = Owner().Position()._y; }
    Point PlaceOf(Cell cell) const { return _board->PlaceOf(cell) * TileSize; }
    Object& Add(TileInfo bubble, Point at);
    void PushAround(Cell cell);
    void ShowStep(const Outcome::Step& step);
    void Drop(Ref<Object> object);

    Needed<match_kit::ObjectPool> _bubblePool, _crumbPool, _scoreTextPool;
    Maybe<const Board> _board; // owned by the GameScreen
    std::map<Cell, Ref<Object>> _bubbles;
    std::map<int, Ref<Object>> _leaves;
    float _top = 0;

    DESCRIBE(BoardView, Component, _bubblePool, _crumbPool, _scoreTextPool)
};

}
