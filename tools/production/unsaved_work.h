#pragma once
#include "tools/production/tools_store.h"
#include <memory>

class FileLock;

/// What an author has changed since a record was opened. It is kept in a file beside the store, so that no crash or
/// closed window loses it. The file is deleted when the work is saved or discarded.
class UnsavedWork {
public:
    UnsavedWork(const ToolsRecord& asOpened, ToolsStore::Versions builtOn);
    ~UnsavedWork();
    UnsavedWork(const UnsavedWork&) = delete;

    /// Returns work left behind by a program that has ended, or by a refused save. Null if everything was saved or
    /// discarded.
    static std::shared_ptr<UnsavedWork> LeftBehind();
    /// The work that follows when an author saves and goes on editing. It is based on the version that is being saved
    /// now.
    std::shared_ptr<UnsavedWork> Next();
    /// True if an author saved one of the two, and then went on with the other.
    bool IsOfOneAuthorWith(const UnsavedWork& other) const { return _isAtSchool == other._isAtSchool; }

    const ToolsRecord& Record() const { return _record; }
    const std::string& Id() const { return _record->id; }

    /// The versions that the author has seen, or has agreed to replace.
    const ToolsStore::Versions& BuiltOn() const { return _builtOn; }
    bool IsBuiltOn(const ToolsRecord& version) const;
    void BuildOn(const ToolsRecord& version) { _builtOn.push_back(version); }
    /// True if the school never had this record: if it has a record with the same id, that is a different one.
    bool IsNew() const;
    bool WasNeverSaved() const { return IsNew() && _builtOn.size() == 1; }
    void Rename(const std::string& id);

    bool HasChanged(const ToolsRecord& record) const { return TextOf(record) != TextOf(_asOpened); }
    void CountAsChanged() { _asOpened.Clear(); }
    void Follow(const ToolsRecord& record); // saves the record in the file while it differs from the opened one
    bool Keep(const ToolsRecord& record);   // saves the record in the file in any case
    void Forget();                          // deletes the file
    const std::string& Path() const { return _path; }

    /// True once the school has this author's work: later saves then replace it without asking. It is shared by all
    /// saves of an author who goes on editing.
    std::shared_ptr<bool> _isAtSchool = std::make_shared<bool>(false);
    bool _goesOn = false; // the author goes on editing, and is only told of failures
    ToolsRecord _theirs;  // the other author's version, if this author didn't want to replace it

private:
    UnsavedWork(std::string path, std::unique_ptr<FileLock> lock);
    void TakeFreePath();
    static std::string TextOf(const ToolsRecord& record) { return ToolsStore::PostedBody(record); }

    ToolsRecord _record;
    ToolsStore::Versions _builtOn;
    ToolsRecord _asOpened;    // empty if the work counts as changed anyway
    std::string _path, _text; // _path is empty while there is no file
    std::unique_ptr<FileLock> _lock;
};
