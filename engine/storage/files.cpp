#include "files.h"
#include "engine/core.h"
#include "engine/scene/data.h"
#include <algorithm>
#include <atomic>
#include <cerrno>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

namespace fs = std::filesystem;

static constexpr std::string_view Unfinished = ".unfinished";

static std::string WithSlash(std::string folder)
{
    if (!folder.ends_with('/'))
        folder += '/';
    return folder;
}

static std::string& OwnFolder()
{
    static std::string folder = [] {
        const auto of = [](const char* name) { return std::string(std::getenv(name) ? std::getenv(name) : ""); };
        if (const std::string chosen = of("DATA_FOLDER"); !chosen.empty())
            return WithSlash(fs::absolute(chosen).string());
        const std::string shared = of("XDG_DATA_HOME");
        return (shared.empty() ? of("HOME") + "/.local/share" : shared) + "/qirelora/";
    }();
    return folder;
}
const std::string& DataFolder() { return OwnFolder(); }
void SetDataFolder(std::string folder) { OwnFolder() = WithSlash(fs::absolute(std::move(folder)).string()); }

static bool StaysInside(std::string_view path)
{
    if (path.empty() || path.find('\0') != path.npos)
        return false;
    while (!path.empty()) {
        const std::string_view part = path.substr(0, path.find('/'));
        if (part == "..")
            return false;
        path.remove_prefix(std::min(path.size(), part.size() + 1));
    }
    return true;
}

std::string Files::SystemPath(std::string_view path)
{
    if (!StaysInside(path))
        return {};
    if (path.starts_with('/'))
        return std::string(path);
    if (path.starts_with("packed:")) {
        path.remove_prefix(std::min(path.find_first_not_of('/', 7), path.size()));
        return AssetPath(path);
    }
    return DataFolder() + std::string(path);
}

/// Makes missing folders. Also makes sure that other users of the computer can't open the data folder, because it holds
/// children's voices and results.
static bool MakeFolders(const fs::path& folder)
{
    std::error_code error;
    fs::create_directories(folder, error);
    struct stat about;
    constexpr mode_t others = S_IRWXG | S_IRWXO;
    // Folders that all users share, such as /tmp, are marked with S_ISVTX.
    const bool isOwn = stat(DataFolder().c_str(), &about) == 0 && !(about.st_mode & S_ISVTX);
    if (isOwn && about.st_mode & others)
        chmod(DataFolder().c_str(), S_IRWXU);
    return fs::is_directory(folder, error);
}

/// Deletes unfinished files of killed apps. Each file's name begins with the number of its process.
static void DeleteLeftovers(const std::string& folder)
{
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(folder, error))
        if (const int process = std::atoi(entry.path().filename().c_str()); kill(process, 0) && errno == ESRCH)
            fs::remove_all(entry.path(), error);
}

std::string Files::UnfinishedPath(std::string_view path)
{
    static std::atomic<int> number, tidied; // tidied: id of the last process that called DeleteLeftovers()
    const std::string target = SystemPath(path), folder = DataFolder() + std::string(Unfinished) + "/";
    const std::string name = std::to_string(getpid()) + "." + std::to_string(++number);
    MakeFolders(fs::path(target).parent_path());
    // A target outside the data folder may be on another disk. Files can't be renamed from one disk to another, so the
    // unfinished file must be next to the target.
    if (!target.starts_with(DataFolder()))
        return target + "." + name + std::string(Unfinished);
    MakeFolders(folder);
    if (tidied.exchange(getpid()) != getpid())
        DeleteLeftovers(folder);
    return folder + name;
}

std::string Files::Join(std::string_view folder, std::string_view name)
{
    if (!StaysInside(name) || name.starts_with('/'))
        return {};
    return WithSlash(std::string(folder)) + std::string(name);
}

bool Files::Read(std::string_view path, std::string& content)
{
    const int file = open(SystemPath(path).c_str(), O_RDONLY | O_CLOEXEC);
    struct stat about;
    if (file < 0)
        return false;
    bool ok = fstat(file, &about) == 0 && S_ISREG(about.st_mode);
    content.resize(ok ? size_t(about.st_size) : 0);
    for (size_t done = 0; ok && done < content.size();) {
        const ssize_t count = read(file, content.data() + done, content.size() - done);
        ok = count > 0;
        done += size_t(std::max<ssize_t>(count, 0));
    }
    close(file);
    return ok;
}

static bool WriteAll(const std::string& path, std::string_view content, Files::Readers readers)
{
    const int rights = readers == Files::Readers::Owner ? 0600 : 0644;
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, rights);
    if (file < 0)
        return false;
    bool ok = true;
    while (ok && !content.empty()) {
        const ssize_t count = write(file, content.data(), content.size());
        ok = count > 0;
        content.remove_prefix(size_t(std::max<ssize_t>(count, 0)));
    }
    return close(file) == 0 && ok; // a full disk may only be noticed here
}

static std::atomic<bool> hadNoRoom;
bool Files::HadNoRoom() { return hadNoRoom; }

bool Files::Write(std::string_view path, std::string_view content, Readers readers)
{
    const std::string target = SystemPath(path);
    if (target.empty() || path.starts_with("packed:"))
        return false;
    const std::string unfinished = UnfinishedPath(path);
    errno = 0;
    if (WriteAll(unfinished, content, readers) && std::rename(unfinished.c_str(), target.c_str()) == 0)
        return true;
    hadNoRoom = errno == ENOSPC || errno == EDQUOT;
    std::remove(unfinished.c_str());
    return false;
}

bool Files::Exists(std::string_view path)
{
    std::error_code error;
    const std::string target = SystemPath(path);
    return !target.empty() && fs::exists(target, error);
}

int64_t Files::Size(std::string_view path)
{
    std::error_code error;
    const auto size = fs::file_size(SystemPath(path), error);
    return error ? 0 : int64_t(size);
}

bool Files::Move(std::string_view from, std::string_view to)
{
    const std::string source = SystemPath(from), target = SystemPath(to);
    if (source.empty() || target.empty())
        return false;
    std::error_code error;
    MakeFolders(fs::path(target).parent_path());
    fs::rename(source, target, error);
    if (error == std::errc::cross_device_link) { // the target is on another disk
        std::string content;
        return Read(from, content) && Write(to, content) && Delete(from);
    }
    return !error;
}

bool Files::Delete(std::string_view path)
{
    std::error_code error;
    const std::string target = SystemPath(path);
    return !target.empty() && !path.starts_with("packed:") && fs::remove_all(target, error) > 0 && !error;
}

bool Files::MakeFolder(std::string_view path)
{
    const std::string target = SystemPath(path);
    return !target.empty() && MakeFolders(target);
}

std::vector<std::string> Files::List(std::string_view folder)
{
    std::vector<std::string> names;
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(SystemPath(folder), error)) {
        const std::string name = entry.path().filename().string();
        if (!name.ends_with(Unfinished))
            names.push_back(entry.is_directory(error) ? name + "/" : name);
    }
    std::sort(names.begin(), names.end());
    return names;
}

}
