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

/// One stroke of a numeral. The object of the first stroke is named "Path-1-2", the next "Path-2-3", and so on. Each
/// object has the child objects "Start" and "Numbers", and a child object with the tag "Fill", which shows how much of
/// the stroke is filled.
class Path final : public Component, public ChecksItself {
public:
    static constexpr float FirstQuarter = 90;

    /// Returns how much of the stroke is filled, from 0 to 1, when the finger is at this place. Returns nothing if the
    /// finger is too far from the stroke, or has jumped ahead on a round stroke.
    ///
    /// On a round stroke, the finger may be at most `targetQuarter` degrees from the start. Set this limit to
    /// FirstQuarter before a stroke begins. FillAt() then raises the limit as the finger moves on.
    std::optional<float> FillAt(Point finger, float& targetQuarter) const;
    bool IsComplete(float filled) const;
    bool IsTapped() const { return fillMethod == FillMethod::Point; } // true if a tap fills the stroke, as with a dot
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
    /// This angle (in degrees) and the object's rotation determine the direction of a straight stroke. With an angle of
    /// 90 and no rotation, a vertical stroke runs downwards, or upwards if `flip` is true.
    float offset = 90;
    bool quarterRestriction = true;
    float radialAngleOffset = 0;
    float completeOffset = 0.85f; // the stroke is complete when this much of it is filled, from 0 to 1
    /// On a phone, where the numeral is small, the child has to fill less of the stroke. If the phone is half as high
    /// as a tablet, `_early` is subtracted from completeOffset. On a larger phone, less is subtracted.
    float _early = 0;

    DESCRIBE(Path, Component, _line, fillMethod, type, flip, offset, completeOffset, _early, quarterRestriction,
             radialAngleOffset)
};

}
