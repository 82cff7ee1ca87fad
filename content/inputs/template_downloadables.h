#pragma once
#include "core/vocabulary/content_type.h"
#include <string>
#include <vector>

/// Adds the voices and pictures that an exercise on letter shapes will need. Other types add nothing.
void GetTemplateDownloadbles(std::string_view contentId, ContentType type, std::vector<std::string>& audios,
                             std::vector<std::string>& pictures);
