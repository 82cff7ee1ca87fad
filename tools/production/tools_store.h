#pragma once
#include "backend/metadata/tools_data.h"

/// The file with the records of all tools. A missing file counts as empty; one that can't be read is never overwritten.
namespace ToolsStore {

using Versions = std::vector<ToolsRecord>; // of one record

[[nodiscard]] bool IsReadable();
/// Stores the record in place of the one with the same id. `builtOn` are the earlier versions that it is based on: the
/// school may still have one of them.
[[nodiscard]] bool Put(const ToolsRecord& record, const Versions& builtOn = {});
ToolsRecord Find(std::string_view id);   // reads the file, which another copy of the tools may have changed
bool IsPossibleId(std::string_view id);  // false if it begins with "$", as the file's own members do
std::string NextId(std::string_view id); // "PAGE67" for "PAGE66", "PAGE(3)" for "PAGE(2)"; also with Arabic digits

// The school's records replace the whole file, at each start and when they are published. So a record that an author
// has stored also waits in a second file, until the school has it.
void Reload();                              // puts the waiting records back into the store, and has the app reread it
void MarkPosted(const ToolsRecord& record); // the school has this version; a later edit of the record keeps waiting
std::vector<std::string> UnpostedIds();
Versions VersionsOf(const ToolsRecord& stored); // the record itself and, while it isn't posted, what it is built on
/// Replaces this machine's record by the school's, `theirs`. If `theirs` is empty, because it can't be read here, this
/// machine's record is removed.
bool TakeTheirs(const std::string& id, const ToolsRecord& theirs);

// Files beside the store: "JSONs/ProductionToolsData.broken-1.txt".
std::string PathBeside(const std::string& what, int number);
std::string FreePathBeside(const std::string& what); // with the first number that is free
std::vector<std::string> PathsBeside(const std::string& what);
/// Copies a broken store and returns the copy's path, or nothing. Call this before the metadata service reads the
/// store, because that replaces a broken store with the file that came with the app.
std::string KeepIfBroken();
/// Moves a broken file of waiting records aside, so that the next ones can be saved. Returns its new path, or nothing.
std::string SetWaitingAsideIfBroken();

std::string PostedBody(const ToolsRecord& record); // the record as JSON, as it is sent to the school

}
