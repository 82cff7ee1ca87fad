#pragma once
#include "engine/core.h"

/// What somebody in front of the screen sees, for scripts that name it.
struct Onlooker {
    /// "Ok", or with parents: "Panel/Ok". "Card#2" is the second one that shows. Those that a finger can reach first.
    static Object* Find(std::string_view path);
    static std::string TextOf(const Object& object); // its own, or the first one below it
    static std::vector<Object*> Touchable();         // that a finger can reach
    static std::string Tree();
};
