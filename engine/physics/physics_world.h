#pragma once
#include "engine/scene/object.h"
#include <vector>

namespace engine {

/// The kind of things that move in a game. The engine simulates each kind with settings that suit it.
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
/// object. The settings apply while that object is shown. A game without a PhysicsWorld gets the default values.
class PhysicsWorld final : public Component {
public:
    PhysicsFamily _family = PhysicsFamily::Boxes;
    /// How large the moving things usually are, in units. Use about 100 for things on a canvas, where units are small.
    float _typicalSize = 1;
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
