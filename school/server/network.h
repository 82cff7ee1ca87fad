#pragma once
#include <string>
#include <vector>

namespace school {

/// "192.168.1.20" of "https://192.168.1.20/app/", and of itself.
std::string HostOf(const std::string& address);

bool DoesAnybodyAnswer(const std::string& host, int port);

std::vector<std::string> OwnAddresses(); // of this machine, also 127.0.0.1

/// What to tell if this machine has no such address: tablets look for the school at the one they know. Else empty.
std::string TellLostAddress(const std::string& host);

}
