#include "physics_world.h"
#include "engine/scene/game_settings.h"
#include "physics.h"
#include "space.h"

namespace engine {

COMPONENT(PhysicsWorld);

static Ref<PhysicsWorld> current;

static void Choose(PhysicsWorld* world)
{
    current = world;
    Physics::Gravity = world ? world->_gravity : Point{0, -9.81f};
    Physics3::Gravity = world ? world->_gravity3 : Point3{0, -9.81f, 0};
    Space::Flat().SettleAll();
    Space::Deep().SettleAll();
}
void PhysicsWorld::OnEnable() { Choose(this); }
void PhysicsWorld::OnDisable()
{
    if (current.Get() != this)
        return;
    // If this game was shown inside another game, the settings of the other game apply again.
    PhysicsWorld* other = nullptr;
    for (PhysicsWorld& world : All<PhysicsWorld>())
        other = &world != this && world.IsOn() ? &world : other;
    Choose(other);
}

PhysicsFamily PhysicsWorld::Family() { return current ? current->_family : PhysicsFamily::Boxes; }
float PhysicsWorld::TypicalSize() { return current && current->_typicalSize > 0 ? current->_typicalSize : 1; }

uint32_t ApartFrom(uint32_t layer)
{
    uint32_t apart = 0;
    if (current)
        for (const LayersApart& rule : current->_apart) {
            apart |= rule._of._bits & layer ? rule._from._bits : 0;
            apart |= rule._from._bits & layer ? rule._of._bits : 0;
        }
    return apart;
}

static const Restorable gravity{[]() -> Action {
    return [flat = Physics::Gravity, deep = Physics3::Gravity] {
        Physics::Gravity = flat;
        Physics3::Gravity = deep;
    };
}};

}
