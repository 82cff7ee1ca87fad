#include "games/dot_connect/save_data.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "games/host/store/game_store.h"
#include <algorithm>
#include <sstream>

namespace dotconnect {

struct SaveFile {
    std::optional<SaveData> game;
    DESCRIBE_RECORD(SaveFile, game)
};

constexpr std::string_view FileName = "save.json";

using Statuses = std::vector<std::pair<int, int>>; // in the order in which the levels were first completed

static Statuses StatusesFrom(std::string text)
{
    std::ranges::replace(text, '_', ' ');
    std::istringstream numbers(text);
    Statuses statuses;
    for (int level = 0, status = 0; numbers >> level >> status;)
        statuses.emplace_back(level, status);
    return statuses;
}

static std::string TextOf(const Statuses& statuses)
{
    std::string text;
    for (const auto& [level, status] : statuses)
        text += (text.empty() ? "" : "_") + std::to_string(level) + "_" + std::to_string(status);
    return text;
}

/// The entry with this key. A new one is added at the end.
template <class Entry, class Key>
static Entry& EntryOf(std::vector<Entry>& entries, Key Entry::* member, const Key& key)
{
    if (const auto found = std::ranges::find(entries, key, member); found != entries.end())
        return *found;
    entries.emplace_back().*member = key;
    return entries.back();
}

int SaveData::LastCompleted(std::string_view pack) const
{
    const auto found = std::ranges::find(last_completed, pack, &LastOfPack::pack_id);
    return found == last_completed.end() ? -1 : found->last_completed_level;
}

SaveData::Status SaveData::StatusOf(std::string_view pack, int level) const
{
    const auto found = std::ranges::find(level_statuses, pack, &StatusesOfPack::pack_id);
    if (found != level_statuses.end())
        for (const auto& [index, status] : StatusesFrom(found->level_statuses))
            if (index == level)
                return status == Starred ? Starred : Completed;
    return Unsolved;
}

void SaveData::Complete(const std::string& pack, int level, Status status)
{
    int& last = EntryOf(last_completed, &LastOfPack::pack_id, pack).last_completed_level;
    last = std::max(last, level);

    std::string& text = EntryOf(level_statuses, &StatusesOfPack::pack_id, pack).level_statuses;
    Statuses statuses = StatusesFrom(text);
    int& kept = EntryOf(statuses, &Statuses::value_type::first, level).second;
    kept = std::max(kept, int(status));
    text = TextOf(statuses);
}

LevelSaveData& SaveData::Unfinished(const std::string& id) { return EntryOf(level_save_datas, &LevelSaveData::id, id); }

bool SaveData::Load()
{
    std::string text;
    SaveFile file;
    if (!Files::Read(GameStore::PathOf(FileName), text) || !FromJson(text, file) || !file.game)
        return false;
    *this = std::move(*file.game);
    return true;
}

void SaveData::Save() const { Files::Write(GameStore::PathOf(FileName), ToJson(SaveFile{*this}, {._compact = true})); }

}
