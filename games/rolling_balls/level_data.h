#pragma once
#include "engine/core.h"
#include <vector>

namespace rolling_balls {

/// Says which walls of a full grid are left out. Each wall has two numbers: its list, and its entry in that list.
/// LevelData explains them for each kind of wall.
class Gaps {
public:
    Gaps() = default;
    Gaps(int lists, int entries, std::string_view pairs); // "0_2_2_5": entry 2 of list 0, entry 5 of list 2
    bool Has(int list, int entry) const { return _removed[size_t(list * _entries + entry)]; }

private:
    std::vector<bool> _removed;
    int _entries = 0;
};

/// One maze. Only the members of its type are filled.
struct LevelData {
    enum Type { Circle, Square, Triangle };
    static LevelData Parse(std::string_view json); // a faulty text logs an error, and gives a maze without walls

    int LevelType = -1;

    int NumInnerRings = 0, NumStraightWalls = 0;
    Gaps RemovedCircleWalls;   // list: ring from the inside; entry: section
    Gaps RemovedStraightWalls; // list: gap between rings; entry: wall

    int GridMiddleSize = 0, GridOuterSize = 0;
    Gaps RemovedVerticalWalls;   // list: line from the left; entry: row from the top
    Gaps RemovedHorizontalWalls; // list: column; entry: line from the top

    int InnerTriangleSize = 0, NumOuterTriangles = 0;
    // List: row from the base. Entry: number of the row + number of the triangle in the row.
    Gaps RemovedLeftWalls, RemovedRightWalls, RemovedBottomWalls;
};

struct LevelInfo {
    const std::vector<LevelData>& LevelDatas(); // read when they are first asked for

    std::vector<TextFile> _levelFiles;
    std::vector<LevelData> _read;
    DESCRIBE_RECORD(LevelInfo, _levelFiles)
};

}
