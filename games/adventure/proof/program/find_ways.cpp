// build/find_adventure_ways [layout ...]: finds a way through each layout, and stores it for the test. A stored way
// that still wins is kept. The search remembers the best way to each spot, goes back to a promising one and tries
// random moves from there. Each try runs in a copy of this process, so the search needs no rules of the game.
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "games/adventure/adventure.h"
#include "games/adventure/proof/thumbs.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <fmt/format.h>
#include <map>
#include <random>
#include <sstream>
#include <sys/wait.h>
#include <unistd.h>

namespace adventure {
namespace {

constexpr int MostVisits = 500, TriesAVisit = 6, MovesATry = 40, LongestFight = 800;

/// Does the work in a copy of the process, and returns its result.
template <class Work>
std::string InCopy(Work work, unsigned patience = 30)
{
    int ends[2];
    if (pipe(ends) != 0)
        std::abort();
    const pid_t copy = fork();
    if (copy == 0) {
        alarm(patience); // seconds: a copy that is made while a worker holds a lock would wait for ever
        const std::string said = work();
        _exit(write(ends[1], said.data(), said.size()) < 0);
    }
    close(ends[1]);
    std::string said;
    char piece[4096];
    for (ssize_t size; (size = read(ends[0], piece, sizeof piece)) > 0;)
        said.append(piece, size_t(size));
    close(ends[0]);
    waitpid(copy, nullptr, 0);
    return said;
}

std::string AnyMoves(std::mt19937& chance)
{
    constexpr std::string_view Gestures[] = {
        "r",      "rr",    "rrr", "rrrrr", "RRRRRRRr", "RRRRRRRr", "RRRRRr", "RRr",  "Rr",       "jjRRRr", "jjRR.",
        "RRR...", "jjjj.", "l",   "lll",   "LLLLLLl",  "jjLL.",    ".",      "....", "........", ".d",     "f."};
    constexpr size_t Onwards = 9; // the first gestures; half the tries use only these, to get on quickly
    const size_t choice = chance() % 2 ? Onwards : std::size(Gestures);
    std::string moves;
    while (moves.size() < MovesATry)
        moves += Gestures[chance() % choice];
    return moves;
}

/// Fights a boss, and returns the moves, or nothing if they didn't win. Random moves alone would take too long, so it
/// aims, and only dodges at random.
std::string Fight(Thumbs& thumbs, unsigned seed)
{
    constexpr std::string_view Dodges[] = {"RRRRRRr", "LLLLLLl", "jjjj...", "lll", "rrr"};
    std::mt19937 chance(seed);
    std::string way;
    while (way.size() < LongestFight && !thumbs.HasWon() && !thumbs.HasFailed()) {
        const std::string_view moves = chance() % 5 ? Thumbs::AimAtBoss() : Dodges[chance() % std::size(Dodges)];
        thumbs.Play(moves);
        way += moves;
    }
    return thumbs.HasWon() && !thumbs.HasFailed() ? fmt::format("1 0 0 0 0 {}\n", way) : "";
}

/// Returns a line for each foothold: won, progress, x, y, health, the moves that led there.
std::string Try(Thumbs& thumbs, const std::string& moves)
{
    std::string lines;
    for (size_t done = 1; done <= moves.size() && !thumbs.HasWon() && !Thumbs::IsInArena(); ++done) {
        thumbs.Move(moves[done - 1]);
        if (thumbs.HasFailed())
            break;
        if (thumbs.HasWon() || Hero().isGrounded() || (Hero().wallSliding && PlaceOf(Hero())._y > 2))
            lines += fmt::format("{:d} {} {} {} {} {}\n", thumbs.HasWon(), Thumbs::Progress() + Thumbs::IsInArena(),
                                 std::floor(PlaceOf(Hero())._x), std::round(PlaceOf(Hero())._y), Hero().Health,
                                 moves.substr(0, done));
    }
    return lines;
}

/// The places that were reached, by progress and position, and the best way to each.
class Reached {
public:
    struct Spot {
        std::string _way;
        int _health = 0, _visits = 0;
        float _promise = 0;
        float Worth() const { return _promise + 2 * float(_health) - 4 * float(_visits); }
    };

    Spot& MostWorth()
    {
        return std::ranges::max_element(_spots, {}, [](const auto& spot) { return spot.second.Worth(); })->second;
    }

    void Note(int progress, int x, int y, int health, const std::string& way)
    {
        Spot& spot = _spots[{progress, x, y}];
        spot._promise = 40 * float(progress) - Distance(_goal, Point{float(x), float(y)});
        if (health > spot._health || (health == spot._health && way.size() < spot._way.size())) {
            spot._way = way;
            spot._health = health;
        }
    }

    void TellFarthest() const
    {
        const auto [progress, x, y] =
            std::ranges::max_element(_spots, {}, [](const auto& spot) { return spot.second._promise; })->first;
        fmt::print("came as far as {}, {} with progress {}: ", x, y, progress);
    }

private:
    const Point _goal = FindTagged("Finish")->WorldPosition().Flat();
    std::map<std::array<int, 3>, Spot> _spots{{{-1, 0, 0}, {"", 0, 0, -1000}}};
};

/// Plays `way`, then each of the `tries` from there, and returns all lines of Try(). If `way` ends in the arena of a
/// boss, fights the boss instead, and returns the line of Fight().
std::string OutcomesAfter(Thumbs& thumbs, const std::string& way, const std::vector<std::string>& tries, int visit)
{
    return InCopy([&] {
        thumbs.Play(way);
        std::string all;
        if (Thumbs::IsInArena())
            for (unsigned fight = 0; fight < TriesAVisit && all.empty(); ++fight)
                all = InCopy([&] { return Fight(thumbs, unsigned(visit) * TriesAVisit + fight); }, 10);
        else
            for (const std::string& moves : tries)
                all += InCopy([&] { return Try(thumbs, moves); }, 3);
        return all;
    });
}

/// Searches for a way through the layout. It first tries the former way, as far as that still works.
std::string Search(Thumbs& thumbs, const std::string& former)
{
    Reached reached;
    std::mt19937 chance(1);
    for (int visit = 0; visit < MostVisits; ++visit) {
        Reached::Spot& from = reached.MostWorth();
        ++from._visits;
        const std::string before = from._way;
        std::vector<std::string> tries(TriesAVisit);
        std::ranges::generate(tries, [&] { return AnyMoves(chance); });
        if (visit == 0)
            tries.front() = former;
        std::istringstream outcomes(OutcomesAfter(thumbs, before, tries, visit));
        std::string moves;
        for (int won, progress, x, y, health; outcomes >> won >> progress >> x >> y >> health >> moves;) {
            if (won)
                return before + moves;
            reached.Note(progress, x, y, health, before + moves);
        }
    }
    reached.TellFarthest();
    return {};
}

bool Solve(int layout)
{
    const Trial trial(layout);
    Thumbs thumbs;
    for (const Speaker& speaker : All<Speaker>(Hidden::Too)) // before copying, as copies have no worker threads
        speaker.GetClip().Load();
    usleep(300'000); // lets the worker threads finish reading the sounds
    const bool stillWins = !InCopy([&] {
                                thumbs.Play(KeptWay(layout));
                                return std::string(thumbs.HasWon() && !thumbs.HasFailed() ? "yes" : "");
                            }).empty();
    const std::string way = stillWins ? KeptWay(layout) : Search(thumbs, KeptWay(layout));
    fmt::print("layout {}: {}\n", layout, way.empty() ? "NO WAY" : fmt::format("{} s", way.size() / 8));
    std::fflush(stdout);
    return !way.empty() && Files::Write(WayFile(layout), way + "\n");
}

}
}

int main(int count, char** words)
{
    std::string folder = "/tmp/waysXXXXXX";
    SetDataFolder(mkdtemp(folder.data()));
    ReopenSettings();
    bool isSolved = true;
    for (int i = 1; i <= (count > 1 ? count - 1 : adventure::LayoutCount); ++i)
        isSolved = adventure::Solve(count > 1 ? std::atoi(words[i]) : i) && isSolved;
    Files::Delete(folder);
    return !isSolved;
}
