// Two boards for free play: nothing is counted, and Back ends them.
#include "activities/letters/letter_cube.h"
#include "activities/page/common/shell/page_activity.h"
#include "activities/page/common/shell/page_sounds.h"
#include "content/play/endless.h"
#include "engine/motion/tween.h"
#include "engine/physics/collider.h"
#include "engine/scene/needed.h"
#include "engine/scene/random.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace letters {

/// Cubes fall onto a shelf and can be piled up. One that is let go below the shelf falls from above again.
class LetterCubeBoard final : public PageActivity, public ContentPlayer::Endless {
    void OnStart() override
    {
        Start(CreateCubes());
        Every(1, [this] { BringBackTheLost(); });
    }

    /// Drops a row of cubes side by side, then the next row on top. Otherwise they could pile up out of sight.
    Routine CreateCubes()
    {
        constexpr size_t InARow = 5;
        for (size_t n = 0; n < SuffledCubes.size(); ++n, co_await Seconds(0.25f)) {
            const float across = 1 - 2 * float(n % InARow) / (InARow - 1); // from the right
            const Point above{across * _dropFrom._x, _dropFrom._y};
            LetterCube& cube = LetterCube::Make(*_cubePrefab, *_cubePrefab->Parent(), *_bodyPrefab, above);
            cube.Dress(int(n) + 1, SuffledCubes.at(n));
            cube.Pressed.Add(this, [this, &cube, n] {
                cube.GetBody().Get<Collider>()->Ignore(*_centerWall);
                PageSounds::Say(SuffledCubes.at(n).voice);
            });
            cube.Released.Add(this, [this, &cube] { Start(LetGo(&cube)); });
        }
    }

    Routine LetGo(Ref<LetterCube> cube)
    {
        cube->GetBody().Get<Collider>()->Ignore(*_centerWall, false);
        if (cube->Place()._y >= 0)
            co_return;
        co_await Tween::ScaleTo(cube->Owner(), 0.f, 0.5f);
        DropFromAbove(*cube);
        Tween::ScaleTo(cube->Owner(), 1.f, 0.5f);
    }

    /// A cube that is squeezed between others can be flung over the walls.
    void BringBackTheLost()
    {
        for (LetterCube* cube : _cubePrefab->Parent()->GetAllBelow<LetterCube>())
            if (std::abs(cube->Place()._x) > 2 * _dropFrom._x || cube->Place()._y > 2 * _dropFrom._y)
                DropFromAbove(*cube);
    }

    void DropFromAbove(LetterCube& cube) const
    {
        cube.GetBody().Owner().SetPosition({Random::Number(-_dropFrom._x, _dropFrom._x), _dropFrom._y, 0});
        cube.SetVelocity({});
    }

    std::vector<CubeFace> SuffledCubes;
    Needed<Object> _cubePrefab, _bodyPrefab;
    Needed<Collider> _centerWall;
    Point _dropFrom; // how far to either side, and how high

    DESCRIBE(LetterCubeBoard, PageActivity, SuffledCubes, _cubePrefab, _bodyPrefab, _centerWall, _dropFrom)
};

/// Praises each letter that finds its place, and once more when all have.
class LetterTileBoard final : public PageActivity, public ContentPlayer::Endless {
public:
    void Praise(const Object& slot);

private:
    bool IsWaitingForChild() const override { return PageActivity::IsWaitingForChild() && !IsWhole(); }
    bool IsWhole() const;

    Event<Point3> _placed; // passes the place, in the world
    Event<> _allPlaced;

    DESCRIBE(LetterTileBoard, PageActivity, _placed, _allPlaced)
};

/// A tile that the child drags to its slot. If the child lets go of the tile over the slot, the tile glides into it.
/// Otherwise the tile glides back. The tile and its slot must have the same parent object.
class BoardTileDrag final : public Component, public HearsDown, public HearsHeld, public HearsUp, public KnowsItsStep {
public:
    bool IsPlaced() const { return _isPlaced; }
    Hint Step() const override { return _isPlaced ? Hint() : Hint::FromComponents({&Owner(), _slot.Get()}); }

private:
    void OnStart() override { initialPosition = Owner().Anchored(); }

    void HearDown(const PointerEvent&) override
    {
        Tween::StopAll(Owner());
        Owner().MoveLast();
        PageSounds::Say(_voice);
    }

    void HearHeld(const PointerEvent& event) override
    {
        Owner().SetWorldPosition({event._position._x, event._position._y, 0});
    }

    void HearUp(const PointerEvent&) override
    {
        const Point off = Owner().Anchored() - _slot->Anchored(), reach = _slot->Size() * 0.7f;
        const bool fits = std::abs(off._x) < reach._x && std::abs(off._y) < reach._y;
        const bool isFarFromHome = Distance(Owner().Anchored(), initialPosition) > _slot->Size()._x;
        Tween::MoveAnchored(Owner(), fits ? _slot->Anchored() : initialPosition, 0.5f);
        if (!std::exchange(_isPlaced, fits) && fits)
            Owner().GetAbove<LetterTileBoard>()->Praise(*_slot);
        else if (!fits && isFarFromHome)
            ShowTheWay();
    }

    void ShowTheWay()
    {
        PageSounds::Wrong();
        Tween::Punch(*_slot, 0.3f, 1);
    }

    Needed<Object> _slot;
    Clip _voice;
    Point initialPosition;
    bool _isPlaced = false;

    DESCRIBE(BoardTileDrag, Component, _slot, _voice)
};

bool LetterTileBoard::IsWhole() const
{
    return std::ranges::all_of(Owner().GetAllBelow<BoardTileDrag>(), &BoardTileDrag::IsPlaced);
}

void LetterTileBoard::Praise(const Object& slot)
{
    _placed.Raise(slot.WorldPosition());
    if (IsWhole())
        _allPlaced.Raise();
}

COMPONENT(LetterCubeBoard);
COMPONENT(LetterTileBoard);
COMPONENT(BoardTileDrag);

}
