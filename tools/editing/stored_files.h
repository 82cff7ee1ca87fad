#pragma once
#include "engine/core.h"
#include <map>
#include <memory>

enum class FileSort : bool { Picture, Voice };

/// How much of a file to fetch. `Start` fetches only the first bytes. This is faster, but doesn't show whether the rest
/// of the file is damaged.
enum class Extent : bool { Whole, Start };

/// What the school's storage knows about a file.
struct StoredFile {
    FileSort _sort{};
    bool _isMissing = false;
    bool _isUnreadable = false;        // children's tablets can't read it
    std::string _version{};            // identifies the file's present version; empty if unknown
    bool _isInPlaceOfLibrarys = false; // an author's file with the same name as a file of the school's library
};
using StoredFiles = std::map<std::string, StoredFile>; // by file name, such as "ImagesLibrary/moon.png"

/// Asks the storage about the wanted files, several at a time, and adds the answers to `found`. Files that are already
/// in `found` are left out. If there is no network, no file counts as missing or unreadable.
Routine FindStored(StoredFiles wanted, Extent extent, std::shared_ptr<StoredFiles> found);
