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

/// One cell of the board.
class Block final : public Component {
public:
    static constexpr std::string_view defaultSpriteTag = "Cell";

    bool isAvailable() const { return assignedSpriteTag == defaultSpriteTag && !thisBomb; }
    void PlaceBlock(std::string_view spriteTag);
    void Preview(std::string_view spriteTag);
    void Reset(); // ends the preview: shows again what is really in the cell
    // Empties the cell at once. The block that was in it stays visible until the delay is over, and then vanishes.
    void Clear(float delay);
    void SetHighlight(bool isOn) { _highlight->SetShown(isOn); }
    bool IsHighlighted() const { return _highlight->IsOn(); }

    // Each cell is in three lines of the board, one in each direction. RowId, ColumnIdL and ColumnIdR are the indexes
    // of these lines in GamePlay's allRows, columnsL and columnsR. ColumnId is the cell's place within its row.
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
