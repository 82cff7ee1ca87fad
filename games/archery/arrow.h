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
    void DestroyArrow(); // called at the end of the clip that hides an arrow in the target

private:
    float _powerFactor = 2000; // force for each unit of pull
    float _power = 0;

    DESCRIBE(Arrow, Component, _powerFactor, DestroyArrow)
};

/// Points a flying arrow in the direction of its flight, and removes it far outside the screen.
class ArrowDirection final : public Component {
    void OnFrame() override;
    Point _offset{8, 8};

    DESCRIBE(ArrowDirection, Component, _offset)
};

/// Makes the arrow stick in the target, and scores.
class ArrowHead final : public Component, public HearsCollision {
    void HearCollision(const Contact& contact) override;
    void Score(std::string_view ring) const;
    std::vector<Picture> _plusScore; // for 10 to 50 points

    DESCRIBE(ArrowHead, Component, _plusScore)
};

}
