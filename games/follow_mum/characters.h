#pragma once
#include "games/host/store/game_constants.h"

namespace follow_mum {

struct CharacterData {
    Ref<Object> Leader, Follower;
    DESCRIBE_RECORD(CharacterData, Leader, Follower)
};

/// The families (a mum and her young), and which one the child plays with.
class CharacterManager final : public Singleton<CharacterManager> {
public:
    static constexpr std::string_view CURRENT_CHARACTER_KEY = "MEMORY_CURRENT_CHARACTER";

    int CurrentCharacterIndex() const; // always a valid index of `characters`
    void SetCurrentCharacterIndex(int index) { GameStore::Set(CURRENT_CHARACTER_KEY, index); }
    const CharacterData& Current() const { return characters.at(size_t(CurrentCharacterIndex())); }

    std::vector<CharacterData> characters;

    DESCRIBE(CharacterManager, Singleton<CharacterManager>, characters)
};

/// Put this on each mum. It knows what her family costs, and whether the child has it.
class Character final : public Component {
public:
    bool IsUnlocked() const { return isFree || GameStore::GetInt(_characterName) == 1; }
    [[nodiscard]] bool Unlock(); // buys the family; returns false if there are too few coins

    int price = 0;
    bool isFree = false;

private:
    void OnCreate() override;
    std::string _characterName;

    DESCRIBE(Character, Component, _characterName, price, isFree)
};

}
