#include "digests.h"
#include "cipher_library.h"
#include <cctype>

namespace engine {

std::string HexText(std::string_view bytes, HexLetters letters)
{
    const char* digits = letters == HexLetters::Capital ? "0123456789ABCDEF" : "0123456789abcdef";
    std::string text;
    for (const char c : bytes) {
        text += digits[uint8_t(c) >> 4];
        text += digits[c & 15];
    }
    return text;
}

std::string ToBase64(std::string_view bytes, Fill fill)
{
    std::string text = EncodeGroups(bytes);
    if (fill == Fill::Without)
        text.erase(text.find_last_not_of('=') + 1);
    return text;
}

bool FromBase64(std::string_view text, std::string& bytes)
{
    std::string filled(text.substr(0, text.find('=')));
    const size_t letters = filled.size(), fill = text.size() - letters;
    if (letters % 4 == 1 || (fill && text.size() % 4) || fill > 2 || text.find_first_not_of('=', letters) != text.npos)
        return false;
    filled.resize((letters + 3) / 4 * 4, '=');
    for (const char c : text.substr(0, letters)) // the library would skip blanks
        if (!std::isalnum(uint8_t(c)) && c != '+' && c != '/')
            return false;
    std::string decoded(filled.size() / 4 * 3, '\0');
    if (!DecodeGroups(filled, decoded))
        return false;
    decoded.resize(letters * 3 / 4);
    bytes = std::move(decoded);
    return true;
}

std::string MakeUuid()
{
    std::string bytes = RandomBytes(16);
    bytes[6] = char((bytes[6] & 0x0F) | 0x40); // version 4: random
    bytes[8] = char((bytes[8] & 0x3F) | 0x80);
    std::string text = HexText(bytes);
    for (const size_t at : {20, 16, 12, 8})
        text.insert(at, 1, '-');
    return text;
}

}
