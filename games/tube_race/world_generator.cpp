#include "games/tube_race/world_generator.h"
#include "engine/draw/solid.h"
#include "engine/physics/deep/colliders3.h"
#include "games/kit/chance.h"
#include "games/tube_race/car.h"
#include "games/tube_race/game_manager.h"
#include <algorithm>
#include <numbers>

namespace tube_race {

COMPONENT(BasicMovement);
COMPONENT(WorldGenerator);

constexpr float Pi = std::numbers::pi_v<float>;
constexpr size_t BareCornersAtFirst = 2000;
constexpr float FreeWayHalfWidth = 20; // degrees
constexpr int RingsBetweenFlowers = 4;

/// Returns where the middle of the free way (the strip without obstacles) is, in degrees around the tube's axis. The
/// free way begins below the car and winds along the wall.
static float FreeWayFrom(float along) { return 0.45f * along - 90; }

void BasicMovement::OnFrame()
{
    Owner().SetPosition(Owner().Position() + Owner().Rotation() * Point3{0, 0, _movespeed * Time::Frame()});
    if (const Car* car = Owner().GetAbove<WorldGenerator>()->_car.Get())
        CheckRotate(*car);
}

void BasicMovement::CheckRotate(const Car& car)
{
    const float fineness = 36 / float(Owner().GetAbove<WorldGenerator>()->Segments());
    const float degrees = -_rotateSpeed * car.Steering() * fineness * Time::Frame();
    Owner().SetRotation(Owner().Rotation() * TurnAround(_lamp ? Point3{1, 0, 0} : Point3{0, 0, 1}, degrees));
}

// ---- streaming ----

float WorldGenerator::PieceLength() const { return float(Rings()) * _scale * Pi; }

void WorldGenerator::OnStart()
{
    _beginPoints.resize(size_t(Segments() + 1));
    for (const int index : {0, 1})
        _pieces[index] = &CreateCylinder({0, 0, PieceLength() * float(index)}, {});
}

void WorldGenerator::OnLateFrame()
{
    if (_pieces[1] && _pieces[1]->Position()._z <= 0) {
        _pieces[0]->Destroy();
        _pieces[0] = _pieces[1];
        _pieces[1] = &CreateCylinder(_pieces[0]->Position() + Point3{0, 0, PieceLength()}, _pieces[0]->Rotation());
    }
    UpdateAllItems();
}

void WorldGenerator::UpdateAllItems() const
{
    for (WallItem& item : All<WallItem>()) {
        const Point3 place = item.Owner().WorldPosition();
        item.SetSeen(place._z < _showItemDistance, place._y < _shadowHeight);
    }
}

float WorldGenerator::FreeWayAt(float z) const
{
    const float along = float(_count - 2) * PieceLength() + z - _pieces[0]->Position()._z;
    return DegreesOf((_pieces[0]->Rotation() * Point3(DirectionOf(FreeWayFrom(along)))).Flat());
}

void WorldGenerator::DestroyAllWorlds()
{
    for (const Ref<Object>& piece : _pieces)
        if (piece)
            piece->Destroy();
}

// ---- building ----

Object& WorldGenerator::CreateCylinder(Point3 place, Turn turn)
{
    Object& piece = CopyTo(*_piece, &Owner(), place, turn);
    const Mesh mesh = Generate(piece);
    piece.Get<Solid>()->SetMesh(mesh);
    piece.Add<MeshCollider>().SetMesh(mesh);
    piece.Get<MeshCollider>()->SetFriction(0);

    auto& movement = piece.Add<BasicMovement>();
    movement._movespeed = -_globalSpeed;
    movement._rotateSpeed = _lampMovement ? _lampMovement->_rotateSpeed : 0;

    ++_count;
    _offset += _randomness;
    if (_startObstacleChance > _densestChance)
        _startObstacleChance = std::max(_startObstacleChance - _obstacleChanceAcceleration, 1);
    return piece;
}

Mesh WorldGenerator::Generate(Object& piece)
{
    Mesh::Corners corners;
    Mesh::Triangles triangles;
    for (int around = 0; around <= Segments(); ++around)
        for (int along = 0; along <= Rings(); ++along) {
            const Point3 place = WallAt(around, along);
            if ((_count > 0 || corners.size() > BareCornersAtFirst) && Random::Whole(0, _startObstacleChance) == 0)
                CreateItem(piece, place, around);
            if (along % RingsBetweenFlowers == 0 && IsUpright(around))
                LineFreeWay(piece, place);
            const auto here = uint32_t(corners.size()), beside = here + uint32_t(Rings()) + 1;
            if (around < Segments() && along < Rings())
                triangles.insert(triangles.end(), {here, here + 1, beside, here + 1, beside + 1, beside});
            corners.push_back({place, {}, Point{float(around), float(along)} * _scale});
        }
    Mesh::FindNormals(corners, triangles);
    return {std::move(corners), std::move(triangles)};
}

Point3 WorldGenerator::WallAt(int around, int along)
{
    const Point out = DirectionOf(360 * float(around) / float(Segments()));
    const float z = _scale * float(along) * Pi;
    Point wall = out * (_scale * float(Segments()) / 2);
    Point& seam = _beginPoints[size_t(around)];
    if (_count > 0) {
        wall -= out * Random::Noise(wall._x * _perlinScale + _offset, z * _perlinScale + _offset) * _waveHeight;
        if (along < _startTransitionLength)
            wall = Lerp(seam, wall, float(along) / float(_startTransitionLength));
    }
    if (along == Rings())
        seam = wall;
    return {wall._x, wall._y, z};
}

/// Returns false straight above and below the tube's axis. Items can't stand there: they would have to
/// face straight up or down, and TurnTo() can't turn them that way.
bool WorldGenerator::IsUpright(int around) const { return around % (Segments() / 2) != Segments() / 4; }

float WorldGenerator::FromFreeWay(Point3 place) const
{
    const float along = float(_count) * PieceLength() + place._z;
    return std::abs(ShortestTurn(FreeWayFrom(along), DegreesOf(place.Flat())));
}

void WorldGenerator::CreateItem(Object& piece, Point3 place, int around)
{
    if (!IsUpright(around))
        return;
    const bool isGate = _obstacles.empty() || Random::Whole(0, _gateChance) == 0;
    const Ref<Object>& item = isGate ? _gate : GameKit::OneOf(_obstacles);
    const bool isAtStart = float(_count) * PieceLength() + place._z <= _clearStart;
    if (item && (isGate || (!isAtStart && FromFreeWay(place) >= FreeWayHalfWidth)))
        CopyTo(*item, &piece, place, TurnTo(-place.Flat()));
}

/// Plants flowers on both sides of the free way, so that a child can follow it.
void WorldGenerator::LineFreeWay(Object& piece, Point3 place)
{
    const float outside = FromFreeWay(place) - FreeWayHalfWidth;
    if (!_flowers.empty() && outside >= 0 && outside < 360 / float(Segments()))
        CopyTo(*GameKit::OneOf(_flowers), &piece, place, TurnTo(-place.Flat()));
}

}
