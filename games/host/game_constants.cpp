#include "games/host/game_constants.h"
#include "engine/storage/settings.h"

bool Utilities::GetIntPrefData(std::string_view key)
{
    if (!Settings::Has(key))
        Settings::Set(key, 0);
    return Settings::GetInt(key) == 0;
}
