#pragma once
#include "engine/physics/contact.h"

namespace GameKit {

/// True if the other object's name contains this part: IsNamed(contact, "Wall") for "Wall Left" and "Low Wall".
inline bool IsNamed(const Contact& contact, std::string_view part)
{
    return contact._name.Text().find(part) != std::string_view::npos;
}

}
