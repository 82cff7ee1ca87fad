#pragma once
#include "backend/metadata/tools_data.h"

/// The file with the records of all tools. A missing file counts as empty. If the file can't be read, it is never
/// overwritten.
namespace ToolsStore {

using Versions = std::vector<ToolsRecord>; // several versions of one record

[[nodiscard]] bool IsReadable();
/// Writes the record into the file, in place of any record with the same id. `builtOn` are the earlier versions on
/// which the record is based. When the record is later sent to the school, it may replace these versions there.
[[nodiscard]] bool Put(const ToolsRecord& record, const Versions& builtOn = {});
ToolsRecord Find(std::string_view id); // always reads the file, as another copy of the tools may have changed it
/// Returns false if the id is empty or begins with "$". In the file, names with "$" don't stand for records: "$type",
/// for example, says which type the data has.
bool IsPossibleId(std::string_view id);
std::string NextId(std::string_view id); // "PAGE67" for "PAGE66", "PAGE(3)" for "PAGE(2)"; also with Arabic digits

// At each start, and when records are published, the school's records replace the whole file. So a record that an
// author has stored is also kept in a second file, where it waits until the school has it.

/// Puts the waiting records back into the store, and makes the app read the store again.
void Reload();
/// Call this when the school has received this version of a record. If the author has changed the record since, the new
/// version keeps waiting.
void MarkPosted(const ToolsRecord& record);
std::vector<std::string> UnpostedIds(); // the ids of the waiting records
/// Returns a list that ends with the record itself. If the school doesn't have this record yet, the list begins with
/// the earlier versions on which the record is based.
Versions VersionsOf(const ToolsRecord& stored);
/// Deletes this computer's record with this id, and stores another author's record, `theirs`, in its place. The caller
/// must have kept a copy of the deleted record. If this program can't read the other author's record, `theirs` is
/// empty, and nothing takes the deleted record's place.
bool TakeTheirs(const std::string& id, const ToolsRecord& theirs);

// The next three functions return paths of other files in the store's folder. `what` says what such a file contains:
// PathBeside("broken", 1) returns "JSONs/ProductionToolsData.broken-1.txt", the path for a copy of a broken store.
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
