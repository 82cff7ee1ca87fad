// Lets the toolchain's bridge to JavaScript compile. Its source mentions strings of unsigned bytes, which libc++ 19 no
// longer supports. The app never uses such strings.
#include <string>

template <>
struct std::char_traits<unsigned char> : std::char_traits<char> {
    using char_type = unsigned char;
};
