#pragma once
#include "backend/metadata/tools_data.h"

/// The file with the records of all tools. A missing file counts as empty. If the file can't be read, it is never
/// overwritten.
namespace ToolsStore {

using Versions = std::vector<ToolsRecord>; // several versions of one record

[[nodiscard]] bool IsReadable();
/// Stores the record, and replaces the one with the same id. `builtOn` are the earlier versions on which this record is
/// based. If the school still has one of them, the record may replace it.
[[nodiscard]] bool Put(const ToolsRecord& record, const Versions& builtOn = {});
ToolsRecord Find(std::string_view id);   // always reads the file, as another copy of the tools may have changed it
bool IsPossibleId(std::string_view id);  // false if it begins with "$", as the file's own members do
std::string NextId(std::string_view id); // "PAGE67" for "PAGE66", "PAGE(3)" for "PAGE(2)"; also with Arabic digits

// At each start, and when records are published, the school's records replace the whole file. So a record that an
// author has stored is also kept in a second file, where it waits until the school has it.

/// Puts the waiting records back into the store, and makes the app read the store again.
void Reload();
/// Call this when the school has received this version of a record. If the author has changed the record since, the new
/// version keeps waiting.
void MarkPosted(const ToolsRecord& record);
std::vector<std::string> UnpostedIds(); // the ids of the waiting records
/// Returns the record itself. While it waits, also returns the earlier versions on which it is based.
Versions VersionsOf(const ToolsRecord& stored);
/// Replaces the record on this computer by the school's record, `theirs`. If `theirs` is empty, because this program
/// can't read it, removes the record on this computer.
bool TakeTheirs(const std::string& id, const ToolsRecord& theirs);

// The next three functions return paths of files in the same folder. PathBeside("broken", 1) returns
// "JSONs/ProductionToolsData.broken-1.txt".
std::string PathBeside(const std::string& what, int number);
std::string FreePathBeside(const std::string& what); // the path with the first free number
std::vector<std::string> PathsBeside(const std::string& what);
/// If the store is broken, copies it and returns the copy's path. Otherwise returns an empty text. Call this before the
/// metadata service reads the store, because that replaces a broken store with the file that came with the app.
std::string KeepIfBroken();
/// If the file of waiting records is broken, renames it, so that new records can be saved, and returns its new path.
/// Otherwise returns an empty text.
std::string SetWaitingAsideIfBroken();

std::string PostedBody(const ToolsRecord& record); // the record as JSON, as it is sent to the school

}
