#include "school/server/files.h"
#include "engine/scene/log.h"
#include <filesystem>
#include <fstream>
#include <sstream>

namespace school {

namespace fs = std::filesystem;

std::string ReadFile(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

/// The old file stays whole until the new one is complete.
void WriteFile(const std::string& path, const std::string& bytes)
{
    const std::string unfinished = path + ".new";
    std::error_code error;
    fs::create_directories(fs::path(path).parent_path(), error);
    const bool isWritten((std::ofstream(unfinished, std::ios::binary) << bytes).flush());
    if (isWritten)
        fs::rename(unfinished, path, error);
    if (isWritten && !error)
        return;
    fs::remove(unfinished, error);
    throw StorageFault(path + " can't be written");
}

std::optional<std::string> ReadIfThere(const std::string& path)
{
    std::error_code error;
    if (!fs::exists(path, error) && !error)
        return {};
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    const bool isEmpty = file.peek() == EOF; // copying nothing counts as a failure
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
        throw StorageFault(path + " is damaged and can't be set aside");
    engine::LogError("{} is damaged. It is now called {}", path, place);
}

}
