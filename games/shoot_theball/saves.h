#pragma once
#include "games/host/store/game_store.h"
#include <array>
#include <vector>

// What the game stores. Each record has a hash beside it. A record that doesn't match its hash is ignored.

namespace shoot_theball {

std::string Sha256_saltAndRound(std::string_view text);

namespace CoinsCore {
bool hasDataInStore();
int fetchCoins();
void saveCoins(int value);
void addCoins(int value);
[[nodiscard]] bool subtractCoins(int value);
}

/// The record of one level.
struct LevelNode {
    bool Load(); // returns false and changes nothing if no valid record is stored
    void Save() const;
    void Flush() const;

    int _levelIndex = 0;
    bool _isLock = true, _isComplete = false, _hinted = false;
    int _starsCompletedCount = 0;
    int _index = 0; // the record's place in LevelManager's list; getKey() puts this number into the store's keys
    DESCRIBE_RECORD(LevelNode, _levelIndex, _isLock)

private:
    std::string getKey(std::string_view name) const;
    std::string getHash() const;
};

enum class LookKind { Brusher, Material, Ball };
DESCRIBE_ENUM(LookKind, Brusher, Material, Ball)
inline constexpr LookKind LookKinds[] = {LookKind::Brusher, LookKind::Material, LookKind::Ball};

/// The brushes, inks and balls that the child has bought, as indexes into the catalogue (CustomizeDataSetSetting).
struct CustomizeDataSetCore {
    bool Load();
    void Save() const;
    std::vector<int>& Of(LookKind kind);
    bool Has(LookKind kind, int index);
    void removeIndex(LookKind kind, int index) { std::erase(Of(kind), index); }

    std::vector<int> brushMaterialsIndex, brushSpritesIndex, ballSpritesIndex;
    DESCRIBE_RECORD(CustomizeDataSetCore, brushMaterialsIndex, brushSpritesIndex, ballSpritesIndex)
};

/// The brush, the ink and the ball that the child has chosen.
class CustomizePlayerData {
public:
    static constexpr int NoIndex = -1;
    bool Load();
    void Save() const;
    bool dataIsValid() const;
    int& operator[](LookKind kind) { return _chosen[size_t(kind)]; }

private:
    std::string getHash() const;
    std::array<int, 3> _chosen{NoIndex, NoIndex, NoIndex};
};

}
