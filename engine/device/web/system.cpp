#include "engine/device/system.h"
#include "engine/core.h"
#include "engine/device/messages.h"
#include "engine/scene/frame.h"
#include "engine/scene/web/browser.h"
#include "engine/scene/world.h"
#include <emscripten/heap.h>

namespace engine {

static Js Browser() { return Script("system"); }

bool DeviceSystem::OpenAddress(const std::string& address) { return Browser().call<bool>("openAddress", address); }
void DeviceSystem::OpenSettings(Device::SettingsOf) {} // a page can't open them
void DeviceSystem::OpenFile(const std::string& path) { Browser().call<void>("downloadFile", path); }
void DeviceSystem::HandOverPicture(const std::string& path) { OpenFile(path); }
void DeviceSystem::KeepAwake(bool isAwake) { Browser().call<void>("keepAwake", isAwake); }

/// Only shows choices between options. Only the content makers' tools ask for files, and they run only on a desktop.
Answer<std::vector<std::string>> DeviceSystem::AskUser(std::vector<std::string> words)
{
    std::vector<std::string> lines;
    if (words[0] != "choice")
        co_return lines;
    const struct Window {
        Js _dialog;
        ~Window() { _dialog.call<void>("close"); } // also if the routine ends before anybody has chosen
    } window{Browser().call<Js>("askChoice", Js::array(words.begin() + 3, words.end()))};
    co_await Until([&window] { return !window._dialog["open"].as<bool>(); });
    if (const auto chosen = window._dialog["returnValue"].as<std::string>(); !chosen.empty())
        lines.push_back(chosen);
    co_return lines;
}

// ---- the hosting page ----

static void HearHostingPage()
{
    for (const Js& call : ItemsOf(Script("calls").call<Js>("splice", 0)))
        Guarded(nullptr, [&] { HostingPage::Receive(call[0].as<std::string>(), call[1].as<std::string>()); });
}
static void HearWhenListenedTo()
{
    if (Time::FrameNumber() > 2) // the first scene has started
        HearHostingPage();
}
static const FramePart hearing{Phase::Due, 0, &HearWhenListenedTo};

void DeviceSystem::TellHostingPage(const std::string& event, const std::string& text) { Script("tell")(event, text); }

// ---- facts ----

static Js Fact(const char* name) { return Browser().call<Js>("facts")[name]; }

bool Device::IsWebPage() { return true; }
bool Device::HasScreen() { return true; }
/// The app only needs the orientation to correct camera pictures. In a browser, they are upright already.
Orientation Device::GetOrientation() { return Orientation::Landscape; }
std::string Device::Name() { return "Web page"; }
std::string Device::Model() { return Fact("model").as<std::string>(); }
std::string Device::System() { return Fact("system").as<std::string>(); }
std::string Device::Language() { return Fact("language").as<std::string>(); }
int Device::MemorySize() { return Fact("memory").as<int>(); }
int Device::GraphicsMemorySize() { return MemorySize() / 4; }
int Device::MemoryUsed() { return int(emscripten_get_heap_size() / 1000000); }
int Device::FreeSpace() { return Fact("freeSpace").as<int>(); }

}
