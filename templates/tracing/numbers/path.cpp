#include "templates/tracing/numbers/path.h"
#include "engine/motion/animator.h"
#include "engine/scene/screen.h"
#include "engine/ui/leeway.h"
#include "templates/tracing/numbers/common_util.h"
#include "templates/tracing/toolkit/tracing_area.h"
#include <algorithm>
#include <cmath>

namespace tracing {

COMPONENT(Path);

Image& Path::FillImage() const { return *Maybe(CommonUtil::FindChildByTag(&Owner(), "Fill"))->Get<Image>(); }

std::optional<float> Path::FillAt(Point finger, float& targetQuarter) const
{
    const float astray = 1.25f * Leeway::Line(); // farther from the stroke than this, the finger is off the numeral
    if (!_line.empty() && DistanceToLine(Flat(Owner().ToLocal(Deep(finger))), _line) > astray)
        return std::nullopt;
    if (fillMethod == FillMethod::Radial)
        return RadialFill(finger, targetQuarter);
    return fillMethod == FillMethod::Linear ? LinearFill(finger) : 1;
}

static constexpr float Most = 0.98f; // the most that a finger can fill, whatever the data ask for

void Path::FindMistakes(std::vector<std::string>& mistakes) const
{
    if (!Find("Start"))
        mistakes.push_back("it needs a child named \"Start\", where the finger begins");
    if (fillMethod == FillMethod::Radial && 1 - radialAngleOffset / 360 < std::min(completeOffset, Most))
        mistakes.push_back("radialAngleOffset is too large: no finger could fill as much as completeOffset asks");
}

bool Path::IsComplete(float filled) const
{
    return filled >= std::min(completeOffset, Most) - _early * (Screen::FingerSize() - 1);
}

float Path::LinearFill(Point finger) const
{
    const Point turned = DirectionOf(Owner().Angles()._z - offset);
    const Point size = Owner().Size() * Flat(Owner().WorldScale());
    const Point whole = type == ShapeType::Vertical ? turned * size._y : Point{turned._y, turned._x} * size._x;
    const Point half = whole * (flip ? -0.5f : 0.5f), middle = Flat(Owner().WorldPosition());
    const Point box{std::abs(half._x), std::abs(half._y)}, away = finger - middle;
    const Point inBox{Clamp(away._x, -box._x, box._x), Clamp(away._y, -box._y, box._y)};
    return Distance(inBox, -half) / std::max(Length(whole), 1e-6f);
}

std::optional<float> Path::RadialFill(Point finger, float& targetQuarter) const
{
    const Image& fill = FillImage();
    const float turned = DegreesOf(finger - Flat(Owner().WorldPosition())) - fill._fillFrom;
    const float angle = std::fmod((fill._clockwise ? -turned : turned) + 720, 360.f) - radialAngleOffset;
    if (quarterRestriction) {
        if (angle < 0 || angle > targetQuarter)
            return std::nullopt;
        if (angle >= targetQuarter / 2)
            targetQuarter = std::min(targetQuarter + FirstQuarter, 360.f);
        else if (angle < FirstQuarter / 2)
            targetQuarter = FirstQuarter;
    }
    return std::abs(angle / 360);
}

std::vector<Object*> Path::Numbers() const { return CommonUtil::FindChildrenByTag(Find("Numbers"), "Number"); }

void Path::SetNumbersStatus(bool selected)
{
    for (Object* number : Numbers()) {
        number->Get<Animator>()->SetBool("Select", selected);
        number->Get<Image>()->SetTint({1, 1, 1, selected ? 1 : 0.3f});
    }
    selected ? EnableStartCollider() : DisableStartCollider();
    if (selected)
        Owner().MoveLast(); // otherwise the previous stroke's ink would cover this stroke's number
}

void Path::SetNumbersVisibility(bool visible)
{
    for (Object* number : Numbers())
        number->SetShown(visible);
}

void Path::AutoFill()
{
    StopAll();
    Start(FillTo(1, 0.001f));
}

void Path::Reset()
{
    SetNumbersVisibility(true);
    completed = false;
    StopAll();
    Start(FillTo(0, 0.005f));
}

Routine Path::FillTo(float goal, float pause)
{
    while (FillImage().Fill() != goal) {
        FillImage().SetFill(Towards(FillImage().Fill(), goal, 0.02f));
        co_await Seconds(pause);
    }
}

}
