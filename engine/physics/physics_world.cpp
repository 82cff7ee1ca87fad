#include "physics_world.h"
#include "engine/scene/game_settings.h"
#include "physics.h"
#include "space.h"

namespace engine {

COMPONENT(PhysicsWorld);

static Ref<PhysicsWorld> current;

void PhysicsWorld::OnEnable()
{
    current = this;
    Physics::Gravity = _gravity;
    Physics3::Gravity = _gravity3;
}
void PhysicsWorld::OnDisable()
{
    if (current.Get() != this)
        return;
    current = nullptr;
    Physics::Gravity = {0, -9.81f};
    Physics3::Gravity = {0, -9.81f, 0};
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
