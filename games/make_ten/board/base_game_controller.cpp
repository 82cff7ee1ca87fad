#include "games/make_ten/board/base_game_controller.h"
#include "engine/motion/animator.h"
#include "games/host/sound/audio_controller.h"
#include "games/make_ten/board/sorting_order.h"
#include <algorithm>
#include <cmath>

namespace make_ten {

void BaseGameController::OnCreate() { field = {int(bricksCount._x), int(bricksCount._y)}; }

void BaseGameController::ShowField(Name size) const
{
    for (const Name trigger : {Name("Big"), Name("Middle"), Name("Small")})
        fieldAnimator->ResetTrigger(trigger);
    fieldAnimator->SetTrigger(size);
}

// ---- geometry ----

Point BaseGameController::GetBrickSize() const
{
    const Point size = fieldTransform->Size();
    return {size._x / float(field.Columns()), size._y / float(field.Rows())};
}

Point BaseGameController::GetBrickPosition(Cell cell) const
{
    return Point{float(cell._x) + 0.5f, float(cell._y) + 0.5f} * GetBrickSize();
}

Point BaseGameController::CornerInWorld() const
{
    const Rectangle rect = fieldTransform->LocalRect();
    return fieldTransform->ToWorld({rect._x, rect._y}).Flat();
}

Point BaseGameController::GetWorldBrickSize() const { return GetBrickSize() * fieldTransform->WorldScale().Flat(); }

static Cell Rounded(Point place) { return {int(std::lround(place._x)), int(std::lround(place._y))}; }

std::vector<Cell> BaseGameController::TryGetCoords(const std::vector<Ref<NumberedBrick>>& bricks) const
{
    Point corner{INFINITY, INFINITY};
    for (const Ref<NumberedBrick>& brick : bricks) {
        const Point place = brick->Owner().WorldPosition().Flat();
        corner = {std::min(corner._x, place._x), std::min(corner._y, place._y)};
    }
    // Find the cell for the figure's lower left corner. All bricks keep their places relative to this corner.
    const Point size = GetWorldBrickSize();
    const auto inBricks = [&](Point distance) { return Point{distance._x / size._x, distance._y / size._y}; };
    const Cell first = Rounded(inBricks(corner - CornerInWorld()) - Point{0.5f, 0.5f});
    std::vector<Cell> cells;
    for (const Ref<NumberedBrick>& brick : bricks) {
        const Cell cell = first + Rounded(inBricks(brick->Owner().WorldPosition().Flat() - corner));
        if (!field.Has(cell) || field[cell])
            return {};
        cells.push_back(cell);
    }
    return cells;
}

// ---- bricks ----

Numbers BaseGameController::NumbersOnBoard() const
{
    Numbers numbers(field.Columns(), field.Rows());
    for (const Cell cell : field.Cells())
        numbers[cell] = field[cell] ? field[cell]->Number() : 0;
    return numbers;
}

void BaseGameController::Put(NumberedBrick& brick, Cell cell)
{
    Object& object = brick.Owner();
    object.SetParent(_bricks.Get(), Keep::Local);
    object.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, GetBrickPosition(cell), GetBrickSize()});
    object.SetAngle(0);
    object.SetScale(1);
    field[cell] = &brick;
    brick.PointerClick.Add(this, [this, brick = &brick] { OnHighlightedTargetClick(*brick); });
}

NumberedBrick& BaseGameController::TakeOff(Cell cell)
{
    NumberedBrick& brick = *field[cell];
    field[cell] = nullptr;
    return brick;
}

void BaseGameController::DestroyBrick(Cell cell)
{
    if (field[cell])
        TakeOff(cell).Vanish();
}

void BaseGameController::PlaySound(SoundId id) const
{
    for (const SoundItem& sound : soundCollection)
        if (sound.soundId == id && AudioController::_instance)
            return AudioController::_instance->PlayClip(sound.source);
}

// ---- last chance ----

void BaseGameController::LastChance(const make_ten::LastChance& chance)
{
    const std::vector<Cell> cells = CellsToClear(NumbersOnBoard(), chance);
    PlaySound(SoundId::Destroying);
    if (chance.LastChanceType == LastChanceType::Explosion) {
        Start(AnimateDestroy(cells));
        return;
    }
    for (const Cell cell : cells)
        DestroyBrick(cell);
    OnLastChanceCompleted();
}

Routine BaseGameController::AnimateDestroy(std::vector<Cell> cells)
{
    Object& effect = Copy(*Destroyvfx, fieldTransform.Get());
    effect.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, GetBrickPosition(cells.front()), GetBrickSize() * 3});
    effect.DestroyAfter(1);
    DestroyBrick(cells.front());
    co_await Seconds(0.25f);
    for (const Cell cell : cells)
        DestroyBrick(cell);
    co_await Seconds(0.75f);
    OnLastChanceCompleted();
}

// ---- boosters ----

void BaseGameController::HighlightBoosterTarget(BoosterType type, bool active)
{
    isBoosterSelected = active;
    boosterType = type;
    if (type == BoosterType::ClearBrick)
        SetSortingOrder(*_bricks, active ? HighlightSortingOrder : 0);
}

void BaseGameController::OnHighlightedTargetClick(NumberedBrick& target)
{
    const std::vector<Cell> cells = field.Cells();
    const auto cell = std::ranges::find_if(cells, [&](Cell place) { return field[place].Get() == &target; });
    if (!isBoosterSelected || cell == cells.end())
        return; // a brick can still be tapped while it merges with others, but is no longer in `field`
    PlaySound(SoundId::Destroying);
    SaveGameState();
    if (boosterType == BoosterType::ClearBrick)
        DestroyBrick(*cell);
    OnBoostersComplete();
    BoostersController::Instance().OnBoosterProceeded(true);
}

}
