#include "clip.h"
#include "clip_source.h"
#include "engine/scene/data.h"
#include "engine/scene/frame.h"
#include "engine/scene/log.h"
#include "engine/scene/workers/workers.h"
#include "engine/storage/files.h"
#include <algorithm>
#include <filesystem>
#include <unordered_map>

namespace engine {

namespace {
std::unordered_map<std::string, std::shared_ptr<ClipSource>> packedClips; // by path: two bundles may use one name

void Drop(size_t bytesLeft)
{
    // The list has copies of _lastNeeded, because other threads may change the originals during the sorting.
    std::vector<std::pair<uint64_t, ClipSource*>> unused;
    for (const auto& [name, source] : packedClips)
        if (source->_loaded && source->_samples && source->_samples.use_count() == 1)
            unused.push_back({source->_lastNeeded, source.get()});
    std::ranges::sort(unused);
    for (const auto& [needed, source] : unused)
        if (ClipSource::_packedBytes > bytesLeft)
            source->Unload();
}

/// Packed clips stay decoded, so that a tap sounds at once. When there are too many, those unused for longest go.
void DropWhenFull()
{
    constexpr size_t MostBytes = 16 << 20;
    if (ClipSource::_packedBytes > MostBytes)
        Drop(MostBytes / 2);
}
const FramePart dropWhenFull{Phase::End, 0, &DropWhenFull};
}

void KeepEqualChannelsOnce(Samples& samples)
{
    std::vector<int16_t>& values = samples._values;
    if (samples._channels != 2)
        return;
    for (size_t i = 0; i < values.size(); i += 2)
        if (values[i] != values[i + 1])
            return;
    for (size_t i = 0; i < values.size(); i += 2)
        values[i / 2] = values[i];
    values.resize(values.size() / 2);
    samples._channels = 1;
}

std::shared_ptr<const Samples> ClipSource::Get()
{
    const std::lock_guard guard(_decoding);
    _lastNeeded = ++_needs;
    if (_loaded)
        return _samples;
    if (_file.empty() || Files::Read(_file, _bytes))
        _samples = Decode(_bytes, _error);
    else
        _error = "there is no such file";
    // Speech comes as MP3, from the school or the app's own files; effects and music are Ogg Vorbis or WAV.
    _isSpeech = !_bytes.starts_with("OggS") && !_bytes.starts_with("RIFF");
    std::string().swap(_bytes); // clear() would keep the memory
    if (_isPacked)
        _packedBytes += Bytes();
    _loaded = true;
    return _samples;
}

void ClipSource::Unload()
{
    const std::lock_guard guard(_decoding);
    _packedBytes -= Bytes();
    _samples = nullptr;
    _begun = false;
    _loaded = false;
}
size_t ClipSource::Bytes() const { return _samples ? _samples->_values.size() * sizeof(int16_t) : 0; }

/// Data files name a sound with its ending, code mostly without it.
static std::string PackedPath(std::string_view name)
{
    for (const char* ending : {"", ".ogg", ".mp3", ".wav"})
        if (const auto path = std::filesystem::absolute(AssetPath(std::string(name) + ending)); exists(path))
            return path;
    return {};
}

Clip Clip::Of(const Sound& packed)
{
    const std::string_view name = packed._file.Text();
    if (name.empty())
        return {};
    const std::string path = PackedPath(name);
    if (path.empty())
        LogError("there is no sound {}", name);
    std::shared_ptr<ClipSource>& source = packedClips[path];
    if (!source) {
        source = std::make_shared<ClipSource>();
        source->_file = path;
        source->_isPacked = true;
    } else if (source->_loaded && !source->_samples) // try again: a web page may have the file by now
        source->Unload();
    return Clip(source);
}

Clip Clip::FromFile(std::string path)
{
    auto source = std::make_shared<ClipSource>();
    source->_file = std::move(path);
    return Clip(std::move(source));
}

Clip Clip::FromMemory(std::string bytes)
{
    auto source = std::make_shared<ClipSource>();
    source->_bytes = std::move(bytes);
    return Clip(std::move(source));
}

Clip Clip::FromSamples(Samples samples)
{
    auto source = std::make_shared<ClipSource>();
    if (samples.Count())
        source->_samples = std::make_shared<const Samples>(std::move(samples));
    source->_isSpeech = true; // a child has recorded it
    source->_loaded = true;
    return Clip(std::move(source));
}

void Clip::Load() const
{
    if (_source && !_source->_loaded && !_source->_begun.exchange(true))
        Workers::Run(
            [source = _source] {
                if (source->_begun) // if not, it was dropped meanwhile
                    source->Get();
            },
            nullptr, [] {});
}
bool Clip::IsLoaded() const { return !_source || _source->_loaded; }
bool Clip::IsBroken() const { return _source && !GetSamples(); }
float Clip::Seconds() const
{
    const auto samples = GetSamples();
    return samples ? float(samples->Seconds()) : 0;
}
std::shared_ptr<const Samples> Clip::GetSamples() const { return _source ? _source->Get() : nullptr; }
std::string Clip::Error() const { return _source && _source->_loaded ? _source->_error : ""; }

void Clip::DropUnused() { Drop(0); }

bool Clip::FromText(std::string_view name)
{
    Sound packed;
    packed.FromText(name);
    *this = Of(packed);
    return true;
}

Clip::Loading Clip::Loaded() const
{
    Load();
    return Loading(*this);
}
void Clip::Loading::Begin(Steps& steps) const noexcept
{
    WaitUntil(steps, this, [](const void* self) { return static_cast<const Loading*>(self)->_clip.IsLoaded(); });
}

bool PlaysEverywhere(std::string_view file)
{
    const bool isMp3 = file.starts_with("ID3") || (file.size() > 1 && file[0] == '\xFF' && (file[1] & 0xE6) == 0xE2);
    return isMp3 || file.starts_with("RIFF") ||
           (file.starts_with("OggS") && file.substr(0, 64).find("vorbis") != file.npos);
}

std::string ToWav(const Samples& samples)
{
    std::string file;
    const auto number = [&](uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i)
            file += char(value >> 8 * i);
    };
    const uint32_t size = uint32_t(samples._values.size() * 2), frame = uint32_t(samples._channels) * 2;
    file += "RIFF";
    number(36 + size, 4);
    file += "WAVEfmt ";
    number(16, 4);
    number(1, 2); // uncompressed samples
    number(uint32_t(samples._channels), 2);
    number(uint32_t(samples._rate), 4);
    number(uint32_t(samples._rate) * frame, 4);
    number(frame, 2);
    number(16, 2);
    file += "data";
    number(size, 4);
    file.reserve(file.size() + size);
    for (const int16_t value : samples._values)
        number(uint16_t(value), 2);
    return file;
}

}
