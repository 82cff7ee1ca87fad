#pragma once
#include "event.h"

namespace engine {

/// A scene is a file assets/Scenes/<name>.json. It replaces everything but roots that survive scene changes.
class Scenes {
public:
    /// Takes place at the end of the frame; the last of several requests wins.
    static void Load(std::string_view name);
    static void Load(size_t index);               // in All()
    static void Leave();                          // all of the present scene goes now, as if its roots were destroyed
    static const std::vector<std::string>& All(); // assets/Scenes/List.txt: one a line, the first one starts the app
    static std::string_view Current();
    static inline Event<> Left;                   // nothing of the old scene runs any more; the new one isn't there yet
    static inline Event<std::string_view> Loaded; // after all OnCreate and OnEnable, before OnStart
};

}
