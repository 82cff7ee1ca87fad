#include "engine/sound/clip_source.h"
#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

namespace engine {

static size_t Take(void* to, size_t size, size_t count, void* from)
{
    auto& rest = *static_cast<std::string_view*>(from);
    const size_t bytes = rest.copy(static_cast<char*>(to), size * count);
    rest.remove_prefix(bytes);
    return bytes / size;
}

void ReadOgg(std::string_view file, Samples& to)
{
    OggVorbis_File ogg;
    if (ov_open_callbacks(&file, &ogg, nullptr, 0, {&Take, nullptr, nullptr, nullptr}) < 0)
        return;
    Samples read{int(ov_info(&ogg, -1)->rate), ov_info(&ogg, -1)->channels, {}};
    int16_t values[4096];
    int stream = 0;
    long bytes = 0;
    while (!IsFull(read) &&
           (bytes = ov_read(&ogg, reinterpret_cast<char*>(values), sizeof values, 0, 2, 1, &stream)) > 0 && stream == 0)
        read._values.insert(read._values.end(), values, values + bytes / 2);
    ov_clear(&ogg);
    if (bytes == 0 || IsFull(read))
        to = std::move(read);
}

}
