#pragma once
#include "engine/core.h"
#include <map>
#include <memory>

enum class FileSort : bool { Picture, Voice };

/// How much of a file to fetch. Fetching the whole file takes time, but only that shows whether the file is broken.
enum class Extent : bool { Whole, Start };

/// What the school's storage has said about a file.
struct StoredFile {
    FileSort _sort{};
    bool _isMissing = false;
    bool _isUnreadable = false;        // children's tablets can't read it
    std::string _version{};            // identifies the file's present version; empty if unknown
    bool _isInPlaceOfLibrarys = false; // an author's file, but the school's library has one of this name, too
};
using StoredFiles = std::map<std::string, StoredFile>; // by file name, such as "ImagesLibrary/moon.png"

/// Asks the storage about those wanted files that aren't in `found` yet, several at a time, and adds the answers to
/// `found`. Without the network it finds nothing wrong.
Routine FindStored(StoredFiles wanted, Extent extent, std::shared_ptr<StoredFiles> found);
