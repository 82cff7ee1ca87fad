#pragma once
#include "event.h"

namespace engine {

/// Loads scenes. A scene is a file assets/Scenes/<name>.json with objects. A new scene replaces all objects, except
/// outermost ones for which Object::SurviveScenes() was called.
class Scenes {
public:
    /// Changes the scene at the end of the frame. If this is called several times, the last call wins.
    static void Load(std::string_view name);
    static void Load(size_t index); // `index`: the scene's place in All()
    static void Leave();            // destroys the present scene now, except for objects that survive scene changes
    /// The names of all scenes, as listed in assets/Scenes/List.txt. The app starts with the first one.
    static const std::vector<std::string>& All();
    static std::string_view Current();
    /// Raised when the app has left a scene. The old objects are destroyed, and the next scene isn't loaded yet.
    static inline Event<> Left;
    /// Raised with the name of the new scene, after OnCreate and OnEnable of its components and before their OnStart.
    static inline Event<std::string_view> Loaded;
};

}
