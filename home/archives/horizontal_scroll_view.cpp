#include "home/archives/horizontal_scroll_view.h"
#include "engine/storage/settings.h"
#include "engine/ui/lists/scroll_view.h"
#include <fmt/format.h>
#include <utility>

namespace student::archives {

COMPONENT(HorizontalScrollView);

void HorizontalScrollView::OnEnable()
{
    HorizontalCards::OnEnable();
    Scroll()._dragEnded.Remove(std::exchange(_dragEnded, 0));
    _dragEnded = Scroll()._dragEnded.Add(this, [this] { SetNormalizedScrollPos(); });
}

void HorizontalScrollView::CountChanged() { SetPosition(1 - GetNormalizedScrollPos()); }

double HorizontalScrollView::GetNormalizedScrollPos() const
{
    return std::strtod(Settings::GetText(std::to_string(_horizontalGroupIndex)).c_str(), nullptr);
}

void HorizontalScrollView::SetNormalizedScrollPos()
{
    const std::string position = fmt::format("{}", 1 - Position());
    Settings::Set(std::to_string(_horizontalGroupIndex), position);
    Log("H.S Setting scrollPos for index  {} as {}", _horizontalGroupIndex, position);
}

}
