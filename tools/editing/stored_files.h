#pragma once
#include "engine/core.h"
#include <map>
#include <memory>

enum class FileSort : bool { Picture, Voice };

/// All of a file takes time, but only that shows whether it is broken.
enum class Extent : bool { Whole, Start };

/// What the school's storage has said about a file.
struct StoredFile {
    FileSort _sort{};
    bool _isMissing = false;
    bool _isUnreadable = false;        // for children's tablets
    std::string _version{};            // which one it is; empty: it can't be told
    bool _isInPlaceOfLibrarys = false; // which has one of that name, too
};
using StoredFiles = std::map<std::string, StoredFile>; // by their names in StorageAddresses

/// Asks for all that isn't among the findings, some at once. Without the network it finds nothing wrong.
Routine FindStored(StoredFiles wanted, Extent extent, std::shared_ptr<StoredFiles> found);
