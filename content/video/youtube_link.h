#pragma once
#include <string>
#include <string_view>

/// True if a film is at YouTube, in whatever form its address was copied. Then normalizedUrl is
/// "https://youtube.com/watch?v=…".
bool TryNormalizeYoutubeUrlLocal(std::string_view url, std::string& normalizedUrl);
