#pragma once
#include "event.h"

namespace engine {

/// A scene is a file assets/Scenes/<name>.json. It replaces everything but roots that survive scene changes.
class Scenes {
public:
    /// Takes place at the end of the frame; the last of several requests wins.
    static void Load(std::string_view name);
    static std::string_view Current();
    static inline Event<std::string_view> Loaded; // after all OnCreate and OnEnable, before OnStart
};

}
