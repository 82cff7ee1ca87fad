#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"

namespace archery {

/// An arrow. It points along its own y axis, and its position is that of its tip.
class Arrow final : public Component {
public:
    void PullTo(Point place, Point rest, Point farthest); // the arrow stays between rest and farthest
    Point Force() const;
    void Launch(Point force);
    void DestroyArrow(); // Arrow.json calls this when an arrow that hit the target has faded out

private:
    float _powerFactor = 2000; // force for each unit of pull
    float _power = 0;

    DESCRIBE(Arrow, Component, _powerFactor, DestroyArrow)
};

/// Turns a flying arrow in the direction of its flight, and removes it when it is far outside the screen.
class ArrowDirection final : public Component {
    void OnFrame() override;
    Point _offset{8, 8};

    DESCRIBE(ArrowDirection, Component, _offset)
};

/// The arrow's tip. When it hits the target, the arrow sticks there, and the child gets the points.
class ArrowHead final : public Component, public HearsCollision {
    void HearCollision(const Contact& contact) override;
    void Score(std::string_view ring) const;
    std::vector<Picture> _plusScore; // the pictures of "+10" to "+50"

    DESCRIBE(ArrowHead, Component, _plusScore)
};

}
