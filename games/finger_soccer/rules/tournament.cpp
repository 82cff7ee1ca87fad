#include "tournament.h"
#include "stored.h"
#include <algorithm>

namespace FingerSoccer {

constexpr int Entrants = 8, Prize = 5000;
// One for each stage:
constexpr std::string_view TeamKeys[] = {"TournamentTeams", "WinnersLevelA", "WinnersLevelB"};
constexpr std::string_view ResultKeys[] = {"", "MatchResultsLevelA", "MatchResultsLevelB"};

static std::string TeamKey(int stage, int slot) { return std::string(TeamKeys[stage]) + std::to_string(slot); }
static std::string ResultKey(int stage, int slot) { return std::string(ResultKeys[stage]) + std::to_string(slot); }
static int TeamAt(int stage, int slot) { return GameStore::GetInt(TeamKey(stage, slot)); }

static void Draw()
{
    const int own = GameStore::GetInt(Stored::PlayerFlag);
    std::vector<int> others;
    for (int team = 0; others.size() < Entrants - 1; ++team)
        if (team != own)
            others.push_back(team);
    for (size_t i = others.size() - 1; i > 0; --i)
        std::swap(others[i], others[size_t(Random::Whole(0, int(i)))]);
    others.insert(others.begin(), own);
    for (int slot = 0; slot < Entrants; ++slot)
        GameStore::Set(TeamKey(0, slot), others[size_t(slot)]);
}

static void DecideRound(int stage)
{
    if (GameStore::Has(TeamKey(stage, 0)))
        return;
    for (int match = 0; match < Entrants >> stage; ++match) {
        const bool firstWins = match == 0 ? Tournament::HasWonLastMatch() : Random::Chance(0.5f);
        GameStore::Set(ResultKey(stage, match), int(firstWins));
        GameStore::Set(TeamKey(stage, match), TeamAt(stage - 1, 2 * match + !firstWins));
    }
}

static void PairUp(int stage)
{
    GameStore::Set(Stored::PlayerFlag, TeamAt(stage, 0));
    GameStore::Set(Stored::OpponentFlag, TeamAt(stage, 1));
    GameStore::Set(Stored::GameMode, 0);
}

int Tournament::Stage() { return std::clamp(GameStore::GetInt(Stored::Stage), 0, Over); }
bool Tournament::HasWonLastMatch() { return Stored::IsSet(Stored::MatchResult); }

void Tournament::Update()
{
    if (Stage() == 0) {
        Reset();
        Draw();
    } else if (Stage() < Over)
        DecideRound(Stage());
}

std::vector<int> Tournament::Teams(int stage)
{
    if (stage == Over)
        return {TeamAt(Over - 1, HasWonLastMatch() ? 0 : 1)};
    std::vector<int> teams;
    for (int slot = 0; slot < Entrants >> stage; ++slot)
        teams.push_back(TeamAt(stage, slot));
    return teams;
}

void Tournament::EnterAs(int team)
{
    for (int slot = 1; slot < Entrants; ++slot)
        if (TeamAt(0, slot) == team)
            GameStore::Set(TeamKey(0, slot), TeamAt(0, 0));
    GameStore::Set(TeamKey(0, 0), team);
    PairUp(0);
}

void Tournament::RecordMatch(bool isWon)
{
    GameStore::Set(Stored::MatchResult, int(isWon));
    GameStore::Add(Stored::Stage, 1);
}

bool Tournament::GoOn()
{
    if (Stage() == 0 || (Stage() < Over && HasWonLastMatch())) {
        PairUp(Stage());
        return true;
    }
    if (HasWonLastMatch())
        GameStore::Add(Stored::Money, Prize);
    Reset();
    return false;
}

void Tournament::Reset()
{
    GameStore::Delete(Stored::Stage);
    GameStore::Delete(Stored::MatchResult);
    for (int stage = 0; stage < Over; ++stage)
        for (int slot = 0; slot < Entrants >> stage; ++slot) {
            GameStore::Delete(TeamKey(stage, slot));
            if (stage > 0)
                GameStore::Delete(ResultKey(stage, slot));
        }
}

}
