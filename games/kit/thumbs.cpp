#include "games/kit/thumbs.h"
#include "engine/scene/screen.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include <algorithm>
#include <ranges>

int SideOfThumb()
{
    const auto lies = [](const Touch& touch) { return touch._phase < TouchPhase::Ended && !OnlyHolds(touch); };
    const auto lastFirst = std::views::reverse(Input::Touches());
    const auto thumb = std::ranges::find_if(lastFirst, lies);
    return thumb == lastFirst.end() ? 0 : thumb->_position._x > Screen::Width() / 2 ? 1 : -1;
}
