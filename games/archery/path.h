#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"

namespace archery {

/// One dot of a Path, which shows where the arrow would fly.
class PathPoint final : public Component, public HearsTrigger {
public:
    void SetSeen(bool seen); // an invisible dot still notices the target
    void Reset();
    bool TouchesTarget() const { return _targetTriggered; }

private:
    void HearTriggerEnter(const Contact& contact) override { _targetTriggered |= contact._name == Name("Target"); }
    void HearTriggerLeave(const Contact& contact) override { _targetTriggered &= contact._name != Name("Target"); }
    bool _targetTriggered = false;

    DESCRIBE(PathPoint, Component)
};

/// Dots along the way that the arrow would fly, up to the target.
class Path final : public Component {
public:
    void Draw(Point pivot, Point velocity);
    void Reset();

private:
    void OnCreate() override;
    bool _isEnabled = true;
    int _size = 15;
    Needed<Object> _dot;
    std::vector<Ref<PathPoint>> _points;

    DESCRIBE(Path, Component, _isEnabled, _size, _dot)
};

}
