#pragma once
#include "engine/scene/object.h"
#include <vector>

namespace engine {

/// What kind of things fall, roll and bounce in a game. With this, the engine decides when they come to rest, and when
/// they bounce.
enum class PhysicsFamily {
    Boxes, // piles that come to rest, cars, platforms
    Crowd, // a thousand things at the same time; quick ones may pass through thin walls
    Balls  // small, fast and exact: billiards, golf, pinball
};
DESCRIBE_ENUM(PhysicsFamily, Boxes, Crowd, Balls)

/// Two sets of layers. Objects of one set pass through objects of the other, without a contact. For example,
/// `{ "of": "Fish", "from": "Fish" }` lets all fish pass through each other.
struct LayersApart {
    LayerMask _of, _from;
    DESCRIBE_RECORD(LayersApart, _of, _from)
};

/// A game's settings for physics, in the flat (2D) and the deep (3D) world. Put a PhysicsWorld on the game's outermost
/// object. It applies while that object is shown. Without one, the engine expects boxes of about one unit.
class PhysicsWorld final : public Component {
public:
    PhysicsFamily _family = PhysicsFamily::Boxes;
    float _typicalSize = 1; // size of the things that move, in units; on a canvas about 100
    Point _gravity{0, -9.81f};
    Point3 _gravity3{0, -9.81f, 0};
    std::vector<LayersApart> _apart;

    // The settings of the game that is shown now:
    static PhysicsFamily Family();
    static float TypicalSize();

private:
    void OnEnable() override;
    void OnDisable() override;
    DESCRIBE(PhysicsWorld, Component, _family, _typicalSize, _gravity, _gravity3, _apart)
};

}
