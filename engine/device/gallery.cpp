#include "gallery.h"
#include "device.h"
#include "engine/core.h"
#include "engine/scene/workers/workers.h"
#include "engine/storage/files.h"
#include "system.h"
#include <cstdlib>

namespace engine {

std::string Gallery::FolderIn(std::string_view list, const std::string& home)
{
    constexpr std::string_view Entry = "\nXDG_PICTURES_DIR=\"", Home = "$HOME";
    const std::string lines = "\n" + std::string(list);
    const size_t at = lines.find(Entry);
    if (at == lines.npos)
        return home + "/Pictures";
    const size_t begin = at + Entry.size();
    const std::string folder = lines.substr(begin, lines.find('"', begin) - begin);
    return folder.starts_with(Home) ? home + folder.substr(Home.size()) : folder;
}

static std::string Folder()
{
    const char *home = std::getenv("HOME"), *settings = std::getenv("XDG_CONFIG_HOME");
    if (!Device::HasScreen() || !home)
        return DataFolder() + "Gallery";
    std::string list;
    (void)Files::Read((settings && *settings ? settings : std::string(home) + "/.config") + "/user-dirs.dirs", list);
    return Gallery::FolderIn(list, home);
}

static std::string FreeName(const std::string& folder, const std::string& name, const std::string& ending)
{
    std::string path = Files::Join(folder, name + ending);
    for (int number = 2; !path.empty() && Files::Exists(path); ++number)
        path = Files::Join(folder, name + "_" + std::to_string(number) + ending);
    return path;
}

void Gallery::Save(std::string_view picture, std::string_view name, std::string_view album, std::string_view ending,
                   Function<void(std::string_view)> listener)
{
    std::string path = album.empty() ? Folder() : Files::Join(Folder(), album);
    if (!path.empty())
        path = FreeName(path, std::string(name), "." + std::string(ending));
    if (picture.empty() || path.empty() || !Files::Write(path, picture))
        path.clear();
    Workers::Post([path, listener] {
        if (!path.empty()) {
            Device::Tell("saves the picture " + path);
            DeviceSystem::HandOverPicture(path);
            Saved.Raise(path);
        }
        if (listener)
            listener(path);
    });
}

}
