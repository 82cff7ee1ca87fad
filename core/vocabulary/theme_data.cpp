#include "core/vocabulary/theme_data.h"

std::vector<std::string> ThemeData::DownloadableImages() const
{
    std::vector<std::string> files;
    for (const auto& image : _imagesMapping)
        files.push_back(image._value);
    return files;
}
