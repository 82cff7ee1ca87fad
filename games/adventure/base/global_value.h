#pragma once
#include "engine/core.h"
#include "engine/ui/input.h"
#include "games/host/store/game_store.h"

namespace adventure {

namespace AdventureConstant {
/// The number of the layout (level) that the child plays now or next. The first layout is 1. When the child finishes
/// the last layout, this number still goes up by 1.
inline ThisSitting<int> CURRENT_LEVEL;
inline ThisSitting<int> coins;
inline ThisSitting<int> safeCoins; // how many coins the child had when the layout began, and has again after a restart
}

/// Values that outlive a layout (a level). The values in `Run` are kept until the child leaves the game. The values of
/// type `Stored` are kept for good.
namespace GlobalValue {

struct InMemory {
    int levelPlaying = -1;
    int normalBulletLimited = 6;
    int savelives = 0;
    int lostInArena = 0; // the layout in which the hero last lost a life to the boss; 0: none
};
inline ThisSitting<InMemory> Run;

/// A number that is saved for each child. As long as nothing has been saved, it is `_otherwise`.
struct Stored {
    std::string_view _key;
    int _otherwise = 0;
    int Get() const { return GameStore::GetInt(_key, _otherwise); }
    void Set(int value) const { GameStore::Set(_key, value); }
    void Add(int amount) const { Set(Get() + amount); }
};
inline constexpr Stored LevelHighest{"AdventureHighestlevel"}, storeGod{"storeGod"}, Scroll{"Scroll"},
    isSetDefaultValue{"isSetDefaultValue"}, isOpenRateButton{"isOpenRateButton"}, WorldReached{"WorldReached", 1},
    ChosenCharacterID{"choosenCharacterID", 1};

/// Returns how many darts the hero has left, but never more than getDartLimited(). On the screen, darts are chestnuts.
int Bullets();
void SetBullets(int count);
inline int getDartLimited() { return Run->normalBulletLimited; }
// How many lives the hero has left.
inline int SaveLives() { return Run->savelives; }
inline void SetSaveLives(int count) { Run->savelives = std::max(count, 0); }
// Each layout (level) has three scrolls to collect. "Ate" in these names means that the child has collected the scroll,
// now or in an earlier game. Without `level`, the functions mean the layout that is being played.
void SetScrollLevelAte(int scrollID);
bool IsScrollLevelAte(int scrollID);
bool IsScrollLevelAte(int level, int scrollID);

}

enum class LEVELTYPE { Normal, BossFight };
DESCRIBE_ENUM(LEVELTYPE, Normal, BossFight)
enum class CONTROLLER { PLATFORM, RUNNER };
DESCRIBE_ENUM(CONTROLLER, PLATFORM, RUNNER)

/// The kind and the rules of a layout. Put it on the outermost object of each layout.
class LevelMapType final : public Component {
public:
    static inline Ref<LevelMapType> Instance;

    LEVELTYPE levelType{};
    CONTROLLER controllerType{};
    bool playerNoLimitLife = false;
    bool playerUnlimitedBullet = false;
    /// If true, the layout ends with a black screen and without a popup. Despite the name, no scene is loaded.
    bool forceLoadScene = false;

private:
    void OnCreate() override { Instance = this; }

    DESCRIBE(LevelMapType, Component, levelType, controllerType, playerNoLimitLife, playerUnlimitedBullet,
             forceLoadScene)
};

/// A key of the keyboard. Data files give its name, such as "A" or "Space".
struct KeyCode {
    Key _key = Key::None;
    bool FromText(std::string_view text);
};

/// The keys that control the hero, in addition to the arrow keys.
class DefaultValueKeyboard : public Component {
public:
    static const DefaultValueKeyboard& Keys();

    KeyCode keyMoveLeft, keyMoveRight, keyMoveDown, keyJump, keyNormalBullet, keyPause;

    DESCRIBE(DefaultValueKeyboard, Component, keyMoveLeft, keyMoveRight, keyMoveDown, keyJump, keyNormalBullet,
             keyPause)
};

/// What a child begins with, and the prices of the shop.
class DefaultValue final : public DefaultValueKeyboard {
public:
    static inline Ref<DefaultValue> Instance;
    static bool HasEndlessDarts() { return Instance && Instance->defaultBulletMax; }

    int defaultLives = 3, normalBulletLimited = 6, defaultBullet = 3, defaultGodItem = 0;
    int livePrice = 10, bulletPrice = 10;
    bool defaultBulletMax = false;

private:
    void OnCreate() override;

    DESCRIBE(DefaultValue, DefaultValueKeyboard, defaultLives, normalBulletLimited, defaultBullet, defaultGodItem,
             livePrice, bulletPrice, defaultBulletMax)
};

/// Knows which hero the child has picked. Heroes are numbered from 1, in the order of the list `Characters`.
class CharacterHolder final : public Component {
public:
    static inline Ref<CharacterHolder> Instance;
    void GetPickedCharacter();

    Ref<Object> CharacterPicked;

private:
    void OnCreate() override { Instance = this; }
    std::vector<Ref<Object>> Characters;

    DESCRIBE(CharacterHolder, Component, Characters)
};

}
