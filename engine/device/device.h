#pragma once
#include "engine/scene/event.h"
#include <string>

namespace engine {

enum class Orientation : uint8_t { Landscape, LandscapeTurned, Portrait, PortraitTurned };
DESCRIBE_ENUM(Orientation, Landscape, LandscapeTurned, Portrait, PortraitTurned)

/// The device that the app runs on. Three functions do less than their names say: Vibrate() only writes a line to the
/// log, and Print() and Share() only save a file in the data folder and open it. On a web page, the browser downloads
/// the file instead of opening it.
class Device {
public:
    // ---- opening other apps ----

    /// Opens an address in the browser or another app, once a grown-up has answered a question (see Gate). Refuses all
    /// addresses except those for the web, mail, phone calls, messages and app stores: others might open or run a file.
    /// `opened` is called on success.
    static void OpenAddress(std::string_view address, Action opened = nullptr);
    /// Asks something that only a grown-up can answer, and runs `leave` after the right answer. The app sets this
    /// function. Without it, nobody can leave the app.
    static inline void (*Gate)(Action leave) = nullptr;
    enum class SettingsOf : uint8_t { Device, Network, App };
    static void OpenSettings(SettingsOf page);
    static void Print(std::string_view pdfAddress); // refuses everything but PDFs
    static void Share(std::string_view title, std::string_view text, std::string_view pictureFile = {});

    // ---- screen and vibration; the old settings return when an exercise or game ends ----

    static void SetAwake(bool isAwake); // true: the screen never sleeps; false: the system decides
    static bool IsAwake();
    static void HoldOrientation(bool isHeld); // true: the screen no longer turns with the tablet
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
    static int MemoryUsed(); // by the app
    static int FreeSpace();  // for stored files
    /// True even on a desktop, as the app is made for tablets. Only tests change it.
    static inline bool IsHandheld = true;

    /// Returns false if the app runs without a visible window, as in most tests. Then don't open any other window on
    /// the desktop either, such as a browser.
    static bool HasScreen();
    static bool IsWebPage();
    /// For tests: raised when the device does something, with a text such as "vibrates for 50 ms". Tell() raises this
    /// event and writes the text to the log.
    static inline Event<std::string_view> Did;
    static void Tell(std::string_view what);
};

}
