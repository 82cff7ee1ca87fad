#include "engine/draw/graphic.h"
#include "engine/draw/kept_picture.h"
#include "engine/draw/texture.h"
#include "engine/scene/data.h"
#include "engine/scene/frame.h"
#include "engine/scene/log.h"
#include "engine/scene/time.h"
#include "engine/storage/packed_files.h"
#include "texture_body.h"
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <unordered_map>

// Pictures that are known by their file's name. Each is read once, for all who show it.
namespace engine {

namespace {
struct PackedPicture {
    Texture _texture;
    /// The file that was read. If a bundle that is added later has another file of this name, that one is read.
    std::string _path;
    uint64_t _lookedUp = 0; // the frame in which it was last looked up
    /// How many files had arrived late when this one was last read (see PackedFiles::LateComers()). If the picture was
    /// missing then, it is looked for again once more files have arrived.
    int _lateComers = 0;
};
std::unordered_map<std::string_view, PackedPicture>& PackedPictures()
{
    static auto& pictures = *new std::unordered_map<std::string_view, PackedPicture>; // outlives all that show them
    return pictures;
}
}

/// Data files name a picture with its ending; code may leave that out.
static std::string PathOf(std::string_view name)
{
    if (name.ends_with(".png") || name.ends_with(".jpg"))
        return AssetPath(name);
    const std::string png = AssetPath(std::string(name) + ".png");
    return std::ifstream(png) ? png : AssetPath(std::string(name) + ".jpg");
}

static bool ReadSize(const std::string& path, int& width, int& height)
{
    std::string start(4 << 10, '\0'); // the size is near the beginning
    std::ifstream file(path, std::ios::binary);
    start.resize(file.read(start.data(), start.size()).gcount());
    return ReadPictureSize(start, width, height) || ReadPictureSize(BytesOfFile(path), width, height);
}

static Texture OfFile(const std::string& path, int width, int height)
{
    return TextureBody::Of(width, height, {._kind = PictureSource::Kind::File, ._encoded = path});
}

Texture Texture::Of(Picture packed)
{
    const std::string_view name = packed._file.Text();
    if (name.empty())
        return {};
    PackedPicture& known = PackedPictures()[name];
    if (known._lookedUp == Time::FrameNumber())
        return known._texture;
    known._lookedUp = Time::FrameNumber();
    std::string path = PathOf(name);
    if (path == known._path && (known._texture || known._lateComers == PackedFiles::LateComers()))
        return known._texture;
    known._path = std::move(path);
    known._lateComers = PackedFiles::LateComers();
    known._texture = {};
    if (int width = 0, height = 0; ReadSize(known._path, width, height))
        known._texture = OfFile(known._path, width, height);
    else
        LogError(std::ifstream(known._path) ? "{} is no picture" : "there is no picture {}", known._path);
    return known._texture;
}

/// Draws everything again when files have arrived that were missing at first: a graphic may lack its picture.
static void ShowLateComers()
{
    static int shown = 0;
    if (shown == PackedFiles::LateComers())
        return;
    shown = PackedFiles::LateComers();
    for (Graphic& graphic : All<Graphic>())
        graphic.Redraw();
}
static const FramePart showingLateComers{Phase::Due, 0, &ShowLateComers};

/// False if the file was only written in part. Decoding it just to find out would take long.
static bool EndsAsItShould(std::ifstream& file)
{
    char last[8]{};
    file.clear();
    file.seekg(-8, std::ios::end).read(last, 8);
    const std::string_view end(last, 8);
    return end == "IEND\xAE\x42\x60\x82" || end.ends_with("\xFF\xD9"); // PNG, JPEG
}

Texture KeptPicture(const std::string& path)
{
    std::error_code missing;
    const auto written = std::filesystem::last_write_time(path, missing).time_since_epoch().count();
    if (missing)
        return {};
    PackedPicture& known = PackedPictures()[Name(path).Text()];
    const std::string version = fmt::format("{} {}", path, written);
    if (known._texture && known._path == version)
        return known._texture;
    known._path = version;
    std::ifstream file(path, std::ios::binary);
    int width = 0, height = 0;
    if (!ReadSize(path, width, height) || !EndsAsItShould(file))
        return known._texture = Texture::FromFile(path);
    return known._texture = OfFile(path, width, height);
}

void DropPackedPictures(const Function<bool(const TextureBody&)>& test)
{
    std::erase_if(PackedPictures(), [&](const auto& entry) {
        const TextureBody* body = entry.second._texture.Body();
        return body && body->_uses == 1 && test(*body);
    });
}

}
