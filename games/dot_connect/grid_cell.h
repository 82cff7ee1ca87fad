#pragma once
#include "engine/draw/shape.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include "games/dot_connect/level_data.h"

namespace dotconnect {

/// A line's colour, and a sign for children who can't tell two colours apart.
struct LineLook {
    Colour _colour;
    Picture _sign;
    DESCRIBE_RECORD(LineLook, _colour, _sign)
};

class GridCell final : public Component {
public:
    void Setup(const LevelData& level, CellPos at);
    void ClearLine();
    void Tint(Colour colour);
    void ShowLine(Colour colour); // paints only the middle of the cell; ReachTo paints from there to a neighbour
    void ReachTo(CellPos neighbour, Colour colour);
    void ShowEnd(const LineLook& look, bool isHinted);
    void Pop();

private:
    CellPos _at;
    Needed<Object> _block, _hint;
    Needed<Shape> _tint, _joint, _dot;
    Needed<Image> _sign;
    std::vector<Ref<Object>> _borders; // up, right, down, left
    std::vector<Needed<Shape>> _arms;  // up, right, down, left

    DESCRIBE(GridCell, Component, _block, _hint, _tint, _joint, _dot, _sign, _borders, _arms)
};

}
