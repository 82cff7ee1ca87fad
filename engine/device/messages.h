#pragma once
#include "engine/scene/event.h"
#include "engine/storage/text_map.h"

namespace engine {

// Messages from outside the app. On a desktop, imitate them with files in the folder "inbox" of the data folder:
//     link     an address, as if somebody had opened it
//     push     { "name": "text", … }: the data of a push message
//     page     { "name": "text", … }: calls, as if a web page around the app had made them
// The app reads each file once and deletes it.

/// Links that open this app, such as a link that signs a child in.
class Links {
public:
    static const std::string& AtStart();              // the address that started the app, or empty
    static inline Event<std::string_view> Opened;     // raised when somebody opens an address while the app runs
    static void SetAtStart(std::string_view address); // called by the main program
    static void Open(std::string_view address);       // as if somebody had opened it
};

class PushMessages {
public:
    using Data = TextMap<std::string>;
    /// Raised after Begin(), with the device's token. The school needs this token to send push messages to the device.
    static inline Event<std::string_view> TokenArrived;
    static inline Event<const Data&> Arrived;
    static void Begin();
    static void Receive(const Data& data); // as if it came from outside
};

class HostingPage {
public:
    static inline Event<std::string_view, std::string_view> Called; // by the page, with a name and a text
    static void Receive(std::string_view name, std::string_view text);

    static void Tell(std::string_view event, std::string_view text = {}); // web/README.md lists the events
    static inline Event<std::string_view, std::string_view> Told;
};

}
