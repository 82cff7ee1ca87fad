// The toolchain's bridge to JavaScript refers to strings of unsigned bytes, which libc++ 19 no longer has. Nothing uses
// such strings.
#include <string>

template <>
struct std::char_traits<unsigned char> : std::char_traits<char> {
    using char_type = unsigned char;
};
