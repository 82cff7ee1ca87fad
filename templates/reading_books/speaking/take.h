#pragma once
#include "core/vocabulary/enumerations.h"
#include "engine/draw/texture.h"
#include "engine/sound/clip.h"
#include "templates/reading_books/recording/unsent_file.h"

namespace speaking {

/// One film or voice recording of the child.
struct Take {
    recording::HeldFile _file; // null: there is no take
    Enumerations::AssetType _type{};
    int _seconds = 0;
    Texture _firstPicture; // only if it is a film
    Clip _voice;           // only if it is a voice recording

    explicit operator bool() const { return bool(_file); }
    bool IsFilm() const { return _type == Enumerations::AssetType::STUDENT_VIDEOS; }
};

}
