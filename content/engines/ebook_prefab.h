#pragma once
#include "engine/core.h"
#include "engine/scene/values.h"
#include "engine/sound/clip.h"

/// The pages of a picture book. This component is on the packed object (a prefab in JSON) in the book's bundle. Each
/// list has one entry for each page.
class EBookPrefab final : public Component {
public:
    bool isAudioEbooks = false;
    std::vector<Clip> _audioList; // may be shorter than the other lists, or have empty entries
    std::vector<Picture> _imageList;
    std::vector<std::string> _textList;

    DESCRIBE(EBookPrefab, Component, isAudioEbooks, _audioList, _imageList, _textList)
};
