#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/typing/input_field.h"
#include "games/sliding_blocks/blockout.h"
#include <optional>

namespace sliding_blocks {

/// An editor for authors of levels. They drag blocks from a palette onto a square board. A text field shows the level
/// as a line that can be copied into a level file.
class LevelEditor final : public Component {
public:
    void plus() { Resize(1); }
    void Minus() { Resize(-1); }
    void clearAll();
    void play(); // switches between editing the level and testing it

    void PickUp(int type, const PointerEvent& event); // takes a new block from the palette
    void PickUp(Object& block, const PointerEvent& event);
    void Carry(const PointerEvent& event);
    void Drop();

private:
    struct Placed {
        Ref<Object> _object;
        int _type = 0;
        BlockNode _node;
    };

    void OnStart() override { clearAll(); }
    void Resize(int steps);
    bool CanPlace() const;
    void recordData();

    Needed<blockout> chessBoard, _testBoard;
    Needed<Object> placerect, editorScene, testScene;
    Needed<Text> txtSize, playText;
    Needed<InputField> jsonField;

    int gridSize = 5;
    std::vector<Placed> _placed;
    BlockOutData occupied;
    std::optional<Placed> newPickUp;
    Point offset; // from the block's corner to the finger that holds newPickUp, in cells
    std::optional<BlockLevel> tempLevel;

    DESCRIBE(LevelEditor, Component, chessBoard, _testBoard, placerect, editorScene, testScene, txtSize, playText,
             jsonField, plus, Minus, clearAll, play)
};

}
