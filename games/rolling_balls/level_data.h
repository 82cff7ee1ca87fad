#pragma once
#include "engine/core.h"
#include <vector>

namespace rolling_balls {

/// Says which walls of one kind are missing in a maze. Two numbers, `list` and `entry`, say where a wall is. For the
/// curved walls of a round maze, for example, `list` is the ring, and `entry` is the section of the ring.
class Gaps {
public:
    Gaps() = default;
    Gaps(int lists, int entries, std::string_view pairs); // "0_2_2_5": entry 2 of list 0, entry 5 of list 2
    bool Has(int list, int entry) const { return _removed[size_t(list * _entries + entry)]; }

private:
    std::vector<bool> _removed;
    int _entries = 0;
};

/// One maze. Only the members for its own LevelType are filled.
struct LevelData {
    enum Type { Circle, Square, Triangle };
    static LevelData Parse(std::string_view json); // a faulty text logs an error, and gives a maze without walls

    int LevelType = -1;

    int NumInnerRings = 0, NumStraightWalls = 0;
    Gaps RemovedCircleWalls;   // one list for each ring, from the inside out; one entry for each section of the ring
    Gaps RemovedStraightWalls; // one list for each corridor between rings; one entry for each wall across the corridor

    int GridMiddleSize = 0, GridOuterSize = 0;
    Gaps RemovedVerticalWalls;   // one list for each vertical line, from the left; one entry for each row, from the top
    Gaps RemovedHorizontalWalls; // one list for each column; one entry for each horizontal line, from the top

    int InnerTriangleSize = 0, NumOuterTriangles = 0;
    // One list for each row of triangles, from the bottom (row 0) up. One entry for each triangle that points up, from
    // the left. The first entry of a row has the same number as the row: row 2 has the entries 2, 3, 4 and so on.
    Gaps RemovedLeftWalls, RemovedRightWalls, RemovedBottomWalls;
};

struct LevelInfo {
    const std::vector<LevelData>& LevelDatas(); // reads the mazes from their files when it is called for the first time

    std::vector<TextFile> _levelFiles;
    std::vector<LevelData> _read;
    DESCRIBE_RECORD(LevelInfo, _levelFiles)
};

}
