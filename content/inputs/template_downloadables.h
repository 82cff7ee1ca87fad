#pragma once
#include "core/vocabulary/content_type.h"
#include <string>
#include <vector>

/// If the content is an exercise on letter shapes, adds its voices and pictures to the two lists. Does nothing for
/// other types.
void GetTemplateDownloadbles(std::string_view contentId, ContentType type, std::vector<std::string>& audios,
                             std::vector<std::string>& pictures);
