#pragma once
#include <string>
#include <vector>

namespace school {

/// The host in an address: "192.168.1.20" for "https://192.168.1.20/app/" and for "192.168.1.20".
std::string HostOf(const std::string& address);

bool DoesAnybodyAnswer(const std::string& host, int port);

std::vector<std::string> OwnAddresses(); // of this machine, also 127.0.0.1

/// A message for the teacher if this machine no longer has the address at which tablets look for the school. Otherwise
/// empty.
std::string TellLostAddress(const std::string& host);

}
