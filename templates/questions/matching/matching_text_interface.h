#pragma once
#include "content/dragging/drop_aim.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/scene/needs_beside.h"
#include "templates/questions/matching/draw_lines_mouse.h"

namespace matching {

class MatchingOptionsCellDot;
class MatchingOptionsTemplateBehaviour;

/// Shows two columns or two rows of cards. The child joins the dots of matching cards with lines. When all cards are
/// joined, the lines are checked.
class MatchingTextInterface final : public Component, public NeedsBeside<DrawLinesMouse> {
public:
    /// Plays the game to its end, and stores the result in owner->Progress().
    Routine Play(Ref<MatchingOptionsTemplateBehaviour> owner);

private:
    using Dot = MatchingOptionsCellDot;
    struct Group {
        Needed<Object> _container, _cell;
        DESCRIBE_RECORD(Group, _container, _cell)
    };
    struct Connection {
        Ref<Dot> _first, _second; // the dot of group 0, and the dot of group 1
        Ref<Object> _line;
    };

    void InitializeUI();
    void Generate(const Group& place, int group, Colour colour);

    void OnPressDot(Dot& dot);
    void Select(Dot& dot);
    void SelectBeside(Point finger);
    void ComputeResult(bool isLetGo);
    void Connect(Dot& a, Dot& b, Colour colour);

    bool IsConnectionCorrect(const Connection& connection) const;
    Routine ValidateConnectedDots(bool isWon);
    void DestroyAllStraightLines();
    Routine AutoComplete();
    Dot& DotOf(int pair, int group) const;

    Group _horizontalTop, _horizontalBottom, _verticalLeft, _verticalRight;
    Colour _default, _colorCodeForType2, _right, _wrong;
    Point _dotOfLine{30, 8}; // size of each dot in the dotted line between two joined cards

    Ref<MatchingOptionsTemplateBehaviour> _templateBehaviour;
    std::vector<Ref<Dot>> _listOfCells;
    std::vector<Ref<Dot>> _stroke; // the dots that the finger has touched during this press
    DropAim _aim;
    std::vector<Connection> _connections;

    DESCRIBE(MatchingTextInterface, Component, _horizontalTop, _horizontalBottom, _verticalLeft, _verticalRight,
             _default, _colorCodeForType2, _right, _wrong, _dotOfLine)
};

}
