#pragma once
#include "backend/metadata/tools_data.h"
#include <set>

/// The files and contents that a record names, as far as children will see, hear or open them.
struct NamedFiles {
    explicit NamedFiles(const ToolsRecord& record);
    std::set<std::string> _pictures, _voices; // file names such as "ImagesLibrary/moon.png"
    std::set<std::string> _contents;          // ids of the contents that the record's icons open
};

/// Returns how many of the school's exercises use this file, directly or in one of their words.
size_t ExercisesWith(const std::string& file);
