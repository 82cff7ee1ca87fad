#pragma once
#include "games/host/store/game_constants.h"
#include "games/kit/sound_manager.h"

namespace follow_mum {

/// The sounds of this game's menus and panels. The sounds for hops, coins and mistakes are in AudioController, which
/// most games use.
class SoundManager final : public GameKit::SoundManager {
public:
    static SoundManager& Instance() { return *FirstInScene<SoundManager>(); }
    static void Play(Sound SoundManager::* sound);

    bool IsSoundOff() const { return GameStore::GetInt(SoundPreference, 1) == 0; }
    void ToggleSound();

    Event<bool> SoundStatusChanged;
    Sound tick, rewarded, unlock;

private:
    static constexpr std::string_view SoundPreference = "SoundPreference";

    DESCRIBE(SoundManager, GameKit::SoundManager, tick, rewarded, unlock)
};

}
