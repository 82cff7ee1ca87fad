#pragma once
#include "backend/metadata/tools_data.h"
#include <set>

/// Lists the pictures and voices that a record uses, and the contents that its icons open. If the author has set an
/// icon's position to "NONE", children don't see the icon, and its content isn't listed.
struct NamedFiles {
    explicit NamedFiles(const ToolsRecord& record);
    std::set<std::string> _pictures, _voices; // file names such as "ImagesLibrary/moon.png"
    std::set<std::string> _contents;          // ids of the contents that the record's icons open
};

/// Returns how many of the school's exercises use this file. An exercise can name the file itself, or it can contain a
/// word that has this file as its picture or voice.
size_t ExercisesWith(const std::string& file);
