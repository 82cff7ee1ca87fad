#pragma once
#include "engine/scene/log.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include <optional>

/// Reads JSON documents from assets/. Their files end in ".txt", because ".json" files in assets/ have the engine's own
/// format. A name is relative to assets/, and may leave out the ending.
namespace match_kit::FileUtils {

inline std::string PathOf(std::string_view name)
{
    return std::string(engine::PackedFolder) + std::string(name) + (name.ends_with(".txt") ? "" : ".txt");
}

inline bool FileExists(std::string_view name) { return engine::Files::Exists(PathOf(name)); }

/// Returns nothing, and logs an error, if the document is missing or broken.
template <class T>
std::optional<T> LoadJsonFile(std::string_view name)
{
    std::string text, error = "no such file";
    if (T record; engine::Files::Read(PathOf(name), text) && engine::FromJson(text, record, &error))
        return record;
    engine::LogError("{}: {}", name, error);
    return std::nullopt;
}

}
