#pragma once
#include "tools/production/tools_store.h"
#include <memory>

class FileLock;

/// A record that an author has opened, with the changes that aren't saved yet. The changes are also written into a file
/// beside the store, so that they aren't lost if the program crashes or is closed. The file is deleted when the author
/// saves or discards the changes.
class UnsavedWork {
public:
    UnsavedWork(const ToolsRecord& asOpened, ToolsStore::Versions builtOn);
    ~UnsavedWork();
    UnsavedWork(const UnsavedWork&) = delete;

    /// Returns work that was neither saved nor discarded before the program ended, or that couldn't be saved. Returns
    /// null if there is none.
    static std::shared_ptr<UnsavedWork> LeftBehind();
    /// Call this when the author saves without leaving the editor. Returns a new object for the changes that the author
    /// makes from now on. The old object keeps the earlier changes, which are saved in the background.
    std::shared_ptr<UnsavedWork> Next();
    /// Returns true if both objects have changes to the same record: one has the changes before a save, the other has
    /// the changes after it. Such objects point to the same `_mayReplace`.
    bool IsSameWorkAs(const UnsavedWork& other) const { return _mayReplace == other._mayReplace; }

    const ToolsRecord& Record() const { return _record; }
    const std::string& Id() const { return _record->id; }

    /// Returns the versions of the record on which this work is based: those that the author has opened or saved, or
    /// has agreed to replace. Saving may overwrite these versions, but no others.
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

    /// True once the author has saved this work to the school, or has agreed to replace the record there. Later saves
    /// only ask if another author has changed the record.
    std::shared_ptr<bool> _mayReplace = std::make_shared<bool>(false);
    bool _goesOn = false; // true if the author saved without leaving the editor; success then shows no message
    ToolsRecord _theirs;  // the other author's version, if this author didn't want to replace it

private:
    UnsavedWork(std::string path, std::unique_ptr<FileLock> lock);
    void TakeFreePath();
    static std::string TextOf(const ToolsRecord& record) { return ToolsStore::PostedBody(record); }

    ToolsRecord _record;
    ToolsStore::Versions _builtOn;
    ToolsRecord _asOpened;    // if this is empty, the work always counts as changed
    std::string _path, _text; // _path is empty while there is no file
    std::unique_ptr<FileLock> _lock;
};
