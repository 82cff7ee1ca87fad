#include "clip_source.h"
#include <cstdlib>
#define STB_VORBIS_HEADER_ONLY
#if __has_include(<stb/stb_vorbis.h>)
#include <stb/stb_vorbis.h>
#else
#include <stb_vorbis.h>
#endif

namespace engine {

void ReadOgg(std::string_view file, Samples& to)
{
    short* values = nullptr;
    const auto* bytes = reinterpret_cast<const uint8_t*>(file.data());
    const int count = stb_vorbis_decode_memory(bytes, int(file.size()), &to._channels, &to._rate, &values);
    if (count > 0)
        to._values.assign(values, values + size_t(count) * size_t(to._channels));
    std::free(values);
}

}
