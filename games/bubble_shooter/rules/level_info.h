#pragma once
#include "core/extensions/collections.h"
#include "engine/core.h"
#include "engine/storage/one_of.h"

namespace bubble_shooter {

enum class ColorBubbleType { Black, Blue, Brown, Green, Orange, Pink, Purple, Red, White, Yellow };
DESCRIBE_ENUM(ColorBubbleType, Black, Blue, Brown, Green, Orange, Pink, Purple, Red, White, Yellow)
enum class CoverType { None, Ice, Cloud };
DESCRIBE_ENUM(CoverType, None, Ice, Cloud)
enum class BlockerBubbleType { Stone, IronBubble, VoidBubble, StickyBubble };
enum class BoosterBubbleType { Bomb, HorizontalBomb, ColorBomb };
enum class PurchasableBoosterBubbleType { SuperAim, RainbowBubble, HorizontalBomb, CircleBomb };

/// The kind of a bubble, a tile or a goal. Some kinds have several types. The enumerations above list the types of
/// Color, Blocker, Booster and Purchasable.
///
/// The type of a Random bubble is a number from 0 to 9. When a level begins, each number gets a colour, so Random
/// bubbles with the same number have the same colour.
enum class BubbleKind { None, Color, Random, Blocker, Booster, Collectable, Purchasable, Energy, Leaf };
DESCRIBE_ENUM(BubbleKind, None, Color, Random, Blocker, Booster, Collectable, Purchasable, Energy, Leaf)

using Colours = std::vector<ColorBubbleType>;

struct TileInfo {
    BubbleKind Kind{};
    int Type = 0;
    CoverType Cover{};

    template <class T>
    bool Is(BubbleKind kind, T type) const
    {
        return Kind == kind && Type == int(type);
    }
    TileInfo InColours(const Colours& drawn) const
    {
        return Kind == BubbleKind::Random ? TileInfo{BubbleKind::Color, int(InTurn(drawn, Type)), Cover} : *this;
    }
    DESCRIBE_RECORD(TileInfo, Kind, Type, Cover)
};

struct LevelGoal {
    TileInfo Wanted;
    int Amount = 0;
    DESCRIBE_RECORD(LevelGoal, Wanted, Amount)
};

struct LevelInfo {
    int Number = 0, Columns = 0, NumBubbles = 0;
    int Star1Score = 0, Star2Score = 0, Star3Score = 0;
    std::string BackgroundSprite;
    std::vector<std::vector<TileInfo>> Tiles; // the top row first; every second row is one bubble shorter
    Colours AvailableColors;
    std::vector<LevelGoal> Goals;
    bool IsSuperAimAvailable = true, IsRainbowBombAvailable = true;
    bool IsHorizontalBombAvailable = true, IsCircleBombAvailable = true;
    DESCRIBE_RECORD(LevelInfo, Number, Columns, NumBubbles, Star1Score, Star2Score, Star3Score, BackgroundSprite, Tiles,
                    AvailableColors, Goals, IsSuperAimAvailable, IsRainbowBombAvailable, IsHorizontalBombAvailable,
                    IsCircleBombAvailable)
};

struct GameConfiguration {
    int DefaultBubbleScore = 10, NumExtraBubbles = 5, MaxLives = 5, TimeToNextLife = 300;
    DESCRIBE_RECORD(GameConfiguration, DefaultBubbleScore, NumExtraBubbles, MaxLives, TimeToNextLife)
};

}
