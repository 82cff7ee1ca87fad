#include "games/rolling_balls/maze.h"
#include "engine/draw/solid.h"
#include "engine/motion/tween.h"
#include "engine/physics/body.h"
#include "engine/physics/deep/colliders3.h"
#include "games/rolling_balls/game_manager.h"

namespace rolling_balls {

COMPONENT(Sphere);
COMPONENT(OutsideCollider);
COMPONENT(Maze);

void Sphere::ResetObj()
{
    Tween::StopAll(Owner());
    _isOut = false;
    Get<SphereCollider>()->SwitchOn(true);
    Body3& body = *Get<Body3>();
    body.SetKind(BodyKind::Dynamic);
    body.SetVelocity({});
    body.SetSpin({});
}

void Sphere::SetMaterial(Material* material) { Get<Solid>()->SetMaterial(material); }

void Sphere::HearCollision(const Contact& contact) { GameManager::instance()->Knock(contact._speed); }

void Sphere::AnimateTo(Point3 place, Action finished)
{
    _isOut = true;
    Get<SphereCollider>()->SwitchOn(false);
    Body3& body = *Get<Body3>();
    body.SetVelocity({});
    body.SetSpin({});
    body.SetKind(BodyKind::Moved);
    Tween::MoveToWorld(Owner(), place, 0.75f).Ease(Ease::Linear).Then(std::move(finished));
}

void OutsideCollider::HearTriggerEnter(const Contact& contact)
{
    Sphere* sphere = contact._object ? contact._object->Get<Sphere>() : nullptr;
    if (sphere && !sphere->IsOut() && sphere->LevelObjIndex == LevelObjIndex)
        OnSphereCollided.Raise(sphere);
}

static BoxCollider3& AddBox(Name name, Object& parent, Point3 at, Point3 size)
{
    Object& object = Make(name, &parent);
    object.SetPosition(at);
    BoxCollider3& box = object.Add<BoxCollider3>();
    box.SetSize(size);
    return box;
}

void Maze::Build(const MazeWalls& walls, float halfDepth, int index, Material* looks)
{
    AddWalls(walls, halfDepth, looks);
    AddFloor(walls, halfDepth);
    const Point3 plate{2.5f * walls._size, 2.5f * walls._size, 1}, behind{0, 0, halfDepth + 0.5f},
        middle = walls._offset;
    AddBox("edge-collider-1", *_mainLevelObject, middle + behind, plate).SetFriction(0);
    AddBox("edge-collider-2", *_mainLevelObject, middle - behind, plate).SetFriction(0);
    AddShell(walls._outside, index);
}

/// Each piece collides by itself; all are drawn as one.
void Maze::AddWalls(const MazeWalls& walls, float halfDepth, Material* looks)
{
    std::vector<Mesh::Piece> meshes;
    for (const MazeWalls::Piece& piece : walls._pieces) {
        meshes.push_back({WallPieceMesh(piece, halfDepth), {}});
        MeshCollider& collider = Make("wall-piece", _walls.Get()).Add<MeshCollider>();
        collider.SetFilled(true);
        collider.SetMesh(meshes.back()._mesh);
    }
    Solid& solid = *_walls->Get<Solid>();
    solid.SetMesh(Mesh::Joined(meshes));
    solid.SetMaterial(looks);
}

void Maze::AddFloor(const MazeWalls& walls, float halfDepth)
{
    constexpr float PictureWidth = 12.6f; // a little wider than the widest maze
    Mesh::Corners corners;
    Mesh::Triangles fan;
    for (const Point at : walls._floor)
        corners.push_back({{at._x, at._y, halfDepth}, {0, 0, -1}, Point{0.5f, 0.5f} + at / PictureWidth});
    for (uint32_t last = 2; last < corners.size(); ++last)
        fan.insert(fan.end(), {0, last - 1, last});
    _floor->Get<Solid>()->SetMesh({std::move(corners), std::move(fan)});
}

void Maze::AddShell(float outside, int index)
{
    constexpr Point3 Axes[] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
    for (const Point3 axis : Axes)
        for (const float side : {-1.0f, 1.0f}) {
            const Point3 size = axis + (Point3{1, 1, 1} - axis) * 3 * outside;
            BoxCollider3& box = AddBox("outside-collider-back", Owner(), axis * side * (outside + 0.5f), size);
            box.SetTrigger(true);
            OutsideCollider& shell = box.Owner().Add<OutsideCollider>();
            shell.LevelObjIndex = index;
            shell.OnSphereCollided.Add(this, [this](Sphere* sphere) { _sphereExited.Raise(sphere); });
        }
}

}
