#include "messages.h"
#include "device.h"
#include "engine/core.h"
#include "engine/scene/frame.h"
#include "engine/scene/log.h"
#include "engine/scene/time.h"
#include "engine/scene/workers/workers.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "system.h"

namespace engine {

static std::string startLink;
const std::string& Links::AtStart() { return startLink; }
void Links::SetAtStart(std::string_view address) { startLink = address; }
void Links::Open(std::string_view address)
{
    // Only mention the server's name: the rest of a sign-in link holds the child's code.
    const size_t server = address.find("//");
    const size_t path = address.find_first_of("/?", server == address.npos ? 0 : server + 2);
    Device::Tell("was opened with " + std::string(address.substr(0, path)));
    Opened.Raise(address);
}

void PushMessages::Begin()
{
    Workers::Post([] { TokenArrived.Raise(Device::Id()); });
}
void PushMessages::Receive(const Data& data)
{
    Device::Tell("got a push message");
    Arrived.Raise(data);
}

void HostingPage::Receive(std::string_view name, std::string_view text) { Called.Raise(name, text); }

void HostingPage::Tell(std::string_view event, std::string_view text)
{
    Told.Raise(event, text);
    DeviceSystem::TellHostingPage(std::string(event), std::string(text));
}

// ---- the inbox of a desktop ----

namespace {
void ReadLink(std::string_view text) { Links::Open(text.substr(0, text.find_last_not_of(" \r\n") + 1)); }

PushMessages::Data PairsOf(std::string_view text)
{
    PushMessages::Data pairs;
    std::string error;
    if (!FromJson(text, pairs, &error))
        LogError("a message from outside can't be read: {}", error);
    return pairs;
}
void ReadPush(std::string_view text)
{
    if (const PushMessages::Data data = PairsOf(text); !data.IsEmpty())
        PushMessages::Receive(data);
}
void ReadPageCalls(std::string_view text)
{
    for (const auto& [name, value] : PairsOf(text))
        HostingPage::Receive(name, value);
}

void LookIntoInbox()
{
    constexpr uint64_t aboutASecond = 60;
    if (Time::FrameNumber() % aboutASecond)
        return;
    static const std::string inbox = "inbox/";
    if (!Files::Exists(inbox))
        return;
    constexpr std::pair<const char*, void (*)(std::string_view)> readers[] = {
        {"link", &ReadLink}, {"push", &ReadPush}, {"page", &ReadPageCalls}};
    for (const auto& [name, read] : readers)
        if (std::string text; Files::Read(inbox + name, text)) {
            Files::Delete(inbox + name);
            read(text);
        }
}
const FramePart looking{Phase::Input, 10, &LookIntoInbox};
}

}
