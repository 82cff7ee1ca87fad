#pragma once
#include "engine/core.h"
#include "engine/scene/checks_itself.h"
#include "engine/ui/image.h"
#include <optional>

namespace tracing {

enum class FillMethod { Radial, Linear, Point };
DESCRIBE_ENUM(FillMethod, Radial, Linear, Point)
enum class ShapeType { Horizontal, Vertical };
DESCRIBE_ENUM(ShapeType, Horizontal, Vertical)

/// One stroke of a numeral, named "Path-<from>-<to>". It has the child objects "Start" and "Numbers", and one with the
/// tag "Fill".
class Path final : public Component, public ChecksItself {
public:
    static constexpr float FirstQuarter = 90;

    /// The share of the stroke that a finger at this place has filled. Empty if the finger is too far from the stroke.
    /// On a round stroke, the finger mustn't jump ahead: the result is also empty beyond `targetQuarter` degrees, a
    /// limit that grows as the finger goes round.
    std::optional<float> FillAt(Point finger, float& targetQuarter) const;
    bool IsComplete(float filled) const;
    bool IsTapped() const { return fillMethod == FillMethod::Point; } // true if a tap fills it, as with a dot
    Image& FillImage() const;

    void SetNumbersStatus(bool selected);
    void SetNumbersVisibility(bool visible);
    void EnableStartCollider() { Find("Start")->Show(); }
    void DisableStartCollider() { Find("Start")->Hide(); }
    void AutoFill();
    void Reset();

    bool completed = false;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    float LinearFill(Point finger) const;
    std::optional<float> RadialFill(Point finger, float& targetQuarter) const;
    std::vector<Object*> Numbers() const;
    Routine FillTo(float goal, float pause);

    std::vector<Point> _line; // where the stroke runs; if empty, the finger may be anywhere on the numeral
    FillMethod fillMethod = FillMethod::Radial;
    ShapeType type = ShapeType::Vertical;
    bool flip = false;
    float offset = 90; // degrees between the object's rotation and the stroke's direction
    bool quarterRestriction = true;
    float radialAngleOffset = 0;
    float completeOffset = 0.85f; // the share that completes a stroke
    float _early = 0;             // how much less is enough on a phone whose Screen::FingerSize() is 2

    DESCRIBE(Path, Component, _line, fillMethod, type, flip, offset, completeOffset, _early, quarterRestriction,
             radialAngleOffset)
};

}
