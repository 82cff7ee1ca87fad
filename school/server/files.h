#pragma once
#include "engine/storage/json.h"
#include <optional>
#include <stdexcept>
#include <string>

namespace school {

/// Thrown if a file can't be written, or exists but can't be read: the disk is full or broken. Functions that take a
/// report from an app don't catch this. The door does, so that no app believes its report to be saved.
struct StorageFault : std::runtime_error {
    using runtime_error::runtime_error;
};

std::string ReadFile(const std::string& path); // empty if there is none
void WriteFile(const std::string& path, const std::string& bytes);

std::optional<std::string> ReadIfThere(const std::string& path);
void SetAside(const std::string& path); // renames a damaged file, so that it isn't overwritten

/// Reads what the school itself has written; empty if there is none. A damaged file is set aside, for somebody to mend.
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
