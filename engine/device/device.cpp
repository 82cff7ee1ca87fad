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

/// True for the few kinds of addresses that are safe. Others might reach programs that open or run whatever is there.
static bool MayBeOpened(std::string_view address)
{
    constexpr std::string_view openable[] = {
        "https:", "http:", "mailto:", "tel:", "whatsapp:", "market:", "itms-apps:"};
    return std::ranges::any_of(openable, [address](std::string_view scheme) {
        return std::ranges::equal(address.substr(0, scheme.size()), scheme, {},
                                  [](char c) { return char(std::tolower(uint8_t(c))); });
    });
}

static void Leave(const std::string& address, const Action& opened)
{
    if (!MayBeOpened(address))
        return LogError("only web addresses and linked apps can be opened, not \"{}\"", address);
    Log("device: opens {}", address.substr(0, address.find('?'))); // what follows may tell who the child is
    Device::Did.Raise("opens " + address);
    if ((!Device::HasScreen() || DeviceSystem::OpenAddress(address)) && opened)
        opened();
}

void Device::OpenAddress(std::string_view address, Action opened)
{
    if (!Gate)
        return LogError("nobody has a gate through which a grown-up could leave");
    Gate([address = std::string(address), opened] { Leave(address, opened); });
}

void Device::OpenSettings(SettingsOf page)
{
    constexpr const char* pages[] = {"the device's settings", "the network's settings", "the app's settings"};
    Tell(std::string("opens ") + pages[int(page)]);
    DeviceSystem::OpenSettings(page);
}

/// Takes only letters and digits from the address: what a desktop does with a file depends on its ending.
static std::string PrintedFile(std::string_view address)
{
    std::string name(address.substr(address.rfind('/') + 1));
    name = name.substr(0, name.find_first_of(".?#"));
    std::erase_if(name, [](uint8_t c) { return c > 127 || !(std::isalnum(c) || c == '_' || c == '-'); });
    return DataFolder() + "Printed/" + (name.empty() ? "page" : name) + ".pdf";
}

/// Saves the PDF in the data folder and opens it. Other files are refused, because a desktop might run them.
void Device::Print(std::string_view pdfAddress)
{
    HttpRequest pdf{._address = std::string(pdfAddress), ._mostBytes = MostBytes::OfPapers};
    Http::Send(nullptr, std::move(pdf), [file = PrintedFile(pdfAddress)](HttpAnswer& answer) {
        if (!answer.IsGood())
            return Log("device: {} can't be printed: {}", answer._address, answer._error);
        if (!answer._body.starts_with("%PDF-"))
            return LogError("{} isn't printed: it is no PDF", answer._address);
        if (!Files::Write(file, answer._body))
            return LogError("{} isn't printed: there is no room for it", answer._address);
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

// ---- screen and vibration ----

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
    if (id.empty() && (!Files::Read("device", id) || !IsUuid(id))) { // a damaged one would be sent with every request
        id = MakeUuid();
        Files::Write("device", id); // not a setting: it survives "delete all"
    }
    return id;
}

}
