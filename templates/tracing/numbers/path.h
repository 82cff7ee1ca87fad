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

/// One stroke of a numeral, named "Path-<from>-<to>". It has the children "Start" and "Numbers", and one tagged "Fill".
class Path final : public Component, public ChecksItself {
public:
    static constexpr float FirstQuarter = 90;

    /// The share of the stroke that a finger at this place has filled. Empty if the finger is at another stroke, or on
    /// a round stroke further than `targetQuarter` degrees. This limit grows as the finger goes round.
    std::optional<float> FillAt(Point finger, float& targetQuarter) const;
    bool IsComplete(float filled) const;
    bool IsTapped() const { return fillMethod == FillMethod::Point; }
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
    float _early = 0;             // how much smaller that share may be if Screen::FingerSize() is 2

    DESCRIBE(Path, Component, _line, fillMethod, type, flip, offset, completeOffset, _early, quarterRestriction,
             radialAngleOffset)
};

}
