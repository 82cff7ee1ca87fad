#pragma once
#include "engine/draw/shape.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include "games/dot_connect/level_data.h"

namespace dotconnect {

/// Children who can't tell two colours apart go by the sign.
struct LineLook {
    Colour _colour;
    Picture _sign;
    DESCRIBE_RECORD(LineLook, _colour, _sign)
};

/// What is seen of one cell.
class GridCell final : public Component {
public:
    void Setup(const LevelData& level, CellPos at);
    void ClearLine();
    void Tint(Colour colour);
    void ShowLine(Colour colour); // its middle, from which it reaches out
    void ReachTo(CellPos neighbour, Colour colour);
    void ShowEnd(const LineLook& look, bool isHinted);
    void Pop();

private:
    CellPos _at;
    Needed<Object> _block, _hint;
    Needed<Shape> _tint, _joint, _dot;
    Needed<Image> _sign;
    std::vector<Ref<Object>> _borders; // up, right, down, left
    std::vector<Needed<Shape>> _arms;  // the same

    DESCRIBE(GridCell, Component, _block, _hint, _tint, _joint, _dot, _sign, _borders, _arms)
};

}
