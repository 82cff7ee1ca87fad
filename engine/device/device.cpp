#include "device.h"
#include "engine/core.h"
#include "engine/net/http.h"
#include "engine/scene/game_settings.h"
#include "engine/scene/log.h"
#include "engine/storage/digests.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "system.h"
#include <algorithm>
#include <cctype>

namespace engine {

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
    return !HasScreen() || DeviceSystem::OpenAddress(std::string(address));
}

void Device::OpenSettings(SettingsOf page)
{
    constexpr const char* pages[] = {"the device's settings", "the network's settings", "the app's settings"};
    Tell(std::string("opens ") + pages[int(page)]);
    if (HasScreen())
        DeviceSystem::OpenSettings(page);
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
            DeviceSystem::OpenFile(file);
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
        DeviceSystem::OpenFile(file);
}

// ---- screen and motor ----

static bool isAwake = false, isHeld = false;

void Device::SetAwake(bool awake)
{
    if (awake == isAwake)
        return;
    isAwake = awake;
    Tell(awake ? "stays awake" : "may fall asleep");
    DeviceSystem::KeepAwake(awake);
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

void Device::Vibrate(int milliseconds) { Tell("vibrates for " + std::to_string(milliseconds) + " ms"); }

// ---- facts ----

static bool IsUuid(std::string_view text)
{
    return text.size() == 36 && text.find_first_not_of("0123456789ABCDEFabcdef-") == text.npos;
}

const std::string& Device::Id()
{
    static std::string id;
    if (id.empty() && (!Files::Read("device", id) || !IsUuid(id))) { // it goes along with every request
        id = MakeUuid();
        Files::Write("device", id); // no setting: it outlives "delete all"
    }
    return id;
}

}
