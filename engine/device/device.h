#pragma once
#include "engine/scene/event.h"
#include <string>

namespace engine {

enum class Orientation : uint8_t { Landscape, LandscapeTurned, Portrait, PortraitTurned };
DESCRIBE_ENUM(Orientation, Landscape, LandscapeTurned, Portrait, PortraitTurned)

/// The tablet below the app. On a desktop, what has no counterpart there leaves a line in the log and often a file.
class Device {
public:
    // ---- going elsewhere; nothing comes back ----

    /// In the browser, or in the app that messages or the store belong to, once a grown-up has passed the gate. Refuses
    /// every other address, as it might open or run a file. `opened` follows if all went well.
    static void OpenAddress(std::string_view address, Action opened = nullptr);
    /// Runs `leave` for a grown-up only. While there is no gate, nobody gets out.
    static inline void (*Gate)(Action leave) = nullptr;
    enum class SettingsOf : uint8_t { Device, Network, App };
    static void OpenSettings(SettingsOf page);
    static void Print(std::string_view pdfAddress); // refuses all that is no PDF
    static void Share(std::string_view title, std::string_view text, std::string_view pictureFile = {});

    // ---- a game may change these; its host puts them back ----

    static void SetAwake(bool isAwake); // the screen never sleeps; else by the system's own rule
    static bool IsAwake();
    static void HoldOrientation(bool isHeld); // it no longer follows the tablet
    static bool IsOrientationHeld();
    static Orientation GetOrientation();

    static void Vibrate(int milliseconds);

    // ---- facts ----

    static const std::string& Id(); // of this installation, always the same
    static std::string Name();
    static std::string Model();
    static std::string System();   // with its version
    static std::string Language(); // "ar"
    static int MemorySize();       // megabytes, like the next ones
    static int GraphicsMemorySize();
    static int MemoryUsed();              // by the app
    static int FreeSpace();               // for stored files
    static inline bool IsHandheld = true; // touched and held, as the app is made for; no keyboard

    /// Has the desktop a screen on which the app can be seen? If not, nothing else may appear on it either.
    static bool HasScreen();
    static bool IsWebPage();
    /// Every service tells here what it did, in the words of the log.
    static inline Event<std::string_view> Did;
    static void Tell(std::string_view what);
};

}
