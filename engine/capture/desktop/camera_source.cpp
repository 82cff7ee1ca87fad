#include "engine/capture/camera_source.h"
#include "engine/scene/time.h"
#include "engine/video/film_decoder.h"
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <optional>
#include <thread>
#include <utility>

namespace engine {

namespace {

struct Source : CameraSource {
    bool Take(PixelBox& picture) final
    {
        FilmPicture taken;
        if (!TakeNew(taken))
            return false;
        picture = {taken._width, taken._height, std::move(taken._rgba)};
        return true;
    }

protected:
    virtual bool TakeNew(FilmPicture& picture) = 0;
    /// False if there is nothing more to read.
    bool ReadNext(FilmPicture& picture)
    {
        while (!_decoder->Next(picture)) {
            Packet packet;
            if (_ended)
                return false;
            _ended = _file.Read(packet) < 0;
            if (_ended || !_file.IsSound(packet))
                _decoder->Send(_ended ? nullptr : packet.get());
        }
        return true;
    }
    FilmFile _file;
    std::optional<PictureDecoder> _decoder;
    bool _ended = false;
};

/// A real camera: only its latest picture counts.
struct LiveSource final : Source {
    LiveSource(const std::string& device, int width, int height, int picturesPerSecond)
        : _thread([=, this] {
              if (_file.OpenCamera(device, width, height, picturesPerSecond) >= 0) {
                  _decoder.emplace(_file, _file.Pictures());
                  Run();
              }
          })
    {}
    ~LiveSource() override
    {
        _file.Interrupt(true);
        _closing = true;
        _thread.join();
    }
    void Run()
    {
        for (FilmPicture picture; !_closing && ReadNext(picture);) {
            const std::lock_guard guard(_lock);
            _latest = std::move(picture);
            _isNew = true;
        }
    }
    bool TakeNew(FilmPicture& picture) override
    {
        const std::lock_guard guard(_lock);
        if (!std::exchange(_isNew, false))
            return false;
        picture = std::move(_latest);
        return true;
    }

    std::mutex _lock;
    FilmPicture _latest;
    bool _isNew = false;
    std::atomic<bool> _closing = false;
    std::thread _thread;
};

/// Plays a film or shows a single picture, in place of a camera. The film runs on the engine's clock.
struct FileSource final : Source {
    explicit FileSource(const std::string& path)
    {
        if (_file.Open(path) >= 0)
            _decoder.emplace(_file, _file.Pictures());
    }
    bool TakeNew(FilmPicture& picture) override
    {
        const double now = _begun < 0 ? 0 : Time::UnscaledNow() - _begun;
        if (_begun < 0)
            _begun = Time::UnscaledNow();
        bool isNew = false;
        while (_decoder && (_hasNext || (_hasNext = ReadNext(_next))) && _next._at <= now + 1e-4) {
            picture = std::move(_next);
            _hasNext = false;
            isNew = true;
        }
        return isNew;
    }
    FilmPicture _next;
    bool _hasNext = false;
    double _begun = -1;
};

}

static std::vector<std::string>& Files()
{
    static std::vector<std::string> files = [] {
        std::vector<std::string> named;
        const char* all = std::getenv("CAMERA");
        for (std::string_view rest = all ? all : ""; !rest.empty();) {
            named.emplace_back(rest.substr(0, rest.find(':')));
            rest.remove_prefix(std::min(rest.size(), named.back().size() + 1));
        }
        return named;
    }();
    return files;
}
void DeviceCamera::UseFiles(std::vector<std::string> picturesOrFilms) { Files() = std::move(picturesOrFilms); }

std::vector<CameraDevice> DeviceCamera::Devices()
{
    std::vector<CameraDevice> devices;
    for (const std::string& file : Files()) // if none of them exists, the device has no camera
        if (std::filesystem::exists(file))
            devices.push_back({"File", file, devices.empty()});
    if (!Files().empty())
        return devices;
    for (int i = 0; i < 64; ++i) {
        const std::string path = "/dev/video" + std::to_string(i);
        if (!std::filesystem::exists(path))
            continue;
        std::string name;
        std::getline(std::ifstream("/sys/class/video4linux/video" + std::to_string(i) + "/name"), name);
        devices.push_back({name, path, true});
    }
    return devices;
}

std::unique_ptr<CameraSource> CameraSource::Open(const CameraDevice& device, int width, int height,
                                                 int picturesPerSecond)
{
    if (Files().empty())
        return std::make_unique<LiveSource>(device._path, width, height, picturesPerSecond);
    return std::make_unique<FileSource>(device._path);
}

}
