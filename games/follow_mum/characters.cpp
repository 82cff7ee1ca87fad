#include "games/follow_mum/characters.h"
#include "games/follow_mum/coins.h"
#include <algorithm>

namespace follow_mum {

COMPONENT(CharacterManager);
COMPONENT(Character);

int CharacterManager::CurrentCharacterIndex() const
{
    return std::max(0, std::min(GameStore::GetInt(CURRENT_CHARACTER_KEY), int(characters.size()) - 1));
}

void Character::OnCreate()
{
    for (char& letter : _characterName)
        letter = char(std::toupper(static_cast<unsigned char>(letter)));
}

bool Character::Unlock()
{
    if (IsUnlocked())
        return true;
    if (CoinManager::instance()->Coins() < price)
        return false;
    GameStore::Set(_characterName, 1);
    CoinManager::instance()->RemoveCoins(price);
    return true;
}

}
