#pragma once
#include "backend/metadata/tools_data.h"

/// The file with the records of all tools. A missing one is an empty one; one that can't be read is never written.
namespace ToolsStore {

using Versions = std::vector<ToolsRecord>; // of one record

[[nodiscard]] bool IsReadable();
/// In place of the one with its id. The school may still have one of those that it is built on.
[[nodiscard]] bool Put(const ToolsRecord& record, const Versions& builtOn = {});
ToolsRecord Find(std::string_view id);   // as the file has it now; another copy of the tools may write, too
bool IsPossibleId(std::string_view id);  // "$" begins what the file says about itself
std::string NextId(std::string_view id); // PAGE67 after PAGE66, also in Arabic digits and in brackets

// The school's records replace the whole file, at a start and when they are published. So a record that was put also
// waits in a file of its own, until the service has it.
void Reload();                              // lays those that wait over the store, and has the app read it again
void MarkPosted(const ToolsRecord& record); // a later edit of it goes on waiting
std::vector<std::string> UnpostedIds();
Versions VersionsOf(const ToolsRecord& stored); // itself, and what it is built on if it isn't posted
/// What the school has, in the place of what this machine has. None: it can't be read here.
bool TakeTheirs(const std::string& id, const ToolsRecord& theirs);

// Files beside the store: "JSONs/ProductionToolsData.broken-1.txt".
std::string PathBeside(const std::string& what, int number);
std::string FreePathBeside(const std::string& what); // with the first number that is free
std::vector<std::string> PathsBeside(const std::string& what);
/// Before the metadata service reads the store: it puts the seed in the place of a broken one. Gives the path of
/// the copy, or nothing.
std::string KeepIfBroken();
/// The same for the file of those that wait: without it the next ones can be saved.
std::string SetWaitingAsideIfBroken();

std::string PostedBody(const ToolsRecord& record);

}
