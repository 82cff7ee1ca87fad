#pragma once
#include "core/vocabulary/content_type.h"
#include <string>
#include <vector>

/// Adds the voices and pictures of an exercise to the two lists. This only works for exercises on letter shapes
/// (ShapeEndLetter). For other types, the lists stay as they are.
void GetTemplateDownloadbles(std::string_view contentId, ContentType type, std::vector<std::string>& audios,
                             std::vector<std::string>& pictures);
