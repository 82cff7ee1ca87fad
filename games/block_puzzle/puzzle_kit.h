#pragma once
#include "engine/sound/clip.h"
#include "engine/storage/text_map.h"
#include "games/kit/singleton_component.h"

namespace block_puzzle {

using PuzzleKit::SingletonComponent;

struct ISaveable {
    virtual std::string_view SaveId() const = 0;
    virtual std::string Save() const = 0; // returns a JSON text
};

/// Saves each registered object to its own file: at intervals, when the app is paused, when the object unregisters, and
/// when this manager is switched off.
class SaveManager final : public SingletonComponent<SaveManager> {
public:
    void Register(const ISaveable& saveable);
    void Unregister(const ISaveable& saveable);
    std::string LoadSave(std::string_view id) const; // returns an empty text if nothing was saved
    void SaveAll() const;

    bool enableEncryption = false; // scrambles the files, but only to keep a curious child from editing them

private:
    void OnStart() override;
    void OnPause() override { SaveAll(); }
    void OnDisable() override;
    void Write(const ISaveable& saveable) const;

    float saveInterval = 10;
    int _scramble = 0;
    std::vector<const ISaveable*> _saveables;

    DESCRIBE(SaveManager, SingletonComponent<SaveManager>, saveInterval, enableEncryption, _scramble)
};

/// Base of the managers that SaveManager saves.
template <class T>
class SaveableManager : public SingletonComponent<T>, public ISaveable {
protected:
    virtual void Load(std::string_view json) = 0; // begins from scratch if json is empty or broken

    void Initialize() override
    {
        _saves = SaveManager::Instance();
        _saves->Register(*this);
        Load(_saves->LoadSave(SaveId()));
    }
    void OnDisable() override
    {
        if (_saves)
            _saves->Unregister(*this);
    }

private:
    Ref<SaveManager> _saves;

    DESCRIBE(SaveableManager, SingletonComponent<T>)
};

inline constexpr std::string_view Coins = "coins";

class CurrencyManager final : public SaveableManager<CurrencyManager> {
public:
    int GetAmount(std::string_view id) const;
    void Give(std::string_view id, int amount);
    [[nodiscard]] bool TrySpend(std::string_view id, int amount);

    Event<std::string_view> OnCurrencyChanged;

private:
    struct Saved {
        TextMap<int> amounts;
        DESCRIBE_RECORD(Saved, amounts)
    };
    std::string_view SaveId() const override { return "currency_manager"; }
    std::string Save() const override;
    void Load(std::string_view json) override;

    int _startingCoins = 0;
    Saved _saved;

    DESCRIBE(CurrencyManager, SaveableManager<CurrencyManager>, _startingCoins)
};

struct SoundInfo {
    std::string id;
    Clip audioClip;
    bool isMusic = false; // music repeats
    bool playAndLoopOnStart = false;
    float clipVolume = 1;
    DESCRIBE_RECORD(SoundInfo, id, audioClip, isMusic, playAndLoopOnStart, clipVolume)
};

/// Plays sounds by their id. The child can switch off music and other sounds in the settings that all games share. The
/// format of the save file has such switches, too. The game obeys them, but has no buttons that change them.
class SoundManager final : public SaveableManager<SoundManager> {
public:
    void Play(std::string_view id, float delay = 0);

private:
    struct Saved {
        bool is_music_on = true, is_sound_effects_on = true;
        DESCRIBE_RECORD(Saved, is_music_on, is_sound_effects_on)
    };
    std::string_view SaveId() const override { return "sound_manager"; }
    std::string Save() const override;
    void Load(std::string_view json) override;
    void OnStart() override;

    std::vector<SoundInfo> soundInfos;
    Saved _saved;

    DESCRIBE(SoundManager, SaveableManager<SoundManager>, soundInfos)
};

}
