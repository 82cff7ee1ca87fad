#pragma once
#include <string>
#include <vector>

namespace school {

/// Returns the host in an address: "192.168.1.20" for "https://192.168.1.20/app/" and for "192.168.1.20".
std::string HostOf(const std::string& address);

bool DoesAnybodyAnswer(const std::string& host, int port);

std::vector<std::string> OwnAddresses(); // this computer's IP addresses, including 127.0.0.1

/// Tablets look for the school at the address `host`. If this computer no longer has that address, the function returns
/// a message that tells the teacher so. Otherwise it returns an empty text.
std::string TellLostAddress(const std::string& host);

}
