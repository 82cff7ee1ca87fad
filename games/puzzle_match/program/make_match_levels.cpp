// Writes assets/Games/puzzle_match/Levels. A simple player tries each level 200 times. Its results decide how many
// moves or seconds the child gets, and how many points earn one, two and three stars.
#include "engine/scene/data.h"
#include "games/match_kit/file_utils.h"
#include "games/puzzle_match/rules/greedy_player.h"
#include <filesystem>

using namespace puzzle_match;

namespace {

// Each row is the left half of a board, and the right half mirrors it. The signs are:
// '.' a block of any colour, '*' the same under ice, ' ' a hole, 'o' a ball, '#' a stone, 'T' a teddy,
// '-' and '|' bombs that clear a row or a column, 'D' dynamite.
using Mask = std::vector<std::string_view>;
const Mask Small{"...", "...", "...", "...", "..."};
const Mask Round{" ...", "....", "....", "....", "....", " ..."};
const Mask Balls{"....", ".o..", "...o", "o...", "..o.", "...."};
const Mask Pond{"....", "....", "..**", "..**", "...*", "...."};
const Mask Wall{"....", "..-.", "....", "....", "....", "#.#.", "####"};
const Mask Teddies{"..T.", "....", "....", "....", "....", "...."};
const Mask Heart{" .. ", "....", "...D", "....", " ...", "  ..", "   ."};
const Mask Window{"....", ".o.o", "....", "o.. ", "... ", ".o..", "..o."};
const Mask Frost{"*...", "*...", "*..|", "*...", "*...", "**..", "****"};
const Mask Castle{" . .", "....", ".o..", "...o", "#...", "#.**", "##**"};
const Mask Bridge{"....", "...o", "....", "o...", "..##", "*.  ", "**  "};
const Mask Palace{". . ", "....", "o.|.", "..o.", "*...", "**.#", "#*##"};
const Mask* const Masks[] = {&Small,   &Small,  &Round, &Balls,   &Round, &Pond,   &Wall,   &Teddies, &Heart,  &Window,
                             &Round,   &Frost,  &Balls, &Teddies, &Wall,  &Heart,  &Castle, &Pond,    &Window, &Frost,
                             &Teddies, &Bridge, &Heart, &Wall,    &Round, &Window, &Frost,  &Teddies, &Pond,   &Palace};

void AddTile(Level& level, char sign)
{
    if (const size_t booster = std::string_view("-|D").find(sign); booster != std::string_view::npos) {
        level.tiles.emplace_back(BoosterTile{{}, BoosterType(booster)});
        return;
    }
    const size_t kind = std::string_view(". o#T").find(sign == '*' ? '.' : sign);
    level.tiles.emplace_back(BlockTile{{BlockerType(sign == '*')}, BlockType(int(BlockType::RandomBlock) + int(kind))});
}

void AddGoals(Level& level, std::string_view signs)
{
    const auto count = [&](char sign) { return int(std::ranges::count(signs, sign)); };
    for (const auto& [sign, type] :
         {std::pair{'o', BlockType::Ball}, {'#', BlockType::Stone}, {'T', BlockType::Collectable}})
        if (count(sign))
            level.goals.emplace_back(CollectBlockGoal{{}, type, count(sign) + (sign == 'T' ? level.id / 14 : 0)});
    if (count('*'))
        level.goals.emplace_back(CollectBlockerGoal{{}, BlockerType::Ice, count('*')});
    if (level.id % 20 == 5)
        level.goals.emplace_back(ReachScoreGoal{{}, 800 + 30 * level.id});
    const size_t wanted = level.id % 20 == 5 ? 0 : level.id == 1 ? 1 : level.id < 11 ? 2 : 3;
    for (size_t colour = 0; level.goals.size() < wanted; ++colour)
        level.goals.emplace_back(CollectBlockGoal{{}, BlockType(level.availableColors[colour]), 9 + level.id});
}

Level LayOut(int id)
{
    const Mask& mask = *Masks[id - 1];
    Level level;
    level.id = id;
    level.width = 2 * int(mask[0].size());
    level.height = int(mask.size());
    std::string signs;
    for (const std::string_view half : mask)
        signs.append(half).append(half.rbegin(), half.rend());
    for (const char sign : signs)
        AddTile(level, sign);
    for (int colour = 0; colour < (id < 5 ? 3 : id == 23 || id == 25 ? 5 : 4); ++colour)
        level.availableColors.push_back(ColorBlockType((id - 1 + colour) % 6));
    AddGoals(level, signs);
    level.limitType = id % 10 == 9 ? LimitType::Time : LimitType::Moves;
    level.penalty = id > 15;
    level.awardBoostersWithRemainingMoves = true;
    level.awardedBoosterType = BoosterType(id % 3);
    level.collectableChance = 15;
    for (int type = 0; type < BoosterKinds; ++type)
        level.availableBoosters[EnumName(BoosterType(type))] = id > 2 + type;
    return level;
}

void Tune(Level& level, const GameConfiguration& config)
{
    constexpr size_t Seeds = 200;
    constexpr int SecondsForAMove = 6;
    std::vector<int> moves, scores;
    for (size_t seed = 0; seed < Seeds; ++seed) {
        Random::Seed(seed);
        Board board(level, config);
        moves.push_back(PlayGreedily(board, 80));
        scores.push_back(board.gameState.score);
    }
    std::ranges::sort(moves);
    std::ranges::sort(scores);
    const int spare = std::max(1, 13 - level.id / 2); // for children, who aim less well
    level.limit = (moves[Seeds * 9 / 10] + spare) * (level.limitType == LimitType::Time ? SecondsForAMove : 1);
    level.score1 = scores[0] / 20 * 10;
    level.score3 = scores[Seeds * 3 / 4] / 10 * 10 + (level.limitType == LimitType::Moves ? 200 : 0);
    level.score2 = std::max(scores[Seeds / 4], level.score3 / 2) / 10 * 10; // so that the marks stand apart on the bar
}

}

int main()
{
    const auto config =
        match_kit::FileUtils::LoadJsonFile<GameConfiguration>("Games/puzzle_match/Configuration").value();
    const std::string folder = std::filesystem::absolute(AssetFolder + "Games/puzzle_match/Levels/").string();
    for (int id = 1; id <= int(std::size(Masks)); ++id) {
        Level level = LayOut(id);
        Tune(level, config);
        Log("{}: limit {}, stars at {} {} {}", id, level.limit, level.score1, level.score2, level.score3);
        if (!Files::Write(folder + std::to_string(id) + ".txt", ToJson(level, {._compact = true}) + "\n"))
            return 1;
    }
}
