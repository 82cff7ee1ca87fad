// The bridge to the scripts names texts of unsigned bytes, which libc++ 19 no longer has. Nothing uses them.
#include <string>

template <>
struct std::char_traits<unsigned char> : std::char_traits<char> {
    using char_type = unsigned char;
};
