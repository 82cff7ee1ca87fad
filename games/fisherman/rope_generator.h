#pragma once
#include "engine/physics/body.h"
#include "engine/physics/flat/joints.h"
#include "engine/scene/needed.h"
#include <algorithm>

namespace fisherman {

/// The fishing line: a chain of bodies from the tip of the rod to the hook. It gets more links while the hook moves
/// away. The Line component of this object shows it.
class RopeGenerator final : public Component {
public:
    void TakeIn() { _chainsToGenerate = std::max(_chainsToGenerate - 1, Shortest); }
    bool IsShort() const { return _chainsToGenerate <= Shortest; }
    size_t Links() const { return _chainList.size() - 1; }

    bool _canGenerate = false;

private:
    static constexpr int Shortest = 2;

    void OnCreate() override;
    void OnPhysicsStep() override;
    void OnLateFrame() override;
    void AddLink();
    void RemoveLink();

    Needed<Object> _chain, _rope; // _chain: the link to copy; _rope: the parent of all links
    Needed<Body> _hook;
    Needed<RopeJoint> _lastLink; // joins the rod's tip to the last link
    Needed<RopeJoint> _winch;    // joins the rod's tip to the hook, so that the links don't have to carry the hook
    float _chainDensity = 0.4f;
    std::vector<Ref<Body>> _chainList; // the hook, then the links in order, up to the rod
    int _chainsToGenerate = Shortest;
    float _distanceTravelled = 0;
    Point3 _lastPosition;

    DESCRIBE(RopeGenerator, Component, _chain, _rope, _hook, _lastLink, _winch, _chainDensity)
};

}
