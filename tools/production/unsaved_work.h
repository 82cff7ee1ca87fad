#pragma once
#include "tools/production/tools_store.h"
#include <memory>

class FileLock;

/// What an author has made since a record was opened, in a file beside the store: a crash or a closed window doesn't
/// take it. The file goes when the work is saved or given up.
class UnsavedWork {
public:
    UnsavedWork(const ToolsRecord& asOpened, ToolsStore::Versions builtOn);
    ~UnsavedWork();
    UnsavedWork(const UnsavedWork&) = delete;

    /// By a program that has ended, or by a save that was refused. None: all was saved or given up.
    static std::shared_ptr<UnsavedWork> LeftBehind();
    const ToolsRecord& Record() const { return _record; }
    const std::string& Id() const { return _record->id; }

    /// The versions that the author had before him, or has agreed to replace.
    const ToolsStore::Versions& BuiltOn() const { return _builtOn; }
    bool IsBuiltOn(const ToolsRecord& version) const;
    void BuildOn(const ToolsRecord& version) { _builtOn.push_back(version); }

    void Follow(const ToolsRecord& record); // keeps it if it has changed
    bool Keep(const ToolsRecord& record);
    void Forget();
    const std::string& Path() const { return _path; }

private:
    UnsavedWork(std::string path, std::unique_ptr<FileLock> lock);
    void TakeFreePath();

    ToolsRecord _record;
    ToolsStore::Versions _builtOn;
    std::string _path, _text; // no path yet: nothing is kept
    std::unique_ptr<FileLock> _lock;
};
