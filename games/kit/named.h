#pragma once
#include "engine/physics/contact.h"

namespace GameKit {

/// Returns true if the other object's name contains this text. IsNamed(contact, "Wall") is true for "Wall Left" and
/// "Low Wall".
inline bool IsNamed(const Contact& contact, std::string_view part)
{
    return contact._name.Text().find(part) != std::string_view::npos;
}

}
