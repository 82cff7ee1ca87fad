#pragma once
#include "collider.h"
#include "engine/scene/world.h"
#include "physics.h"
#include <gtest/gtest.h>

namespace engine {

/// For tests: writes down how the colliders of its object meet other colliders, with one sign for each event.
/// - If one of the two colliders is a trigger: "+" they begin to overlap, "=" they still overlap, "-" they no longer do
/// - If neither is a trigger: "*" they hit each other, "o" they still touch, "/" they no longer do
class Listener final : public Component, public HearsTrigger, public HearsCollision {
public:
    std::string _log;
    /// The signs are added to this text. To read them after the object is destroyed, set this to a text of your own.
    std::string* _kept = &_log;
    std::string _leftName;
    float _hitSpeed = 0;
    Point3 _normal;
    void (*_act)(Object& me, Object& other) = nullptr;

private:
    void HearTriggerEnter(const Contact& contact) override
    {
        *_kept += '+';
        if (_act)
            _act(Owner(), *contact._object);
    }
    void HearTriggerStay(const Contact&) override { *_kept += '='; }
    void HearTriggerLeave(const Contact& contact) override
    {
        *_kept += '-';
        _leftName = contact._name.Text();
    }
    void HearCollision(const Contact& contact) override
    {
        *_kept += '*';
        _hitSpeed = std::max(_hitSpeed, contact._speed);
        _normal = contact._normal;
    }
    void HearTouching(const Contact&) override { *_kept += 'o'; }
    void HearApart(const Contact&) override { *_kept += '/'; }
    DESCRIBE(Listener, Component)
};

/// Base of physics tests. Each test begins with an empty world, in which each frame is one physics step.
class Playground : public testing::Test {
protected:
    Playground() { World::Frame(0); }
    ~Playground() override
    {
        World::DestroyScene(true);
        Physics::Gravity = {0, -9.81f};
        Physics3::Gravity = {0, -9.81f, 0};
    }
    static Object& At(Name name, Point3 place, Object* parent = nullptr)
    {
        Object& object = Make(name, parent);
        object.SetPosition(place);
        return object;
    }
    static void Steps(int count)
    {
        for (int i = 0; i < count; ++i)
            World::Frame(0.02);
    }
};

}
