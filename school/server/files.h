#pragma once
#include "engine/storage/json.h"
#include <optional>
#include <stdexcept>
#include <string>

namespace school {

/// Thrown if a file can't be written, or if it exists but can't be read, for example because the disk is full or
/// broken. Don't catch this exception in a function that saves a child's work. The server (door.h) catches it and
/// answers with an error. The app then keeps the work and sends it again later.
struct StorageFault : std::runtime_error {
    using runtime_error::runtime_error;
};

std::string ReadFile(const std::string& path); // returns an empty text if there is no such file
void WriteFile(const std::string& path, const std::string& bytes);

std::optional<std::string> ReadIfThere(const std::string& path);
void SetAside(const std::string& path); // renames a damaged file, so that it isn't overwritten

/// Reads a record from a file that the school itself has written. Returns an empty record if there is no such file. If
/// the file is damaged, it is renamed, so that somebody can mend it, and the record is empty as well.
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
