#pragma once
#include <string>
#include <string_view>

/// Returns true if this is the address of a film at YouTube, in any of the forms in which people copy such addresses.
/// Then normalizedUrl is set to "https://youtube.com/watch?v=…".
bool TryNormalizeYoutubeUrlLocal(std::string_view url, std::string& normalizedUrl);
