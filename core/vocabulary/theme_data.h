#pragma once
#include "engine/scene/values.h"
#include "engine/storage/text_map.h"
#include <utility>

struct ThemeTransform {
    struct Position {
        float x = 0, y = 0, z = 0;
        DESCRIBE_RECORD(Position, x, y, z)
    } _position;
    DESCRIBE_RECORD(ThemeTransform, _position)
};

/// How one content item changes the colours, pictures and places of its template's parts. The keys are the ids of these
/// parts.
struct ThemeData {
    TextMap<std::string> _colorsMapping; // "#FFC93C" or the colour's name
    TextMap<std::string> _imagesMapping; // files in the school's storage
    TextMap<ThemeTransform> _transformsMapping;
    std::vector<std::string> DownloadableImages() const;
    DESCRIBE_RECORD(ThemeData, _colorsMapping, _imagesMapping, _transformsMapping)
};
