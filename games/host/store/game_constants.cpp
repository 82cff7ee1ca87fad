#include "games/host/store/game_constants.h"

bool Utilities::GetIntPrefData(std::string_view key)
{
    if (!GameStore::Has(key))
        GameStore::Set(key, 0);
    return GameStore::GetInt(key) == 0;
}
