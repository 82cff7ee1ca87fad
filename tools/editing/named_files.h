#pragma once
#include "backend/metadata/tools_data.h"
#include <set>

/// What a record names, for children to see, hear and open.
struct NamedFiles {
    explicit NamedFiles(const ToolsRecord& record);
    std::set<std::string> _pictures, _voices; // as StorageAddresses have them
    std::set<std::string> _contents;          // ids that icons open
};

/// How many of the school's exercises name such a file, or a word that has it.
size_t ExercisesWith(const std::string& file);
