#include "games/block_puzzle/puzzle_kit.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/text/utf16.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include <algorithm>
#include <utility>

namespace block_puzzle {

COMPONENT(SaveManager);
COMPONENT(CurrencyManager);
COMPONENT(SoundManager);

// ---- save files ----

static std::string FileOf(std::string_view id) { return GameStore::PathOf("SaveFiles/" + std::string(id) + ".json"); }

void SaveManager::Register(const ISaveable& saveable)
{
    if (std::ranges::count(_saveables, saveable.SaveId(), &ISaveable::SaveId) > 0)
        return Log("[SaveManager] The ISaveable {} has already been registed", saveable.SaveId());
    _saveables.push_back(&saveable);
}

void SaveManager::Unregister(const ISaveable& saveable)
{
    if (std::erase(_saveables, &saveable) > 0)
        Write(saveable);
}

void SaveManager::OnStart()
{
    Every(saveInterval, [this] { SaveAll(); });
}

void SaveManager::OnDisable()
{
    SaveAll();
    _saveables.clear();
}

void SaveManager::SaveAll() const
{
    for (const ISaveable* saveable : _saveables)
        Write(*saveable);
}

void SaveManager::Write(const ISaveable& saveable) const
{
    std::string content = saveable.Save();
    if (enableEncryption)
        for (const char16_t unit : Utf16(std::exchange(content, {})))
            content += {char(unit ^ _scramble), char((unit ^ _scramble) >> 8)};
    if (!Files::Write(FileOf(saveable.SaveId()), content))
        LogError("An exception occured while saving {}", saveable.SaveId());
}

std::string SaveManager::LoadSave(std::string_view id) const
{
    std::string content;
    if (!Files::Read(FileOf(id), content) || !enableEncryption)
        return content;
    std::u16string text;
    for (size_t i = 0; i + 1 < content.size(); i += 2)
        text += char16_t((uint8_t(content[i]) | uint8_t(content[i + 1]) << 8) ^ _scramble);
    return Utf8(text);
}

// ---- coins ----

int CurrencyManager::GetAmount(std::string_view id) const
{
    const int* amount = _saved.amounts.Find(id);
    return amount ? *amount : 0;
}

void CurrencyManager::Give(std::string_view id, int amount)
{
    _saved.amounts[id] += amount;
    OnCurrencyChanged.Raise(id);
}

bool CurrencyManager::TrySpend(std::string_view id, int amount)
{
    if (GetAmount(id) < amount)
        return false;
    Give(id, -amount);
    return true;
}

std::string CurrencyManager::Save() const { return ToJson(_saved); }

void CurrencyManager::Load(std::string_view json)
{
    if (FromJson(json, _saved))
        return;
    _saved = {};
    _saved.amounts[Coins] = _startingCoins;
}

// ---- sounds ----

std::string SoundManager::Save() const { return ToJson(_saved); }

void SoundManager::Load(std::string_view json)
{
    if (!FromJson(json, _saved))
        _saved = {};
}

void SoundManager::OnStart()
{
    for (const SoundInfo& info : soundInfos)
        if (info.playAndLoopOnStart)
            Play(info.id);
}

void SoundManager::Play(std::string_view id, float delay)
{
    const auto info = std::ranges::find(soundInfos, id, &SoundInfo::id);
    if (info == soundInfos.end())
        return LogError("[SoundManager] There is no Sound Info with the given id: {}", id);
    if (delay > 0)
        After(delay, [this, id = info->id] { Play(id); });
    else if (info->isMusic && _saved.is_music_on)
        GameAudio().PlayMusic(info->audioClip);
    else if (!info->isMusic && _saved.is_sound_effects_on)
        GameAudio().PlayEffect(info->audioClip, info->clipVolume);
}

}
