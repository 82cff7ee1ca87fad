#pragma once
#include <string_view>

namespace Constants {
constexpr std::string_view tag_Terminal = "Terminal"; // marks an object where other things end their fall or flight
}
