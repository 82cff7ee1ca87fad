#include "engine/sound/clip_source.h"
#include <array>
#include <iterator>
#define STB_VORBIS_HEADER_ONLY
#include <stb_vorbis.h>

namespace engine {

static uint32_t CheckSum(std::string_view bytes, uint32_t sum = 0)
{
    static constexpr auto Table = [] {
        std::array<uint32_t, 256> table{};
        for (uint32_t byte = 0; byte < 256; ++byte) {
            table[byte] = byte << 24;
            for (int bit = 0; bit < 8; ++bit)
                table[byte] = (table[byte] << 1) ^ (table[byte] >> 31 ? 0x04C11DB7 : 0);
        }
        return table;
    }();
    for (const char byte : bytes)
        sum = (sum << 8) ^ Table[(sum >> 24) ^ uint8_t(byte)];
    return sum;
}

/// Checks the pages' check sums. The decoder ignores them, and a wrong byte can crash it.
static bool IsIntact(std::string_view file)
{
    constexpr size_t SumAt = 22, PieceCountAt = 26, Head = 27;
    const auto byte = [&](size_t at) -> uint32_t { return at < file.size() ? uint8_t(file[at]) : 0; };
    while (!file.empty()) {
        size_t size = Head + byte(PieceCountAt);
        for (size_t piece = 0; piece < byte(PieceCountAt); ++piece)
            size += byte(Head + piece);
        if (size > file.size())
            return false;
        const uint32_t told = byte(SumAt) | byte(SumAt + 1) << 8 | byte(SumAt + 2) << 16 | byte(SumAt + 3) << 24;
        const uint32_t ofHead = CheckSum({"\0\0\0\0", 4}, CheckSum(file.substr(0, SumAt)));
        if (CheckSum(file.substr(PieceCountAt, size - PieceCountAt), ofHead) != told)
            return false;
        file.remove_prefix(size);
    }
    return true;
}

void ReadOgg(std::string_view file, Samples& to)
{
    if (!IsIntact(file))
        return;
    const auto* bytes = reinterpret_cast<const uint8_t*>(file.data());
    stb_vorbis* ogg = stb_vorbis_open_memory(bytes, int(file.size()), nullptr, nullptr);
    if (!ogg)
        return;
    const stb_vorbis_info about = stb_vorbis_get_info(ogg);
    to._rate = int(about.sample_rate);
    to._channels = about.channels;
    short piece[4096];
    while (!IsFull(to)) {
        const int count = stb_vorbis_get_samples_short_interleaved(ogg, about.channels, piece, std::size(piece));
        if (count <= 0)
            break;
        to._values.insert(to._values.end(), piece, piece + count * about.channels);
    }
    stb_vorbis_close(ogg);
}

}
