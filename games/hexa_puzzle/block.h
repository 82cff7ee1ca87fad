#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"

namespace hexa_puzzle {

class Bomb final : public Component {
public:
    void SetCounter(int counter);
    void CountDown();

    int remainingCounter = 0;

private:
    Needed<Text> txtCounter;

    DESCRIBE(Bomb, Component, txtCounter)
};

/// One cell of the board, despite the name. When a shape lands on the board, each block of the shape fills one cell.
class Block final : public Component {
public:
    static constexpr std::string_view defaultSpriteTag = "Cell";

    bool isAvailable() const { return assignedSpriteTag == defaultSpriteTag && !thisBomb; }
    void PlaceBlock(std::string_view spriteTag);
    void Preview(std::string_view spriteTag);
    void Reset(); // ends the preview: shows again what is really in the cell
    // Makes the cell free at once. On the screen, the old contents of the cell vanish only after `delay` seconds.
    void Clear(float delay);
    void SetHighlight(bool isOn) { _highlight->SetShown(isOn); }
    bool IsHighlighted() const { return _highlight->IsOn(); }

    // RowId is the number of the cell's row, and ColumnId is the cell's place in this row, counted from the left. Each
    // cell is also in two diagonal lines. ColumnIdL is the number of the line that runs down to the left, and ColumnIdR
    // the number of the line that runs down to the right.
    int RowId = 0, ColumnId = 0, ColumnIdL = 0, ColumnIdR = 0;
    std::string assignedSpriteTag{defaultSpriteTag};
    Ref<Bomb> thisBomb;

private:
    Routine Vanish(Ref<Object> leaving, Ref<Bomb> bomb, float delay);

    Needed<Image> blockImage;
    Needed<Object> _highlight;

    DESCRIBE(Block, Component, blockImage, _highlight)
};

}
