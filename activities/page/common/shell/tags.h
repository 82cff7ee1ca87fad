#pragma once
#include <string_view>

namespace Constants {
constexpr std::string_view tag_Terminal = "Terminal"; // the object at which things that fall or fly end
}
