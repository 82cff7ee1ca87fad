#include "address.h"
#include <cctype>
#include <cstdint>

namespace engine {

static int Digit(char c)
{
    return std::isdigit(uint8_t(c)) ? c - '0' : std::isxdigit(uint8_t(c)) ? (c | 32) - 'a' + 10 : -1;
}

/// Whether an escaped byte such as "%20" begins here. In "100% mine" there is none.
static bool BeginsEscaped(std::string_view text)
{
    return text.size() > 2 && text[0] == '%' && Digit(text[1]) >= 0 && Digit(text[2]) >= 0;
}

template <class Stays>
static std::string Escape(std::string_view text, Stays stays)
{
    std::string escaped;
    for (; !text.empty(); text.remove_prefix(1))
        if (const char c = text.front(); stays(uint8_t(c)) && (c != '%' || BeginsEscaped(text)))
            escaped += c;
        else {
            escaped += '%';
            escaped += "0123456789ABCDEF"[uint8_t(c) >> 4];
            escaped += "0123456789ABCDEF"[c & 15];
        }
    return escaped;
}

std::string EscapedAddress(std::string_view address)
{
    return Escape(address, [](uint8_t c) {
        return c > ' ' && c < 0x7F && std::string_view("\"#<>\\^`{|}").find(char(c)) == std::string_view::npos;
    });
}

std::string EscapedValue(std::string_view text)
{
    return Escape(text, [](uint8_t c) {
        return (c < 0x80 && std::isalnum(c)) || std::string_view("-_.~").find(char(c)) != std::string_view::npos;
    });
}

std::string Unescaped(std::string_view text)
{
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i)
        if (BeginsEscaped(text.substr(i))) {
            plain += char(Digit(text[i + 1]) * 16 + Digit(text[i + 2]));
            i += 2;
        } else
            plain += text[i] == '+' ? ' ' : text[i];
    return plain;
}

}
