#pragma once
#include "engine/core.h"

/// Finds what somebody in front of the screen sees, by the names that scripts give it.
struct Onlooker {
    /// Finds an object by its name, "Ok", or with its parents, "Panel/Ok". "Card#2" is the second one that shows.
    /// Objects that a finger can reach come first.
    static Object* Find(std::string_view path);
    static std::string TextOf(const Object& object); // the object's own text, or the first one below the object
    static std::vector<Object*> Touchable();         // that a finger can reach
    static std::string Tree();
};
