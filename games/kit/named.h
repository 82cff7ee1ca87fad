#pragma once
#include "engine/physics/contact.h"

namespace GameKit {

/// Whether a part of the other one's name says so: "Wall Left" and "Low Wall" are walls.
inline bool IsNamed(const Contact& contact, std::string_view part)
{
    return contact._name.Text().find(part) != std::string_view::npos;
}

}
