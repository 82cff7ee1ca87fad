#include "engine/core.h"
#include "engine/draw/solid.h"

namespace speeder_run {

/// Gives its object the shape of an open tube along the z axis. When the tube moves along this axis, the picture on its
/// wall stays at the same place in the world.
class Tube final : public Component {
    void OnCreate() override
    {
        constexpr uint32_t Sides = 36;
        Mesh::Corners corners;
        Mesh::Triangles triangles;
        for (uint32_t side = 0; side <= Sides; ++side) {
            const float part = float(side) / Sides;
            const Point out = DirectionOf(360 * part);
            for (const float z : {-_behind, _ahead})
                corners.push_back({{out._x * _radius, out._y * _radius, z}, -out, {part, z / _pictureLength}});
            if (const uint32_t first = 2 * side; side < Sides)
                triangles.insert(triangles.end(), {first, first + 1, first + 2, first + 1, first + 3, first + 2});
        }
        Get<Solid>()->SetMesh({std::move(corners), std::move(triangles)});
    }

    void OnLateFrame() override
    {
        const float pictures = Owner().Position()._z / _pictureLength;
        Get<Solid>()->SetOffset({0, pictures - float(int(pictures))});
    }

    float _radius = 4, _behind = 10, _ahead = 100;
    float _pictureLength = 8;

    DESCRIBE(Tube, Component, _radius, _behind, _ahead, _pictureLength)
};

COMPONENT(Tube);

}
