#include "school/server/network.h"
#include <arpa/inet.h>
#include <ifaddrs.h>
#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

namespace school {

std::string HostOf(const std::string& address)
{
    const size_t scheme = address.find("://");
    const std::string rest = scheme == address.npos ? address : address.substr(scheme + 3);
    return rest.substr(0, rest.find_first_of(":/"));
}

/// If there is no such host, the result's sin_family is 0.
static sockaddr_in PlaceOf(const std::string& host, int port)
{
    sockaddr_in place{};
    addrinfo wanted{}, *found = nullptr;
    wanted.ai_family = AF_INET;
    if (getaddrinfo(host.c_str(), nullptr, &wanted, &found) == 0) {
        place = *reinterpret_cast<sockaddr_in*>(found->ai_addr);
        freeaddrinfo(found);
    }
    place.sin_port = htons(uint16_t(port));
    return place;
}

/// `what` is connect, or bind, which only succeeds for one of this machine's own addresses.
static bool Succeeds(int (*what)(int, const sockaddr*, socklen_t), int kind, const sockaddr_in& place)
{
    const int own = socket(AF_INET, kind | SOCK_CLOEXEC, 0);
    const bool isDone = what(own, reinterpret_cast<const sockaddr*>(&place), sizeof place) == 0;
    close(own);
    return isDone;
}

bool DoesAnybodyAnswer(const std::string& host, int port)
{
    const sockaddr_in place = PlaceOf(host, port);
    return place.sin_family == AF_INET && Succeeds(&connect, SOCK_STREAM, place);
}

std::vector<std::string> OwnAddresses()
{
    std::vector<std::string> found;
    ifaddrs* all = nullptr;
    if (getifaddrs(&all))
        return found;
    for (const ifaddrs* each = all; each; each = each->ifa_next) {
        char text[INET_ADDRSTRLEN];
        if (each->ifa_addr && each->ifa_addr->sa_family == AF_INET &&
            inet_ntop(AF_INET, &reinterpret_cast<sockaddr_in*>(each->ifa_addr)->sin_addr, text, sizeof text))
            found.emplace_back(text);
    }
    freeifaddrs(all);
    return found;
}

std::string TellLostAddress(const std::string& host)
{
    const sockaddr_in place = PlaceOf(host, 0);
    if (place.sin_family != AF_INET || Succeeds(&bind, SOCK_DGRAM, place))
        return "";
    std::string found;
    for (const std::string& own : OwnAddresses())
        if (!own.starts_with("127."))
            found += (found.empty() ? "" : " or ") + own;
    return "Tablets can't reach the school at " + host + ", because this computer " +
           (found.empty() ? "isn't connected to any network" : "has the address " + found) +
           ". To change that, see \"Tablets\" in school/README.md";
}

}
