#pragma once
#include <string>
#include <string_view>

/// Whether a film lies at YouTube, in whatever form its address was copied: "https://youtube.com/watch?v=…" then.
bool TryNormalizeYoutubeUrlLocal(std::string_view url, std::string& normalizedUrl);
