#pragma once
#include "engine/storage/json.h"
#include <optional>
#include <stdexcept>
#include <string>

namespace school {

/// Something can't be written down, or is there and can't be read: the disk is full or broken. Nobody catches it before
/// the door, so no app takes for safe what isn't.
struct StorageFault : std::runtime_error {
    using runtime_error::runtime_error;
};

std::string ReadFile(const std::string& path); // empty if there is none
void WriteFile(const std::string& path, const std::string& bytes);

std::optional<std::string> ReadIfThere(const std::string& path);
void SetAside(const std::string& path);

/// What the school itself has written; empty if there is none. A damaged file is set aside, for who can mend it.
template <class T>
T ReadKept(const std::string& path)
{
    T record;
    const std::optional<std::string> text = ReadIfThere(path);
    if (!text || engine::FromJson(*text, record))
        return record;
    SetAside(path);
    return T();
}

}
