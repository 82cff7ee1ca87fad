#pragma once
#include "event.h"

namespace engine {

/// A scene is a file assets/Scenes/<name>.json. It replaces everything but the outermost objects that survive scene
/// changes (Object::SurviveScenes).
class Scenes {
public:
    /// Changes the scene at the end of the frame. If this is called several times, the last call wins.
    static void Load(std::string_view name);
    static void Load(size_t index);               // the scene's place in All()
    static void Leave();                          // destroys the present scene now, except what survives scene changes
    static const std::vector<std::string>& All(); // assets/Scenes/List.txt: one a line, the first one starts the app
    static std::string_view Current();
    static inline Event<> Left;                   // nothing of the old scene runs any more; the new one isn't there yet
    static inline Event<std::string_view> Loaded; // after all OnCreate and OnEnable, before OnStart
};

}
