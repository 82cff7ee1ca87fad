#include "games/hexa_puzzle/block_shape.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/finger_way.h"
#include "games/hexa_puzzle/profile.h"
#include "games/hexa_puzzle/themes.h"
#include "games/host/guide/guide.h"
#include <algorithm>

namespace hexa_puzzle {

COMPONENT(BlockShape);
COMPONENT(BlockShapesController);

// ---- one shape ----

void BlockShape::PrepareBlockShape(const ShapeInfo& info, const BlockShapeInfo& form, BlockShapesController& tray)
{
    const GameModeSettings& settings = *tray._settings;
    _info = info;
    _tray = &tray;
    spriteTag = form.blockSpriteTag;
    for (size_t row = 0; row < form.allRowsInfo.size(); ++row) {
        const std::string& marks = form.allRowsInfo.at(row);
        for (size_t column = 0; column < marks.size(); ++column)
            if (marks[column] == '#')
                activeBlocks.push_back(
                    settings.PlaceOf(int(row), int(form.allRowsInfo.size()), int(column), int(marks.size())));
    }
    for (const Point place : activeBlocks) {
        Object& block = Copy(*_block, _blocks.Get());
        block.SetAnchored(place);
        block.SetSize({settings.blockWidth, settings.blockHeight});
        block.Get<Image>()->SetPicture(ThemePicture(spriteTag));
    }
    _blocks->SetAngle(info.shapeRotation);
    _blocks->SetScale(settings.shapeInactiveSize);
}

std::vector<Point> BlockShape::BlocksAt(Point middle, float turnedFurther) const
{
    const Turn turn = Turn::ByAngles({0, 0, _info.shapeRotation + turnedFurther});
    std::vector<Point> places;
    for (const Point place : activeBlocks)
        places.push_back(middle + (turn * Point3(place)).Flat());
    return places;
}

Line BlockShape::CellsBelow() const
{
    const GamePlay& board = *_tray->_board;
    return board.CellsUnder(BlocksAt(Pointers::PlaceOn(board.Owner(), Owner().WorldPosition().Flat())));
}

void BlockShape::SlideHome(float seconds, float delay)
{
    Tween::StopAll(Owner());
    Tween::MoveAnchored(Owner(), {}, seconds).Delay(delay).Ease(Ease::CubicOut);
}

void BlockShape::HearDown(const PointerEvent& event)
{
    if (_tray->_held || !_tray->_takesShapes)
        return;
    _tray->_held = this;
    _finger = event._id;
    pointerDownTime = Time::Now();
    // Where shapes can be turned, this may be just a tap, which turns the shape.
    _isLifted = !_tray->_settings->allowRotation;
    if (_isLifted)
        UIFeedback::PlayShapeEffect(&AudioController::blockPickSound);
    Tween::ScaleTo(*_blocks, 1, 0.05f);
    _tray->OnShapePicked.Raise();
    HearHeld(event);
}

void BlockShape::HearHeld(const PointerEvent& event)
{
    if (_finger != event._id)
        return;
    _isLifted = _isLifted || Distance(event._position, event._start) > DragBegins();
    if (!_isLifted)
        return;
    Tween::StopAll(Owner());
    Owner().SetWorldPosition(event._position + Point{0, _tray->_settings->shapeDragPositionOffset});
    _tray->_board->Preview(CellsBelow(), spriteTag);
}

void BlockShape::HearUp(const PointerEvent& event)
{
    if (_finger != event._id)
        return;
    HearHeld(event);
    _finger.reset();
    _tray->_held = nullptr;
    if (const Line cells = CellsBelow(); !cells.empty() && !event._cancelled && _tray->_takesShapes)
        return _tray->Land(*this, cells, spriteTag);

    _tray->_board->Preview({}, spriteTag);
    if (_tray->_settings->allowRotation && !event._cancelled && Time::Now() - pointerDownTime < 0.3) {
        InputManager::Instance().DisableTouchForDelay(0.2f);
        _info.shapeRotation = float((int(_info.shapeRotation) + 300) % 360);
        Tween::TurnTo(*_blocks, _info.shapeRotation, 0.2f);
    } else {
        UIFeedback::PlayShapeEffect(&AudioController::blockResetSound);
        TapsInVain::NoteInVain();
    }
    SlideHome(0.25f, 0);
    Tween::ScaleTo(*_blocks, _tray->_settings->shapeInactiveSize, 0.25f);
}

// ---- the tray ----

std::vector<ShapeInfo> BlockShapesController::PoolOf(const GameModeSettings& settings)
{
    std::vector<ShapeInfo> pool;
    const auto add = [&](const std::vector<BlockShapeInfo>& family, bool isAdvanced) {
        constexpr int Rotations[] = {6, 3, 1};
        for (const BlockShapeInfo& form : family)
            for (int copy = 0; copy < form.spawnProbability; ++copy)
                for (int turn = 0; turn < Rotations[int(form.possibleRotations)]; ++turn)
                    pool.push_back({isAdvanced, form.shapeName, 60 * float(turn)});
    };
    if (settings.standardShapeAllowed)
        add(GamePlaySettings::Read().standardBlockShapesInfo, false);
    if (settings.advancedShapeAllowed)
        add(GamePlaySettings::Read().advancedBlockShapesInfo, true);
    return pool;
}

void BlockShapesController::PrepareShapeContainer(const GameModeSettings& settings, std::vector<ShapeInfo> pool,
                                                  bool shuffles, const std::vector<ShapeInfo>& saved)
{
    ResetGame();
    _settings = &settings;
    blockShapesPool = std::move(pool);
    _shuffles = shuffles;
    _takesShapes = true;
    for (size_t i = 0; i < std::min(saved.size(), Owner().ChildCount()); ++i)
        Put(saved[i], i);
    if (!Owner().GetBelow<BlockShape>())
        FillEmptyContainers();
}

void BlockShapesController::ResetGame()
{
    Stop(_updating);
    upcomingBlockShapes.clear();
    for (BlockShape* shape : Owner().GetAllBelow<BlockShape>())
        shape->Destroy();
}

BlockShape* BlockShapesController::ShapeIn(size_t container) const
{
    return Owner().Child(container).GetBelow<BlockShape>();
}

std::vector<ShapeInfo> BlockShapesController::GetCurrentShapesInfo() const
{
    std::vector<ShapeInfo> infos;
    for (size_t i = 0; i < Owner().ChildCount(); ++i)
        infos.push_back(ShapeIn(i) ? ShapeIn(i)->_info : ShapeInfo());
    return infos;
}

void BlockShapesController::Put(const ShapeInfo& info, size_t container)
{
    const BlockShapeInfo* form = GamePlaySettings::Read().FindShape(info.shapeName, info.isAdvanceShape);
    if (!form)
        return;
    BlockShape& shape = *Copy(*_shape, &Owner().Child(container)).Get<BlockShape>();
    shape.PrepareBlockShape(info, *form, *this);
    shape.Owner().SetAnchored({1500, 0});
    shape.SlideHome(0.5f, 0.3f);
}

void BlockShapesController::OnFrame()
{
    const bool helps = !_held && _takesShapes && HasStoppedAt(int(_board->EmptyCells().size()));
    if (helps && !_help->Owner().IsOn())
        ShowMove();
    _help->Owner().SetShown(helps);
}

/// Leads the hand from a shape to a place where it fits, preferably on a highlighted line.
void BlockShapesController::ShowMove()
{
    long mostLit = -1;
    for (const BlockShape* shape : Owner().GetAllBelow<BlockShape>())
        for (const Block* cell : _board->EmptyCells()) {
            const Point middle = cell->Owner().Anchored() - shape->BlocksAt({}).front();
            const Line cells = _board->CellsUnder(shape->BlocksAt(middle));
            const long lit = std::ranges::count_if(cells, &Block::IsHighlighted);
            if (cells.empty() || lit <= mostLit)
                continue;
            mostLit = lit;
            const Point belowIt{0, _settings->shapeDragPositionOffset}; // a dragged shape shows above the finger
            _help->Lead(shape->Owner().Parent()->WorldPosition(), _board->Owner().ToWorld(middle - belowIt));
        }
}

void BlockShapesController::FillEmptyContainers()
{
    for (size_t i = 0; i < Owner().ChildCount(); ++i) {
        if (ShapeIn(i))
            continue;
        if (upcomingBlockShapes.empty()) {
            upcomingBlockShapes.assign(blockShapesPool.begin(), blockShapesPool.end());
            if (_shuffles)
                Shuffle(upcomingBlockShapes);
        }
        Put(upcomingBlockShapes.front(), i);
        upcomingBlockShapes.pop_front();
    }
}

void BlockShapesController::Land(BlockShape& shape, const Line& cells, std::string_view spriteTag)
{
    const int lines = _board->Land(cells, spriteTag);
    UIFeedback::PlayShapeEffect(&AudioController::blockPlaceSound);
    shape.Destroy();
    Stop(_updating);
    _updating = Start(UpdateShapeContainers());
    OnShapePlacedEvent.Raise(lines, int(cells.size()));
}

Routine BlockShapesController::UpdateShapeContainers()
{
    co_await Seconds(0.1f);
    if (_settings->alwaysKeepFilled) {
        size_t free = 0;
        for (BlockShape* shape : Owner().GetAllBelow<BlockShape>()) {
            Object& container = Owner().Child(free++);
            if (shape->Owner().Parent() == &container)
                continue;
            shape->Owner().SetParent(&container, Keep::World);
            shape->SlideHome(0.3f, 0.1f);
        }
    }
    if (_settings->alwaysKeepFilled || !Owner().GetBelow<BlockShape>())
        FillEmptyContainers();
    co_await Seconds(0.5f);
    if (!CheckBlockShapeCanPlaced())
        OnNothingFits.Raise();
}

bool BlockShapesController::CheckBlockShapeCanPlaced()
{
    bool anyFits = false;
    for (BlockShape* shape : Owner().GetAllBelow<BlockShape>()) {
        bool fits = false;
        for (int turn = 0; !fits && turn < (_settings->allowRotation ? 3 : 1); ++turn)
            fits = _board->FitsSomewhere(
                shape->BlocksAt({}, 60 * float(turn) - (_settings->allowRotation ? shape->_info.shapeRotation : 0)));
        // A shape can be turned in six directions, but the loop tries only three. The shape's present direction may be
        // one of the other three.
        fits = fits || _board->FitsSomewhere(shape->BlocksAt({}));
        shape->Get<CanvasGroup>()->SetOpacity(fits ? 1 : 0.5f);
        anyFits = anyFits || fits;
    }
    return anyFits;
}

}
