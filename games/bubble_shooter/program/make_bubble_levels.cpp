// Writes the levels in assets/Games/bubble_shooter/Levels. To set the scores for one, two and three stars, a simulated
// player plays each level with exact aim. To set the number of shots, the player also plays with small misses, as a
// child does.
#include "core/extensions/collections.h"
#include "engine/scene/data.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "games/bubble_shooter/rules/careful_player.h"
#include <filesystem>

using namespace bubble_shooter;

namespace {

constexpr int Levels = 30, Columns = 10, BubbleScore = GameConfiguration().DefaultBubbleScore;

using enum ColorBubbleType;
const Colours Palettes[] = {{Red, Blue, Yellow, Green, White},
                            {Green, Pink, Blue, Orange, Black},
                            {Purple, Yellow, Green, Red, White},
                            {Blue, Orange, White, Purple, Brown}};

/// What is new in the game, with the first level that has it.
const std::pair<int, TileInfo> Novelties[] = {{4, {BubbleKind::Booster, int(BoosterBubbleType::Bomb), {}}},
                                              {5, {BubbleKind::Blocker, int(BlockerBubbleType::Stone), {}}},
                                              {7, {BubbleKind::Random, 0, CoverType::Ice}},
                                              {9, {BubbleKind::Booster, int(BoosterBubbleType::HorizontalBomb), {}}},
                                              {11, {BubbleKind::Random, 0, CoverType::Cloud}},
                                              {13, {BubbleKind::Blocker, int(BlockerBubbleType::StickyBubble), {}}},
                                              {15, {BubbleKind::Booster, int(BoosterBubbleType::ColorBomb), {}}},
                                              {17, {BubbleKind::Blocker, int(BlockerBubbleType::IronBubble), {}}},
                                              {20, {BubbleKind::Blocker, int(BlockerBubbleType::VoidBubble), {}}}};

/// Paints patches of one colour. The right half mirrors the left one.
void Paint(LevelInfo& level)
{
    const int rows = 4 + level.Number / 4, colours = int(level.AvailableColors.size());
    for (int row = 0; row < rows; ++row) {
        std::vector<TileInfo> tiles(size_t(Columns - row % 2));
        const size_t gap = level.Number % 2 ? size_t(std::max(0, row - rows + 4) / 2) : 0;
        for (size_t column = gap; column < Columns / 2; ++column) {
            TileInfo tile{BubbleKind::Random, Random::Whole(0, colours), {}};
            if (row == 0)
                tile.Type = int(column) * colours / (Columns / 2);
            else if (Random::Chance(0.72f - 0.01f * float(level.Number)))
                tile = column > gap && Random::Chance(0.5f) ? tiles[column - 1] : level.Tiles.back()[column];
            tiles[column] = tiles[tiles.size() - 1 - column] = tile;
        }
        level.Tiles.push_back(tiles);
    }
}

void Scatter(LevelInfo& level, TileInfo thing, int pairs)
{
    for (int tries = 0; pairs > 0 && tries < 100; ++tries) {
        std::vector<TileInfo>& row = level.Tiles[size_t(Random::Whole(1, int(level.Tiles.size()) - 1))];
        const size_t column = size_t(Random::Whole(0, 4));
        if (row[column].Kind != BubbleKind::Random)
            continue;
        thing.Type = thing.Kind == BubbleKind::Random ? row[column].Type : thing.Type;
        row[column] = row[row.size() - 1 - column] = thing;
        --pairs;
    }
}

int CountOf(const LevelInfo& level, TileInfo thing)
{
    int count = 0;
    for (const std::vector<TileInfo>& row : level.Tiles)
        count += int(std::ranges::count_if(row, [&](TileInfo tile) { return tile.Is(thing.Kind, thing.Type); }));
    return count;
}

LevelInfo LayOut(int number)
{
    LevelInfo level;
    level.Number = number;
    level.Columns = Columns;
    level.BackgroundSprite = "Games/bubble_shooter/made/wood" + std::to_string((number - 1) / 10);
    level.AvailableColors = Palettes[(number - 1) % 4];
    level.AvailableColors.resize(number < 6 ? 3 : number < 22 ? 4 : 5);
    level.IsRainbowBombAvailable = number >= 3;
    level.IsHorizontalBombAvailable = number >= 6;
    level.IsCircleBombAvailable = number >= 8;
    Paint(level);
    for (const auto& [first, thing] : Novelties)
        if (number == first || (number > first && Random::Chance(0.3f)))
            Scatter(level, thing, thing.Kind == BubbleKind::Booster ? 1 : thing.Kind == BubbleKind::Random ? 4 : 2);
    if (const TileInfo fish{BubbleKind::Collectable, 0, {}}; number % 3 == 0) {
        Scatter(level, fish, 1 + number / 10);
        level.Goals.push_back({fish, CountOf(level, fish)});
    } else if (number % 3 == 2 && number > 2)
        level.Goals.push_back({{BubbleKind::Leaf, 0, {}}, std::min(Columns, 3 + number / 3)});
    for (int slot = 0; level.Goals.size() < (number < 2 ? 1u : number < 13 ? 2u : 3u); ++slot)
        level.Goals.push_back({{BubbleKind::Random, slot, {}}, CountOf(level, {BubbleKind::Random, slot, {}}) * 3 / 4});
    return level;
}

/// Returns a number of shots that is nearly always enough for a player who misses a little. With it, such a player wins
/// 99 % of the games in level 1, and 93 % in level 30.
int ShotsForAChild(const LevelInfo& level)
{
    constexpr size_t Games = 300;
    constexpr float DegreesOff = 4;
    std::vector<int> shots;
    for (size_t game = 0; game < Games; ++game) {
        Board board(level, level.AvailableColors, BubbleScore);
        shots.push_back(PlayCarefully(board, 99, DegreesOff));
    }
    std::ranges::sort(shots);
    return shots[Games * size_t(992 - 2 * level.Number) / 1000];
}

/// Sets the shots and the score marks. Returns false if the level is too long or too short, or can't always be won.
bool Tune(LevelInfo& level)
{
    constexpr size_t Seeds = 30;
    std::vector<int> shots, scores;
    for (size_t seed = 0; seed < Seeds; ++seed) {
        Board board(level, level.AvailableColors, BubbleScore);
        shots.push_back(PlayCarefully(board, 50));
        scores.push_back(board.State.Score - shots.back() * BubbleScore);
        if (!board.IsWon())
            return false;
    }
    std::ranges::sort(shots);
    std::ranges::sort(scores);
    const auto isSmall = [](const LevelGoal& goal) {
        return goal.Wanted.Kind == BubbleKind::Random && goal.Amount < 6;
    };
    if (std::abs(shots[Seeds / 2] - (4 + level.Number * 2 / 3)) > 2 + level.Number / 6 ||
        std::ranges::any_of(level.Goals, isSmall))
        return false;
    const int forAChild = ShotsForAChild(level);
    if (forAChild > 20 + level.Number) // a layout that needs so many shots is much harder than the levels around it
        return false;
    level.NumBubbles = std::max(forAChild, shots[Seeds * 9 / 10] + std::max(3, 20 - level.Number * 2 / 3));
    const int leftOver = level.NumBubbles * BubbleScore;
    level.Star1Score = (scores[0] + leftOver) / 30 * 10;
    level.Star2Score = (scores[0] + leftOver) / 12 * 10;
    level.Star3Score = scores[Seeds / 4] + leftOver;
    return true;
}

}

int main()
{
    const std::string folder = std::filesystem::absolute(AssetFolder + "Games/bubble_shooter/Levels/").string();
    for (int number = 1; number <= Levels; ++number) {
        Random::Seed(uint64_t(number));
        LevelInfo level = LayOut(number);
        while (!Tune(level))
            level = LayOut(number);
        Log("{}: {} shots, stars at {} {} {}", number, level.NumBubbles, level.Star1Score, level.Star2Score,
            level.Star3Score);
        if (!Files::Write(folder + std::to_string(number) + ".txt", ToJson(level, {._compact = true}) + "\n"))
            return 1;
    }
}
