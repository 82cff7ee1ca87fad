#pragma once
#include <string>

/// Where a child's picture lies on the school's storage, by the address that was stored with the child. Empty stays
/// empty.
std::string AvatarAddress(const std::string& stored);
