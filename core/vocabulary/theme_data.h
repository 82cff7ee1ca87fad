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

/// Colours, pictures and places that replace those of the template when a certain content item is played. In each map,
/// the keys are ids of components in the template, for example the `_objectId` of a ThemeColorTarget.
struct ThemeData {
    TextMap<std::string> _colorsMapping; // "#FFC93C" or the colour's name
    TextMap<std::string> _imagesMapping; // files in the school's storage
    TextMap<ThemeTransform> _transformsMapping;
    std::vector<std::string> DownloadableImages() const;
    DESCRIBE_RECORD(ThemeData, _colorsMapping, _imagesMapping, _transformsMapping)
};
