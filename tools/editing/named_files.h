#pragma once
#include "backend/metadata/tools_data.h"
#include <set>

/// Lists the files and contents that a record names, and that children will see, hear or open.
struct NamedFiles {
    explicit NamedFiles(const ToolsRecord& record);
    std::set<std::string> _pictures, _voices; // file names such as "ImagesLibrary/moon.png"
    std::set<std::string> _contents;          // ids that icons open
};

/// How many of the school's exercises name this file, or a word that uses it.
size_t ExercisesWith(const std::string& file);
