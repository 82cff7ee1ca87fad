#include "core/extensions/addresses.h"
#include <cctype>

std::string GetPathWithoutUrl(std::string_view address)
{
    constexpr std::string_view host = ".com/";
    const size_t at = address.find(host);
    if (at != address.npos)
        return std::string(address.substr(at + host.size()));
    return std::string(address.substr(address.size() < 4 ? address.size() : 4));
}

std::string PercentDecoded(std::string_view text)
{
    std::string decoded;
    for (size_t i = 0; i < text.size(); ++i)
        if (text[i] == '%' && i + 2 < text.size() && isxdigit(text[i + 1]) && isxdigit(text[i + 2])) {
            decoded += char(std::stoi(std::string(text.substr(i + 1, 2)), nullptr, 16));
            i += 2;
        } else
            decoded += text[i];
    return decoded;
}
