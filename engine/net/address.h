#pragma once
#include <string>
#include <string_view>

namespace engine {

/// "قصة #1.mp3" as the web wants it. What is already escaped stays, so it can be said twice.
std::string EscapedAddress(std::string_view address);
/// For a name or value behind "?": also "&", "=" and "/" are escaped.
std::string EscapedValue(std::string_view text);
/// "%20" and "+" become blanks again.
std::string Unescaped(std::string_view text);

}
