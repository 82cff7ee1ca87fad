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
    void Reset();            // ends the preview
    void Clear(float delay); // the cell is empty at once; what was in it vanishes after the delay
    void SetHighlight(bool isOn) { _highlight->SetShown(isOn); }
    bool IsHighlighted() const { return _highlight->IsOn(); }

    // ColumnId is the place within the row. The others say which lines of GamePlay this cell is in.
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
