#include "games/sliding_blocks/level_editor.h"
#include "engine/storage/json.h"
#include "engine/text/text.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace sliding_blocks {

/// Lets the author drag a block. In the palette, `_type` is the type of the new block that a drag makes. On the board,
/// `_type` is 0, and a drag moves the block itself.
class DragInEditor final : public Component, public HearsDown, public HearsHeld, public HearsUp {
    LevelEditor& Editor() const { return *Owner().GetAbove<LevelEditor>(); }
    void HearDown(const PointerEvent& event) override
    {
        _type ? Editor().PickUp(_type, event) : Editor().PickUp(Owner(), event);
    }
    void HearHeld(const PointerEvent& event) override { Editor().Carry(event); }
    void HearUp(const PointerEvent&) override { Editor().Drop(); }
    int _type = 0;

    DESCRIBE(DragInEditor, Component, _type)
};

COMPONENT(DragInEditor);
COMPONENT(LevelEditor);

void LevelEditor::Resize(int steps)
{
    if (gridSize + steps < 5 || gridSize + steps > 20)
        return;
    gridSize += steps;
    clearAll();
}

void LevelEditor::clearAll()
{
    txtSize->SetNumber(gridSize);
    _placed.clear();
    occupied.resetBlocks(gridSize, gridSize);
    chessBoard->init({{}, {}, gridSize, gridSize});
    recordData();
}

void LevelEditor::play()
{
    const bool begins = editorScene->IsOn();
    if (begins && !tempLevel)
        return;
    editorScene->SetShown(!begins);
    testScene->SetShown(begins);
    playText->SetText(begins ? "edit" : "play");
    if (begins)
        _testBoard->init(*tempLevel);
}

// ---- dragging ----

void LevelEditor::PickUp(int type, const PointerEvent& event)
{
    if (type == TargetType && std::ranges::count(_placed, TargetType, &Placed::_type))
        return;
    Object& block = chessBoard->MakeBlock(type, int(_placed.size()));
    block.Add<DragInEditor>();
    newPickUp = {&block, type, BlockOfType(type)};
    offset = Point{float(newPickUp->_node.w), float(newPickUp->_node.h)} / 2;
    Carry(event);
}

void LevelEditor::PickUp(Object& block, const PointerEvent& event)
{
    const auto placed = std::ranges::find(_placed, &block, [](const Placed& one) { return one._object.Get(); });
    newPickUp = *placed;
    _placed.erase(placed);
    occupied.setBlockState(newPickUp->_node, false);
    offset = chessBoard->CellAt(event) - Point{float(newPickUp->_node.x), float(newPickUp->_node.y)};
    block.MoveLast();
}

void LevelEditor::Carry(const PointerEvent& event)
{
    if (!newPickUp)
        return;
    const Point corner = chessBoard->CellAt(event) - offset;
    BlockNode& node = newPickUp->_node;
    node.x = int(std::nearbyint(corner._x));
    node.y = int(std::nearbyint(corner._y));
    newPickUp->_object->SetAnchored(chessBoard->CornerOf(corner._x, corner._y));
    placerect->SetShown(CanPlace());
    placerect->SetAnchored(chessBoard->CornerOf(float(node.x), float(node.y)));
    placerect->SetSize(newPickUp->_object->Size());
}

bool LevelEditor::CanPlace() const { return occupied.IsFree(newPickUp->_node); }

void LevelEditor::Drop()
{
    if (!newPickUp)
        return;
    placerect->Hide();
    const bool stays = CanPlace();
    const Placed dropped = *std::exchange(newPickUp, {});
    if (stays) {
        dropped._object->SetAnchored(chessBoard->CornerOf(float(dropped._node.x), float(dropped._node.y)));
        occupied.setBlockState(dropped._node, true);
        _placed.push_back(dropped);
    } else
        dropped._object->Destroy();
    recordData();
}

void LevelEditor::recordData()
{
    tempLevel.reset();
    const auto start = std::ranges::find(_placed, TargetType, &Placed::_type);
    if (start == _placed.end())
        return jsonField->Set("level map is empty or without the startBlock");
    tempLevel = {{}, {gridSize, start->_node.y}, gridSize, gridSize};
    for (const Placed& block : _placed)
        tempLevel->b.push_back(block._node);
    std::swap(tempLevel->b.at(0), tempLevel->b.at(size_t(start - _placed.begin())));
    jsonField->Set(ToJson(*tempLevel, {._compact = true}));
}

}
