#include "clip.h"
#include "clip_source.h"
#include "engine/storage/files.h"
#include <unordered_map>

namespace engine {

namespace {
std::unordered_map<std::string_view, std::weak_ptr<ClipSource>> packedClips; // by their interned names
}

void ClipSource::Load()
{
    if (_loaded)
        return;
    const std::lock_guard guard(_decoding);
    if (_loaded)
        return;
    if (_file.empty() || Files::Read(_file, _bytes))
        _samples = Decode(_bytes, _error);
    else
        _error = "there is no such file";
    _bytes = {};
    _loaded = true;
}

Clip Clip::Of(const Sound& packed)
{
    const std::string_view name = packed._file.Text();
    if (name.empty())
        return {};
    std::weak_ptr<ClipSource>& known = packedClips[name];
    std::shared_ptr<ClipSource> source = known.lock();
    if (!source) {
        source = std::make_shared<ClipSource>();
        source->_file = std::string(PackedFolder) + std::string(name);
        known = source;
    }
    return Clip(std::move(source));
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
    source->_loaded = true;
    return Clip(std::move(source));
}

void Clip::Load() const
{
    if (_source && !_source->_loaded && !_source->_begun.exchange(true))
        _source->Load();
}
bool Clip::IsLoaded() const { return !_source || _source->_loaded; }
bool Clip::IsBroken() const { return _source && !GetSamples(); }
float Clip::Seconds() const
{
    const auto samples = GetSamples();
    return samples ? float(samples->Seconds()) : 0;
}
std::shared_ptr<const Samples> Clip::GetSamples() const
{
    if (!_source)
        return nullptr;
    _source->Load();
    return _source->_samples;
}
std::string Clip::Error() const { return _source && _source->_loaded ? _source->_error : ""; }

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
    number(1, 2); // plain samples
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
