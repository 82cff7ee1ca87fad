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
    /// For an author who saves and goes on: built on what is being saved now.
    std::shared_ptr<UnsavedWork> Next();
    bool IsOfOneAuthorWith(const UnsavedWork& other) const { return _isHis == other._isHis; }

    const ToolsRecord& Record() const { return _record; }
    const std::string& Id() const { return _record->id; }

    /// The versions that the author had before him, or has agreed to replace.
    const ToolsStore::Versions& BuiltOn() const { return _builtOn; }
    bool IsBuiltOn(const ToolsRecord& version) const;
    void BuildOn(const ToolsRecord& version) { _builtOn.push_back(version); }
    /// The school has never had any of it: what is there under its id is another record.
    bool IsNew() const;
    bool WasNeverSaved() const { return IsNew() && _builtOn.size() == 1; }
    void Rename(const std::string& id);

    bool HasChanged(const ToolsRecord& record) const { return TextOf(record) != TextOf(_asOpened); }
    void CountAsChanged() { _asOpened.Clear(); }
    void Follow(const ToolsRecord& record); // keeps it for as long as it differs
    bool Keep(const ToolsRecord& record);
    void Forget();
    const std::string& Path() const { return _path; }

    /// Shared by all saves of an author who goes on. Once it is his own work that the school has, nobody asks again.
    std::shared_ptr<bool> _isHis = std::make_shared<bool>(false);
    bool _goesOn = false; // only what fails is told
    ToolsRecord _theirs;  // what somebody else has made meanwhile, if he didn't want to replace it

private:
    UnsavedWork(std::string path, std::unique_ptr<FileLock> lock);
    void TakeFreePath();
    static std::string TextOf(const ToolsRecord& record) { return ToolsStore::PostedBody(record); }

    ToolsRecord _record;
    ToolsStore::Versions _builtOn;
    ToolsRecord _asOpened;    // none: it was never saved as it is
    std::string _path, _text; // no path yet: nothing is kept
    std::unique_ptr<FileLock> _lock;
};
