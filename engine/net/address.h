#pragma once
#include <string>
#include <string_view>

namespace engine {

/// Escapes an address for the web, such as "قصة #1.mp3". Parts that are already escaped don't change, so you can pass
/// any address.
std::string EscapedAddress(std::string_view address);
/// Escapes a name or value behind the "?" of an address: also its "&", "=" and "/".
std::string EscapedValue(std::string_view text);
/// "%20" and "+" become blanks again.
std::string Unescaped(std::string_view text);

}
