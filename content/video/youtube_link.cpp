#include "content/video/youtube_link.h"
#include "core/extensions/addresses.h"
#include <utility>

static constexpr std::string_view Host = "youtube.com";

static void ReplaceFirst(std::string& text, std::string_view from, std::string_view to)
{
    if (const size_t at = text.find(from); at != std::string::npos)
        text.replace(at, from.size(), to);
}

bool TryNormalizeYoutubeUrlLocal(std::string_view url, std::string& normalizedUrl)
{
    normalizedUrl.clear();
    std::string address(url);
    for (const auto& [from, to] : {std::pair("youtu.be/", "youtube.com/watch?v="),
                                   {"www.youtube", "youtube"},
                                   {"youtube.com/embed/", "youtube.com/watch?v="},
                                   {"youtube.com/v/", "youtube.com/watch?v="},
                                   {"/watch#", "/watch?"}})
        ReplaceFirst(address, from, to);

    // Other addresses have a "v", too: a version.
    size_t at = address.find(Host) == std::string::npos ? std::string::npos : address.find('?');
    while (at != std::string::npos) {
        const size_t end = address.find_first_of("&?# \t\r\n", at + 1);
        const std::string_view pair = std::string_view(address).substr(at + 1, end - at - 1);
        if (pair.starts_with("v=") && pair.size() > 2) {
            normalizedUrl = "https://youtube.com/watch?v=" + PercentDecoded(pair.substr(2));
            return true;
        }
        at = end;
    }
    return false;
}
