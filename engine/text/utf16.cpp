#include "utf16.h"

namespace engine {

std::u16string Utf16(std::string_view utf8)
{
    std::u16string result;
    result.reserve(utf8.size());
    for (size_t i = 0; i < utf8.size();) {
        const unsigned char lead = utf8[i++];
        if (lead < 0x80) {
            result += char16_t(lead);
            continue;
        }
        const int more = lead >= 0xF0 && lead < 0xF5 ? 3 : lead >= 0xE0 ? 2 : lead >= 0xC2 ? 1 : 0;
        char32_t code = lead & (0x3F >> more);
        int read = 0;
        while (read < more && i < utf8.size() && (utf8[i] & 0xC0) == 0x80)
            code = code << 6 | (utf8[i++] & 0x3F), ++read;
        constexpr char32_t Shortest[] = {0, 0x80, 0x800, 0x10000};
        const bool broken = !more || lead >= 0xF5 || read < more || code < Shortest[more] || code > 0x10FFFF ||
                            (code >= 0xD800 && code < 0xE000);
        if (broken)
            result += u'\uFFFD';
        else if (code < 0x10000)
            result += char16_t(code);
        else
            result += {char16_t(0xD7C0 + (code >> 10)), char16_t(0xDC00 | (code & 0x3FF))};
    }
    return result;
}

std::string Utf8(std::u16string_view utf16)
{
    std::string result;
    result.reserve(utf16.size() * 2);
    for (size_t i = 0; i < utf16.size(); ++i) {
        char32_t code = utf16[i];
        const bool pair = (code & 0xFC00) == 0xD800 && i + 1 < utf16.size() && (utf16[i + 1] & 0xFC00) == 0xDC00;
        if (pair)
            code = 0x10000 + ((code & 0x3FF) << 10 | (utf16[++i] & 0x3FF));
        else if ((code & 0xF800) == 0xD800)
            code = 0xFFFD;
        const int more = code < 0x80 ? 0 : code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
        constexpr unsigned char Lead[] = {0, 0xC0, 0xE0, 0xF0};
        result += char(Lead[more] | code >> (6 * more));
        for (int left = more; left-- > 0;)
            result += char(0x80 | (code >> (6 * left) & 0x3F));
    }
    return result;
}

}
