#pragma once
#include "engine/scene/object.h"
#include <vector>

namespace engine {

/// What kind of things a game lets fall, roll and bounce. It decides when they come to rest, and when they bounce.
enum class PhysicsFamily {
    Boxes, // piles that come to rest, cars, platforms
    Crowd, // a thousand things at once; quick ones may pass through thin walls
    Balls  // small, fast and exact: billiards, golf, pinball
};
DESCRIBE_ENUM(PhysicsFamily, Boxes, Crowd, Balls)

/// Layers that pass through each other without a contact.
struct LayersApart {
    LayerMask _of, _from;
    DESCRIBE_RECORD(LayersApart, _of, _from)
};

/// A game's settings for both worlds of physics, the flat (2D) and the deep (3D) one. It belongs on the game's
/// outermost object, and applies while that object is shown. Without a PhysicsWorld, the solvers expect boxes of one
/// unit.
class PhysicsWorld final : public Component {
public:
    PhysicsFamily _family = PhysicsFamily::Boxes;
    float _typicalSize = 1; // of the things that move, in units; on a canvas of pixels about 100
    Point _gravity{0, -9.81f};
    Point3 _gravity3{0, -9.81f, 0};
    std::vector<LayersApart> _apart;

    // of the game that is shown now
    static PhysicsFamily Family();
    static float TypicalSize();

private:
    void OnEnable() override;
    void OnDisable() override;
    DESCRIBE(PhysicsWorld, Component, _family, _typicalSize, _gravity, _gravity3, _apart)
};

}
