#include "mp3.h"
#include "engine/core.h"
#include "engine/scene/workers/workers.h"
#include "engine/sound/clip_source.h"
#include "engine/storage/files.h"
#include <lame/lame.h>

namespace engine {

std::string ToMp3(const Samples& samples)
{
    lame_t lame = lame_init();
    lame_set_in_samplerate(lame, samples._rate);
    lame_set_num_channels(lame, samples._channels);
    lame_set_mode(lame, samples._channels == 1 ? MONO : JOINT_STEREO);
    lame_set_preset(lame, 128);
    lame_set_quality(lame, 7); // four times as quick as the preset's own, and as good for speech
    if (lame_init_params(lame) < 0) {
        lame_close(lame);
        return {};
    }

    const int count = int(samples.Count());
    std::string file(size_t(double(count) * 1.25) + 7200 * 2, '\0'); // what the library may need at most
    auto* out = reinterpret_cast<unsigned char*>(file.data());
    auto* in = const_cast<short*>(samples._values.data());
    int size = samples._channels == 1 ? lame_encode_buffer(lame, in, in, count, out, int(file.size()))
                                      : lame_encode_buffer_interleaved(lame, in, count, out, int(file.size()));
    if (size >= 0)
        size += lame_encode_flush(lame, out + size, int(file.size()) - size);
    if (size > 0)
        lame_get_lametag_frame(lame, out, size_t(size)); // replaces the first frame, and tells the length
    lame_close(lame);
    file.resize(size_t(std::max(size, 0)));
    return file;
}

static bool Convert(const std::string& soundFile)
{
    std::string bytes, error;
    if (!Files::Read(soundFile, bytes))
        return false;
    const auto samples = Decode(bytes, error);
    return samples && Files::Write(soundFile.substr(0, soundFile.rfind('.')) + ".mp3", ToMp3(*samples));
}

Answer<bool> WriteMp3Beside(std::string soundFile)
{
    const auto result = std::make_shared<int>(-1); // not yet
    Workers::Run([soundFile] { return Convert(soundFile); }, nullptr, [result](bool done) { *result = done; });
    const int* place = result.get();
    co_await Until([place] { return *place >= 0; });
    co_return *result == 1;
}

}
