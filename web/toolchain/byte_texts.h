// Only needed to compile embind, the toolchain's library that connects C++ with JavaScript. The source of embind
// mentions strings of unsigned bytes, which libc++ 19 no longer supports. The app never uses such strings.
#include <string>

template <>
struct std::char_traits<unsigned char> : std::char_traits<char> {
    using char_type = unsigned char;
};
