#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"
#include "engine/ui/pointer.h"
#include "games/kit/leading_hand.h"
#include "games/sliding_blocks/block_out_data.h"

namespace sliding_blocks {

class blockout;

class BlockOnMouseDrag final : public Component, public HearsDown, public HearsHeld, public HearsUp {
public:
    void HearDown(const PointerEvent& event) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;

    BlockNode _node; // where the child last let go of the block
    int type = 0;

private:
    float FingerAt(const PointerEvent& event) const; // the finger's place along the block's length, in cells
    Point PlaceAt(float along) const;
    blockout& Board() const;

    bool _isHeld = false;
    int min = 0, max = 0;
    float offset = 0, _along = 0;

    DESCRIBE(BlockOnMouseDrag, Component)
};

/// The board. The child slides blocks out of the way, until the first block, a red car, can drive out. A block's place
/// is that of its lower left corner, measured from the board's lower left corner.
class blockout final : public Component {
public:
    void init(const BlockLevel& level);
    void clear();
    void RemoveABlock(); // removes one block, but never the red car
    void ShowNextMove();
    bool HasOtherBlocks() const { return _blocks.size() > 1; }

    Object& MakeBlock(int type, int look); // makes a block that can be seen but not dragged
    Point CornerOf(float x, float y) const { return Point{x, y} * tileWidth; }
    Point CellAt(const PointerEvent& event) const;
    const std::vector<Ref<BlockOnMouseDrag>>& Blocks() const { return _blocks; }

    bool isLock = false;
    bool _helps = false; // true in the first level: a hand shows each move
    Event<> _freed;      // raised when the way is free and the red car drives out
    Event<> _won;        // raised when the red car has left the board

private:
    friend class BlockOnMouseDrag;
    void OnMoved(BlockOnMouseDrag& block);
    const BlockNode* BlockInTheWay() const;

    struct Looks {
        std::vector<Picture> _pictures;
        DESCRIBE_RECORD(Looks, _pictures)
    };
    std::vector<Looks> _looks; // the pictures for each type of block
    Needed<Object> gridContainer, _block, _bay, _exit;
    Needed<LeadingHand> _firstHelp;
    Needed<Speaker> _lift, _park, _leave;

    std::vector<Ref<BlockOnMouseDrag>> _blocks;
    BlockOutData _grid;
    ExitArea exitPos;
    float tileWidth = 0;

    DESCRIBE(blockout, Component, _looks, gridContainer, _block, _bay, _exit, _firstHelp, _lift, _park, _leave, _freed,
             _won)
};

}
