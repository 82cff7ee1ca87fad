#include "games/sliding_blocks/blockout.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "games/kit/meters.h"
#include <cmath>
#include <utility>

namespace sliding_blocks {

COMPONENT(BlockOnMouseDrag);
COMPONENT(blockout);

// ---- a block ----

blockout& BlockOnMouseDrag::Board() const { return *Owner().GetAbove<blockout>(); }

float BlockOnMouseDrag::FingerAt(const PointerEvent& event) const
{
    const Point cell = Board().CellAt(event);
    return _node.IsUpright() ? cell._y : cell._x;
}

Point BlockOnMouseDrag::PlaceAt(float along) const
{
    return _node.IsUpright() ? Board().CornerOf(float(_node.x), along) : Board().CornerOf(along, float(_node.y));
}

void BlockOnMouseDrag::HearDown(const PointerEvent& event)
{
    _isHeld = !Board().isLock;
    if (!_isHeld)
        return;
    Tween::StopAll(Owner());
    _along = float(_node.Along());
    offset = FingerAt(event) - _along;
    Board()._grid.setBlockState(_node, false);
    min = Board()._grid.getleft(_node);
    max = Board()._grid.getright(_node);
    Board()._lift->Play();
    Tween::Punch(Owner().Child(0), 0.05f);
}

void BlockOnMouseDrag::HearHeld(const PointerEvent& event)
{
    if (!_isHeld)
        return;
    _along = Clamp(FingerAt(event) - offset, float(min), float(max));
    Owner().SetAnchored(PlaceAt(_along));
}

void BlockOnMouseDrag::HearUp(const PointerEvent&)
{
    if (!std::exchange(_isHeld, false))
        return;
    const int cells = int(std::nearbyint(_along - float(_node.Along())));
    _node.Along() += cells;
    Tween::MoveAnchored(Owner(), PlaceAt(float(_node.Along())), 0.2f).Ease(Ease::Linear);
    Board().OnMoved(*this);
}

// ---- the board ----

void blockout::init(const BlockLevel& level)
{
    clear();
    tileWidth = gridContainer->Size()._x / float(std::max(level.w, level.h));
    exitPos = level.e;
    _grid.resetBlocks(level.w, level.h);
    _exit->SetAnchored(CornerOf(float(exitPos.x), float(exitPos.y)));
    _exit->SetSize({_exit->Size()._x, tileWidth});
    _exit->Show();
    for (int cell = 0; cell < level.w * level.h; ++cell) {
        Object& bay = Copy(*_bay, gridContainer.Get());
        bay.SetSize(CornerOf(1, 1));
        bay.SetAnchored(CornerOf(float(cell % level.w), float(cell / level.w)));
    }
    for (const BlockNode& node : level.b) {
        const int type = TypeOf(node, _blocks.empty());
        auto& block = MakeBlock(type, int(_blocks.size())).Add<BlockOnMouseDrag>();
        block.type = type;
        block._node = {node.x, node.y, BlockOfType(type).w, BlockOfType(type).h};
        block.Owner().SetAnchored(CornerOf(float(node.x), float(node.y)));
        _grid.setBlockState(block._node, true);
        _blocks.push_back(&block);
    }
}

void blockout::clear()
{
    while (gridContainer->ChildCount() > 0)
        gridContainer->Child(0).Destroy();
    _blocks.clear();
    _exit->Hide();
    isLock = false;
}

Object& blockout::MakeBlock(int type, int look)
{
    const std::vector<Picture>& pictures = _looks.at(size_t(type - 1))._pictures;
    Object& block = Copy(*_block, gridContainer.Get());
    block._name = Name(std::to_string(type));
    block.SetSize(CornerOf(float(BlockOfType(type).w), float(BlockOfType(type).h)));
    block.GetBelow<Image>()->SetPicture(InTurn(pictures, look));
    return block;
}

Point blockout::CellAt(const PointerEvent& event) const
{
    return (event.PlaceOn(*gridContainer) + gridContainer->Size() / 2) / tileWidth;
}

const BlockNode* blockout::BlockInTheWay() const
{
    const BlockNode& red = _blocks.at(0)->_node;
    for (const Ref<BlockOnMouseDrag>& block : _blocks)
        if (const BlockNode& other = block->_node; other.x > red.x && other.y <= red.y && red.y < other.y + other.h)
            return &other;
    return nullptr;
}

void blockout::ShowNextMove()
{
    _firstHelp->Owner().SetShown(_helps && !isLock);
    if (!_helps)
        return;
    const BlockNode& red = _blocks.at(0)->_node;
    const BlockNode* inTheWay = BlockInTheWay();
    const BlockNode& moves = inTheWay ? *inTheWay : red;
    const Point middle = CornerOf(float(moves.x) + float(moves.w) / 2, float(moves.y) + float(moves.h) / 2);
    const Point way =
        inTheWay ? CornerOf(0, float(red.y - moves.y - moves.h)) : CornerOf(float(exitPos.x - 2 - moves.x), 0);
    const Point from = middle - gridContainer->Size() / 2;
    _firstHelp->Lead(gridContainer->ToWorld(from), gridContainer->ToWorld(from + way));
}

void blockout::OnMoved(BlockOnMouseDrag& block)
{
    _grid.setBlockState(block._node, true);
    if (block.type != TargetType || block._node.x != exitPos.x - 2 || block._node.y != exitPos.y) {
        _park->Play();
        return ShowNextMove();
    }
    isLock = true;
    ShowNextMove();
    _freed.Raise();
    _leave->Play();
    Tween::StopAll(block.Owner());
    Tween::MoveAnchored(block.Owner(), CornerOf(float(exitPos.x) + 0.75f, float(exitPos.y)), 2)
        .Ease(Ease::Linear)
        .Then([this] { _won.Raise(); });
}

void blockout::RemoveABlock()
{
    if (!HasOtherBlocks())
        return;
    _grid.setBlockState(_blocks[1]->_node, false);
    Burst("Puff", _blocks[1]->Owner().Child(0), 2);
    _blocks[1]->Owner().Child(0).Destroy();
    _blocks[1]->Owner().DestroyAfter(1);
    _blocks.erase(_blocks.begin() + 1);
    ShowNextMove();
}

}
