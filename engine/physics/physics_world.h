#pragma once
#include "engine/scene/object.h"
#include <vector>

namespace engine {

/// What kind of things a game lets fall, roll and bounce. It sets what settles and what bounces.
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

/// Stands on the outermost object of a game and holds for both worlds while it shows. Without one: boxes of one unit.
class PhysicsWorld final : public Component {
public:
    PhysicsFamily _family = PhysicsFamily::Boxes;
    float _typicalSize = 1; // of the things that move, in units; on a canvas of pixels about 100
    Point _gravity{0, -9.81f};
    Point3 _gravity3{0, -9.81f, 0};
    std::vector<LayersApart> _apart;

    // of the game that shows now
    static PhysicsFamily Family();
    static float TypicalSize();

private:
    void OnEnable() override;
    void OnDisable() override;
    DESCRIBE(PhysicsWorld, Component, _family, _typicalSize, _gravity, _gravity3, _apart)
};

}
