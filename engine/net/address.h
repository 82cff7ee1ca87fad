#pragma once
#include <string>
#include <string_view>

namespace engine {

/// Escapes an address for the web, such as "قصة #1.mp3". Parts that are already escaped don't change, so you can pass
/// any address.
std::string EscapedAddress(std::string_view address);
/// Escapes a single name or value, so that you can put it into an address. Unlike EscapedAddress(), this also escapes
/// the signs that separate the parts of an address, such as "/", "?", "&" and "=".
std::string EscapedValue(std::string_view text);
/// Replaces each escaped sign with the sign itself, such as "%23" with "#". Also replaces "+" with a blank.
std::string Unescaped(std::string_view text);

}
