#include "engine/device/system.h"
#include "engine/core.h"
#include "engine/device/permissions.h"
#include "engine/device/program.h"
#include "engine/storage/files.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sys/utsname.h>
#include <unistd.h>

namespace engine {

bool DeviceSystem::OpenAddress(const std::string& address) { return StartProgram({"xdg-open", address}); }
void DeviceSystem::OpenFile(const std::string& path) { StartProgram({"xdg-open", path}); }
void DeviceSystem::HandOverPicture(const std::string&) {} // it is in the user's own folder already
void DeviceSystem::TellHostingPage(const std::string&, const std::string&) {}

void DeviceSystem::OpenSettings(Device::SettingsOf page)
{
    if (page == Device::SettingsOf::App) // a desktop has no settings for this app
        Permissions::AskAgain();
    else if (Device::HasScreen())
        StartProgram({"gnome-control-center", page == Device::SettingsOf::Network ? "wifi" : "applications"});
}

void DeviceSystem::KeepAwake(bool isAwake)
{
    if (SDL_WasInit(SDL_INIT_VIDEO))
        isAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

Answer<std::vector<std::string>> DeviceSystem::AskUser(std::vector<std::string> words)
{
    constexpr float aDay = 24 * 3600;
    words.insert(words.begin(), "ask_user");
    const ProgramEnd end = co_await RunProgram(std::move(words), aDay);
    std::vector<std::string> lines;
    for (size_t from = 0, to; (to = end._output.find('\n', from)) != std::string::npos; from = to + 1)
        lines.push_back(end._output.substr(from, to - from));
    co_return std::move(lines);
}

// ---- facts ----

bool Device::IsWebPage() { return false; }

bool Device::HasScreen()
{
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

Orientation Device::GetOrientation()
{
    switch (SDL_WasInit(SDL_INIT_VIDEO) ? SDL_GetDisplayOrientation(0) : SDL_ORIENTATION_UNKNOWN) {
    case SDL_ORIENTATION_LANDSCAPE_FLIPPED: return Orientation::LandscapeTurned;
    case SDL_ORIENTATION_PORTRAIT: return Orientation::Portrait;
    case SDL_ORIENTATION_PORTRAIT_FLIPPED: return Orientation::PortraitTurned;
    default: return Orientation::Landscape;
    }
}

static std::string FirstLine(const char* file)
{
    std::string line;
    std::getline(std::ifstream(file), line);
    return line;
}

std::string Device::Name()
{
    char name[256] = "";
    gethostname(name, sizeof name - 1);
    return name;
}
std::string Device::Model()
{
    const std::string model = FirstLine("/sys/devices/virtual/dmi/id/product_name");
    return model.empty() ? "Desktop" : model;
}
std::string Device::System()
{
    utsname names{};
    uname(&names);
    return std::string(names.sysname) + " " + names.release;
}
std::string Device::Language()
{
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value && *value != 'C')
            return std::string(value, 0, 2);
    return "ar"; // the language of the children for whom the app is made
}

int Device::MemorySize() { return int(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024); }
int Device::GraphicsMemorySize() { return MemorySize() / 4; } // shared with the processor; no system call tells more
int Device::MemoryUsed()
{
    long all = 0, inMemory = 0;
    std::ifstream("/proc/self/statm") >> all >> inMemory;
    return int(inMemory * sysconf(_SC_PAGESIZE) / 1000000);
}
int Device::FreeSpace()
{
    std::error_code error;
    Files::MakeFolder(DataFolder());
    const auto space = std::filesystem::space(DataFolder(), error);
    return error ? 0 : int(std::min<uintmax_t>(space.available >> 20, INT32_MAX));
}

}
