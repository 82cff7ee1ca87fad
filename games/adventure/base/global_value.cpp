#include "games/adventure/base/global_value.h"
#include "games/host/store/game_constants.h"
#include <algorithm>
#include <limits>

namespace adventure {

COMPONENT(LevelMapType);
COMPONENT(DefaultValueKeyboard);
COMPONENT(DefaultValue);
COMPONENT(CharacterHolder);

static constexpr GlobalValue::Stored StoredBullets{"Bullets", 3};

int GlobalValue::Bullets() { return std::clamp(StoredBullets.Get(), 0, getDartLimited()); }
void GlobalValue::SetBullets(int count) { StoredBullets.Set(count); }

static std::string ScrollKey(int level, int id) { return "AteScroll" + std::to_string(level) + std::to_string(id); }

void GlobalValue::SetScrollLevelAte(int scrollID) { GameStore::Set(ScrollKey(Run->levelPlaying, scrollID), 1); }
bool GlobalValue::IsScrollLevelAte(int scrollID) { return IsScrollLevelAte(Run->levelPlaying, scrollID); }
bool GlobalValue::IsScrollLevelAte(int level, int scrollID)
{
    return GameStore::GetInt(ScrollKey(level, scrollID)) == 1;
}

bool KeyCode::FromText(std::string_view text)
{
    _key = text == "Space" ? Key::Space : text.size() == 1 ? Key(text[0]) : Key::None;
    return _key != Key::None;
}

const DefaultValueKeyboard& DefaultValueKeyboard::Keys()
{
    static const DefaultValueKeyboard none;
    const DefaultValueKeyboard* keys =
        DefaultValue::Instance ? DefaultValue::Instance.Get() : FirstInScene<DefaultValueKeyboard>();
    return keys ? *keys : none;
}

void DefaultValue::OnCreate()
{
    Instance = this;
    GlobalValue::Run->normalBulletLimited = normalBulletLimited;
}

void CharacterHolder::GetPickedCharacter()
{
    const int index = GlobalValue::ChosenCharacterID.Get() - 1;
    CharacterPicked = index >= 0 && index < int(Characters.size()) ? Characters[size_t(index)] : nullptr;
}

class ResetData final : public Component {
public:
    void UnlockAll()
    {
        GlobalValue::WorldReached.Set(std::numeric_limits<int>::max());
        for (int world = 1; world <= 99; ++world)
            GameStore::Set(std::to_string(world), 10000);
    }

private:
    void OnStart() override { CharacterHolder::Instance->GetPickedCharacter(); }

    DESCRIBE(ResetData, Component, UnlockAll)
};
COMPONENT(ResetData);

}
