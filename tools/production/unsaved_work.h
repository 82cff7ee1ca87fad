#pragma once
#include "tools/production/tools_store.h"
#include <memory>

class FileLock;

/// A record as an author has changed it since opening it. It is kept in a file beside the store, so that the changes
/// aren't lost if the program crashes or is closed. The file is deleted when the work is saved or discarded.
class UnsavedWork {
public:
    UnsavedWork(const ToolsRecord& asOpened, ToolsStore::Versions builtOn);
    ~UnsavedWork();
    UnsavedWork(const UnsavedWork&) = delete;

    /// Returns work that was neither saved nor discarded before the program ended, or that couldn't be saved. Returns
    /// null if there is none.
    static std::shared_ptr<UnsavedWork> LeftBehind();
    /// Call this when the author saves without leaving the editor. This object then contains only what is being saved.
    /// Returns a new object for the changes that the author makes from now on.
    std::shared_ptr<UnsavedWork> Next();
    /// Returns true if the author has saved one of these objects, and then gone on with the same record in the other.
    /// Such objects share the value `_isAtSchool`.
    bool IsSameWorkAs(const UnsavedWork& other) const { return _isAtSchool == other._isAtSchool; }

    const ToolsRecord& Record() const { return _record; }
    const std::string& Id() const { return _record->id; }

    /// Returns the versions of the record that this work may replace: the author has seen them, or has agreed to
    /// replace them.
    const ToolsStore::Versions& BuiltOn() const { return _builtOn; }
    bool IsBuiltOn(const ToolsRecord& version) const;
    void BuildOn(const ToolsRecord& version) { _builtOn.push_back(version); }
    /// Returns true if this author has made the record, and the school doesn't have it yet. The school may still have
    /// another author's record with the same id.
    bool IsNew() const;
    bool WasNeverSaved() const { return IsNew() && _builtOn.size() == 1; }
    void Rename(const std::string& id);

    bool HasChanged(const ToolsRecord& record) const { return TextOf(record) != TextOf(_asOpened); }
    void MarkAsChanged() { _asOpened.Clear(); }
    void Follow(const ToolsRecord& record); // if the record differs from the opened one, writes it into the file
    bool Keep(const ToolsRecord& record);   // writes the record into the file in any case
    void Forget();                          // deletes the file
    const std::string& Path() const { return _path; }

    /// False at first: if the school has the record already, saving then asks the author whether to overwrite it. Once
    /// this is true, saving only asks if another author has changed the record. The object that Next() returns shares
    /// this value, so that the author isn't asked again at each save.
    std::shared_ptr<bool> _isAtSchool = std::make_shared<bool>(false);
    bool _goesOn = false; // true if the author saved without leaving the editor; success then shows no message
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
