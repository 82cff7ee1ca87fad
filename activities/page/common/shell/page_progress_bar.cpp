#include "activities/page/common/shell/page_progress_bar.h"
#include "engine/ui/image.h"

COMPONENT(PageProgressBar);

namespace {
constexpr float PartASecond = 0.2f;
constexpr float ScaledHeight = 0.85f;
}

void PageProgressBar::Set(float part)
{
    _amount = part;
    Draw(part);
}

float PageProgressBar::Value() const { return _scaled ? Owner().Scale()._x : Ref<Image>(Get<Image>())->Fill(); }

void PageProgressBar::Draw(float part)
{
    if (_scaled)
        Owner().SetScale({part, ScaledHeight, 1});
    else
        Get<Image>()->SetFill(part);
}

void PageProgressBar::OnFrame()
{
    if (const float value = Value(); value < _amount)
        Draw(Towards(value, _amount, PartASecond * Time::Frame()));
}
