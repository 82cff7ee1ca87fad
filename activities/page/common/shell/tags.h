#pragma once
#include <string_view>

namespace Constants {
constexpr std::string_view tag_Terminal = "Terminal"; // the tag of objects at which other things stop falling or flying
}
