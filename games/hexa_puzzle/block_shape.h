#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/hexa_puzzle/game_play.h"
#include "games/kit/leading_hand.h"
#include <deque>
#include <optional>

namespace hexa_puzzle {

class BlockShapesController;

/// Names a shape, and says how far the shape is turned. In a saved game, a ShapeInfo without a name stands for an empty
/// place in the tray from which the child takes shapes.
struct ShapeInfo {
    bool isAdvanceShape = false;
    std::string shapeName;
    float shapeRotation = 0;
    DESCRIBE_RECORD(ShapeInfo, isAdvanceShape, shapeName, shapeRotation)
};

/// A shape of several blocks, which the child drags from its container in the tray to the board.
class BlockShape final : public Component, public HearsDown, public HearsHeld, public HearsUp {
public:
    void PrepareBlockShape(const ShapeInfo& info, const BlockShapeInfo& form, BlockShapesController& tray);
    std::vector<Point> BlocksAt(Point middle, float turnedFurther = 0) const;
    void SlideHome(float seconds, float delay);

    void HearDown(const PointerEvent& event) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;

    ShapeInfo _info;

private:
    Line CellsBelow() const;

    Needed<Object> _block, _blocks;
    Ref<BlockShapesController> _tray;
    std::string spriteTag;
    std::vector<Point> activeBlocks; // places of the blocks before any turning
    std::optional<int> _finger;
    double pointerDownTime = 0;
    bool _isLifted = false;

    DESCRIBE(BlockShape, Component, _block, _blocks)
};

/// The tray from which the child takes shapes. Each child object of the tray is a container for one shape. When a
/// container is empty, it gets a new shape from a pool of shapes.
class BlockShapesController final : public Component {
public:
    static std::vector<ShapeInfo> PoolOf(const GameModeSettings& settings);

    void PrepareShapeContainer(const GameModeSettings& settings, std::vector<ShapeInfo> pool, bool shuffles,
                               const std::vector<ShapeInfo>& saved = {});
    void ResetGame();
    // Dims the shapes that fit nowhere on the board. Returns false if no shape fits.
    bool CheckBlockShapeCanPlaced();
    std::vector<ShapeInfo> GetCurrentShapesInfo() const;
    BlockShape* ShapeIn(size_t container) const;
    void Land(BlockShape& shape, const Line& cells, std::string_view spriteTag);

    Needed<GamePlay> _board;
    Maybe<const GameModeSettings> _settings;
    Ref<BlockShape> _held; // the shape under the finger, if any; the child can hold only one at a time
    bool _takesShapes = true;
    Event<> OnShapePicked;
    Event<int, int> OnShapePlacedEvent; // the number of completed lines, and of placed blocks
    Event<> OnNothingFits;

private:
    void OnFrame() override;
    void ShowMove();
    Routine UpdateShapeContainers();
    void FillEmptyContainers();
    void Put(const ShapeInfo& info, size_t container);

    Needed<Object> _shape;
    Needed<LeadingHand> _help; // a hand that shows a possible move to a child who has stopped playing
    std::vector<ShapeInfo> blockShapesPool;
    std::deque<ShapeInfo> upcomingBlockShapes;
    bool _shuffles = true;
    Ref<Job> _updating;

    DESCRIBE(BlockShapesController, Component, _board, _shape, _help)
};

}
