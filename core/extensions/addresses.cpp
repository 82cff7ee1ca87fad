#include "core/extensions/addresses.h"
#include <random>

std::string GetPathWithoutUrl(std::string_view address)
{
    constexpr std::string_view host = ".com/";
    const size_t at = address.find(host);
    if (at != address.npos)
        return std::string(address.substr(at + host.size()));
    return std::string(address.substr(address.size() < 4 ? address.size() : 4));
}

std::string GetBase64(std::string_view text)
{
    constexpr char digits[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string coded;
    for (size_t i = 0; i < text.size(); i += 3) {
        uint32_t three = 0;
        for (size_t k = 0; k < 3; ++k)
            three = three << 8 | (i + k < text.size() ? uint8_t(text[i + k]) : 0);
        for (size_t k = 0; k < 4; ++k)
            coded += i + k <= text.size() ? digits[three >> (18 - 6 * k) & 63] : '=';
    }
    return coded;
}

std::string GenerateUUID()
{
    std::random_device source;
    std::string id;
    for (char c : std::string_view("xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx")) {
        const uint32_t random = source() & 15;
        id += c == 'x' ? "0123456789abcdef"[random] : c == 'y' ? "89ab"[random & 3] : c;
    }
    return id;
}
