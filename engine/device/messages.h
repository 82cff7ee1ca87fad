#pragma once
#include "engine/scene/event.h"
#include "engine/storage/text_map.h"

namespace engine {

// What reaches the app from outside. On a desktop it comes as files in the folder "inbox" of the data folder:
//     link     an address that somebody opened
//     push     { "name": "text", … }: the data of a push message
//     page     { "name": "text", … }: a call from the web page around the app
// Each is read once and deleted.

/// Addresses that belong to this app.
class Links {
public:
    static const std::string& AtStart();              // the app was started by it; nothing otherwise
    static inline Event<std::string_view> Opened;     // while the app runs
    static void SetAtStart(std::string_view address); // by the main program
    static void Open(std::string_view address);       // as if somebody had opened it
};

class PushMessages {
public:
    using Data = TextMap<std::string>;
    static inline Event<std::string_view> TokenArrived; // where the school's messages for this device go; after Begin
    static inline Event<const Data&> Arrived;
    static void Begin();
    static void Receive(const Data& data); // as if it came from outside
};

class HostingPage {
public:
    static inline Event<std::string_view, std::string_view> Called; // a name and a text
    static void Receive(std::string_view name, std::string_view text);

    static void Tell(std::string_view event, std::string_view text = {}); // web/README.md lists the events
    static inline Event<std::string_view, std::string_view> Told;
};

}
