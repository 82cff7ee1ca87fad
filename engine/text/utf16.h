#pragma once
#include <string>

namespace engine {

// Texts are kept as UTF-8. Positions in them count UTF-16 units, so code that cuts texts or looks at single letters
// converts them first.
std::u16string Utf16(std::string_view utf8); // broken bytes become U+FFFD
std::string Utf8(std::u16string_view utf16);

}
