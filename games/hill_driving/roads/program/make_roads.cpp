// Makes the roads of the hill driving game. To make all roads, run build/make_hill_roads. To make only one, add its
// number (0, 1 or 2). The program makes random hills, and puts fuel where a new car needs it. It tries other hills
// until the road is neither too easy nor too hard.
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "games/hill_driving/roads/test_drive.h"
#include "games/host/store/game_store.h"
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <fmt/format.h>
#include <fstream>
#include <random>

using namespace hill_driving;

namespace {

constexpr float Begin = -80, End = 4080, Step = 2;
constexpr float Level = 14;    // no hills before here
constexpr float Finish = 3700; // and none after here

struct Style {
    const char* _name;
    uint32_t _seed;            // the first one that is tried
    float _shortest, _longest; // length of half a hill, in units
    float _steep, _steepest;   // slope of the hills (rise / length) where the road begins and where it ends
};
constexpr Style Styles[] = {
    {"Meadow", 45, 10, 22, 0.2f, 0.82f},
    {"Dunes", 51, 12, 30, 0.34f, 0.84f},
    {"Snow", 65, 9, 20, 0.36f, 0.86f},
};

struct Turning { // where the road is level: on top of a hill or in a valley
    float _x, _height;
};

class Maker {
public:
    Maker(const Style& style, uint32_t seed) : _style(style), _chance(seed) {}
    void LayHills();
    void LayCoins();
    void Write(const std::vector<float>& cans) const;

private:
    float Between(float from, float to) { return from + (to - from) * float(_chance() % 10000) / 10000; }
    float HeightAt(float x) const;
    void Row(float from, int count, float above);

    const Style& _style;
    std::mt19937 _chance;
    std::vector<Turning> _turnings;
    std::vector<Point> _coins;
};

void Maker::LayHills()
{
    _turnings = {{Begin, 0}, {Level, 0}};
    for (bool up = true; _turnings.back()._x < Finish - 60; up = !up) {
        const Turning last = _turnings.back();
        const float length = Between(_style._shortest, _style._longest);
        const float steepest = std::lerp(_style._steep, _style._steepest, last._x / Finish);
        const float rise = length * 2 / 3.14159f * steepest * Between(0.55f, 1);
        // Keeps the height near 0, so that the land as a whole neither rises nor falls.
        const float home = std::clamp(last._height / 60, -0.4f, 0.4f);
        _turnings.push_back({last._x + length, last._height + (up ? rise * (1 - home) : -rise * (1 + home))});
    }
    const float height = _turnings.back()._height;
    _turnings.push_back({Finish - 15, height});
    _turnings.push_back({End, height});
}

float Maker::HeightAt(float x) const
{
    size_t next = 1;
    while (next + 1 < _turnings.size() && _turnings[next]._x < x)
        ++next;
    const Turning &a = _turnings[next - 1], &b = _turnings[next];
    const float part = std::clamp((x - a._x) / (b._x - a._x), 0.0f, 1.0f);
    return a._height + (b._height - a._height) * (1 - std::cos(part * 3.14159f)) / 2;
}

void Maker::Row(float from, int count, float above)
{
    constexpr float Apart = 1.7f;
    for (int i = 0; i < count; ++i) {
        const float x = from + float(i) * Apart;
        _coins.push_back({x, HeightAt(x) + above});
    }
}

void Maker::LayCoins()
{
    for (float x = 24; x < Finish - 40; x += Between(26, 48))
        Row(x, 4 + int(_chance() % 5), 1.5f);
}

void Maker::Write(const std::vector<float>& cans) const
{
    std::string heights, coins, places;
    for (float x = Begin; x <= End; x += Step)
        heights += fmt::format("{}{:.2f}", heights.empty() ? "" : ", ", HeightAt(x));
    for (const Point coin : _coins)
        coins += fmt::format("{}[{:.1f}, {:.1f}]", coins.empty() ? "" : ", ", coin._x, coin._y);
    for (const float x : cans)
        places += fmt::format("{}{:.0f}", places.empty() ? "" : ", ", x);
    std::ofstream(AssetPath(fmt::format("Games/hill_driving/roads/{}.json", _style._name)))
        << "{\n  \"//\": \"Made by build/make_hill_roads.\",\n"
        << fmt::format("  \"RoadPlan\": {{ \"begin\": {}, \"step\": {},\n", Begin, Step)
        << fmt::format("    \"heights\": [{}],\n    \"coins\": [{}],\n    \"cans\": [{}] }}\n}}\n", heights, coins,
                       places);
    ForgetPacked();
}

/// Returns where the road needs fuel cans. A simulated driver drives a new car along the road. There must be a can
/// wherever only the reserve is left in the tank.
std::vector<float> PlacesForFuel(int road)
{
    constexpr double Reserve = 18, TickTime = 0.17;
    std::vector<float> places;
    TestDrive drive(road);
    const double tank = (100 - Reserve) / drive.FuelATick() * TickTime;
    double filledAt = 0;
    for (int frame = 0; drive.GoesOn() && drive.Seconds() < 450; ++frame) {
        if (frame % 60 == 0)
            drive.FillUp();
        drive.Frame();
        if (drive.Seconds() - filledAt < tank)
            continue;
        filledAt = drive.Seconds();
        places.push_back(drive.Place()._x);
    }
    if (drive.HasFinished() && !places.empty() && drive.Seconds() - filledAt < tank * Reserve / 200)
        places.pop_back(); // the car reaches the finish without the last can
    fmt::print("{}: {} at x = {:.0f} after {:.0f} s, {} cans\n", Styles[road]._name,
               drive.HasFinished() ? "finished" : "lost", drive.Place()._x, drive.Seconds(), places.size());
    std::fflush(stdout);
    return places;
}

/// Returns true if the road is neither too easy nor too hard. A careful driver must reach the finish with every car,
/// new or fully upgraded. A driver who only holds the gas must pass the first checkpoint, but not the last.
bool IsFair(int road)
{
    // The driver tries several times, because a single try could be luck. Each time, the car waits for a different
    // number of frames before the start.
    for (const int waited : {0, 7, 18, 31, 47, 64, 90, 125}) {
        TestDrive blind(road);
        blind._holdsTheGas = true;
        for (int frame = 0; frame < waited; ++frame)
            World::Frame(1.0 / 60);
        if (blind.Finishes() || blind.Place()._x < 600)
            return false;
    }
    bool isFair = true;
    for (const int level : {0, 5})
        for (int car = 0; car < 3 && isFair; ++car) {
            for (const char* part : {"Engine", "Speed", "Suspension", "Fuel"})
                GameStore::Set(part + std::to_string(car), level);
            isFair = TestDrive(road, car).Finishes();
        }
    DeleteAllSettings();
    return isFair;
}

bool Make(int road)
{
    const Style& style = Styles[road];
    for (uint32_t seed = style._seed; seed < style._seed + 200; ++seed) {
        fmt::print("seed {}, ", seed);
        Maker maker(style, seed);
        maker.LayHills();
        maker.LayCoins();
        maker.Write({});
        maker.Write(PlacesForFuel(road));
        if (IsFair(road))
            return true;
    }
    return false;
}

}

int main(int count, char** words)
{
    std::string folder = "/tmp/roadsXXXXXX";
    SetDataFolder(mkdtemp(folder.data()));
    ReopenSettings();
    bool isMade = true;
    for (int road = 0; road < int(std::size(Styles)); ++road)
        if (count < 2 || road == std::atoi(words[1]))
            isMade = Make(road) && isMade;
    Files::Delete(folder);
    return !isMade;
}
