#pragma once
#include <string>
#include <string_view>

/// What follows the first ".com/" of an address; without one, all but its first four characters.
std::string GetPathWithoutUrl(std::string_view address);

std::string GetBase64(std::string_view text);

/// A new random identifier such as "1b9d6bcd-bbfd-4b2d-9b5d-ab8dfbbd4bed".
std::string GenerateUUID();
