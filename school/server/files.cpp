#include "school/server/files.h"
#include "engine/scene/log.h"
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <unistd.h>

namespace school {

namespace fs = std::filesystem;

std::string ReadFile(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

/// Makes sure that a file or folder is on the disk, and would survive a power cut.
static bool Force(const std::string& path)
{
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    const bool isForced = file >= 0 && fsync(file) == 0;
    close(file);
    return isForced;
}

static bool WriteAll(const std::string& path, std::string_view bytes)
{
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, S_IRUSR | S_IWUSR);
    ssize_t count = 1;
    for (; count > 0 && !bytes.empty(); bytes.remove_prefix(size_t(std::max<ssize_t>(count, 0))))
        count = write(file, bytes.data(), bytes.size());
    return close(file) == 0 && count > 0 && Force(path);
}

/// The old file stays whole until the new one is on the disk for good, so a power cut damages neither.
void WriteFile(const std::string& path, const std::string& bytes)
{
    const std::string unfinished = path + ".new", folder = fs::path(path).parent_path();
    std::error_code error;
    fs::create_directories(folder, error);
    const bool isWritten = WriteAll(unfinished, bytes);
    if (isWritten)
        fs::rename(unfinished, path, error);
    if (isWritten && !error && Force(folder.empty() ? "." : folder))
        return;
    fs::remove(unfinished, error);
    throw StorageFault(path + " can't be written. Is the disk full?");
}

std::optional<std::string> ReadIfThere(const std::string& path)
{
    std::error_code error;
    if (!fs::exists(path, error) && !error)
        return {};
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    const bool isEmpty = file.peek() == EOF; // copying from an empty file counts as a failure
    if (!isEmpty)
        text << file.rdbuf();
    if (!file.is_open() || file.bad() || !text)
        throw StorageFault(path + " can't be read");
    return text.str();
}

void SetAside(const std::string& path)
{
    std::string place = path + ".damaged";
    for (int number = 2; fs::exists(place); ++number)
        place = path + ".damaged" + std::to_string(number);
    std::error_code error;
    fs::rename(path, place, error);
    if (error)
        throw StorageFault(path + " is damaged and can't be renamed");
    engine::LogError("{} is damaged. The school goes on without it, and has renamed it to {}", path, place);
}

}
