#include "device.h"
#include "engine/core.h"
#include "engine/net/http.h"
#include "engine/scene/game_settings.h"
#include "engine/scene/log.h"
#include "engine/storage/digests.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "program.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <cctype>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sys/utsname.h>
#include <unistd.h>

namespace engine {

bool Device::HasScreen()
{
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

void Device::Tell(std::string_view what)
{
    Log("device: {}", what);
    Did.Raise(what);
}

// ---- going elsewhere ----

/// "https" of "https://…"; nothing if it has none.
static std::string SchemeOf(std::string_view address)
{
    std::string scheme(address.substr(0, std::min(address.find(':'), address.size())));
    const bool isSound = scheme.size() < address.size() && !scheme.empty() && std::isalpha(uint8_t(scheme[0])) &&
                         std::all_of(
                             scheme.begin(), scheme.end(),
                             [](uint8_t c) { return std::isalnum(c) || c == '+' || c == '-' || c == '.'; });
    std::transform(scheme.begin(), scheme.end(), scheme.begin(), [](uint8_t c) { return char(std::tolower(c)); });
    return isSound ? scheme : "";
}

bool Device::OpenAddress(std::string_view address)
{
    const std::string scheme = SchemeOf(address);
    for (const char* refused : {"", "file", "javascript", "data", "content", "intent"})
        if (scheme == refused) {
            LogError("only web addresses and linked apps can be opened, not \"{}\"", address);
            return false;
        }
    Log("device: opens {}", address.substr(0, address.find('?'))); // what follows may tell who the child is
    Did.Raise("opens " + std::string(address));
    return !HasScreen() || StartProgram({"xdg-open", std::string(address)});
}

void Device::OpenSettings(SettingsOf page)
{
    constexpr const char* pages[] = {"the device's settings", "the network's settings", "the app's settings"};
    Tell(std::string("opens ") + pages[int(page)]);
    if (HasScreen())
        StartProgram({"gnome-control-center", page == SettingsOf::Network ? "wifi" : "applications"});
}

/// The desktop's printer is a folder.
void Device::Print(std::string_view pdfAddress)
{
    std::string name(pdfAddress.substr(pdfAddress.rfind('/') + 1));
    name = name.substr(0, name.find_first_of("?#"));
    const std::string file = Files::Join(DataFolder() + "Printed", name.empty() ? "page.pdf" : name);
    if (file.empty())
        return LogError("\"{}\" can't be printed", pdfAddress);
    HttpRequest request{._address = std::string(pdfAddress), ._answerFile = file};
    Http::Send(nullptr, std::move(request), [file](HttpAnswer& answer) {
        if (!answer.IsGood())
            return Log("device: {} can't be printed: {}", answer._address, answer._error);
        Tell("prints " + file);
        if (HasScreen())
            StartProgram({"xdg-open", file});
    });
}

void Device::Share(std::string_view title, std::string_view text, std::string_view pictureFile)
{
    std::string content(title);
    content.append("\n\n").append(text).append("\n");
    if (!pictureFile.empty())
        content.append(pictureFile).append("\n");
    const std::string file = DataFolder() + "Shared.txt";
    Files::Write(file, content);
    Tell("shares \"" + std::string(title) + "\"");
    if (HasScreen())
        StartProgram({"xdg-open", file});
}

// ---- screen and motor ----

static bool isAwake = false, isHeld = false;

void Device::SetAwake(bool awake)
{
    if (awake == isAwake)
        return;
    isAwake = awake;
    Tell(awake ? "stays awake" : "may fall asleep");
    if (SDL_WasInit(SDL_INIT_VIDEO))
        awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}
bool Device::IsAwake() { return isAwake; }

void Device::HoldOrientation(bool held)
{
    if (held != isHeld)
        Tell(held ? "holds its orientation" : "turns with the child");
    isHeld = held;
}
bool Device::IsOrientationHeld() { return isHeld; }

static const Restorable habits{[]() -> Action {
    return [awake = Device::IsAwake(), held = Device::IsOrientationHeld()] {
        Device::SetAwake(awake);
        Device::HoldOrientation(held);
    };
}};

Orientation Device::GetOrientation()
{
    switch (SDL_WasInit(SDL_INIT_VIDEO) ? SDL_GetDisplayOrientation(0) : SDL_ORIENTATION_UNKNOWN) {
    case SDL_ORIENTATION_LANDSCAPE_FLIPPED: return Orientation::LandscapeTurned;
    case SDL_ORIENTATION_PORTRAIT: return Orientation::Portrait;
    case SDL_ORIENTATION_PORTRAIT_FLIPPED: return Orientation::PortraitTurned;
    default: return Orientation::Landscape;
    }
}

void Device::Vibrate(int milliseconds) { Tell("vibrates for " + std::to_string(milliseconds) + " ms"); }

// ---- facts ----

const std::string& Device::Id()
{
    static std::string id;
    if (id.empty() && (!Files::Read("device", id) || id.empty())) {
        id = MakeUuid();
        Files::Write("device", id); // no setting: it outlives "delete all"
    }
    return id;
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
    return "ar"; // whom the app is for
}

int Device::MemorySize() { return int(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024); }
int Device::GraphicsMemorySize() { return MemorySize() / 4; } // shared with the processor; nobody tells more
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
