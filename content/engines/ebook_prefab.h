#pragma once
#include "engine/core.h"
#include "engine/scene/values.h"
#include "engine/sound/clip.h"

/// The pages of a picture book. Each list has one entry for each page. The book's bundle contains a packed object:
/// a JSON file that describes an object with all its parts. This component is on that object.
class EBookPrefab final : public Component {
public:
    bool isAudioEbooks = false;
    std::vector<Clip> _audioList; // may be shorter than the other lists, or have empty entries
    std::vector<Picture> _imageList;
    std::vector<std::string> _textList;

    DESCRIBE(EBookPrefab, Component, isAudioEbooks, _audioList, _imageList, _textList)
};
