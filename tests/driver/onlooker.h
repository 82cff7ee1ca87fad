#pragma once
#include "engine/core.h"

/// Finds what somebody in front of the screen sees. Objects have the same names as in the driver's scripts.
struct Onlooker {
    /// Finds an object by its name, "Ok", or with its parents, "Panel/Ok". "Card#2" is the second "Card" that is shown.
    /// Objects that a finger can reach come first.
    static Object* Find(std::string_view path);
    static std::string TextOf(const Object& object); // the object's own text, or the first one below the object
    static std::vector<Object*> Touchable();         // all objects that a finger can reach
    static std::string Tree();                       // all objects on the screen, one on each line
};
