#include "games/rolling_balls/level_data.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include <algorithm>
#include <sstream>

namespace rolling_balls {

struct LevelFile {
    int levelType = 0, numInnerRings = 0, numStraightWalls = 0, gridMiddleSize = 0, gridOuterSize = 0;
    int innerTriangleSize = 0, numOuterTriangles = 0;
    std::string removedCircleSections, removedStraightSections, removedVertSections, removedHorSections;
    std::string removedLeftWalls, removedRightWalls, removedBottomWalls;
    DESCRIBE_RECORD(LevelFile, levelType, numInnerRings, numStraightWalls, gridMiddleSize, gridOuterSize,
                    innerTriangleSize, numOuterTriangles, removedCircleSections, removedStraightSections,
                    removedVertSections, removedHorSections, removedLeftWalls, removedRightWalls, removedBottomWalls)
};

Gaps::Gaps(int lists, int entries, std::string_view pairs)
    : _removed(size_t(std::max(lists, 0) * std::max(entries, 0))), _entries(entries)
{
    std::string spaced(pairs);
    std::ranges::replace(spaced, '_', ' ');
    for (std::istringstream numbers(spaced); !spaced.empty() && !numbers.eof();) {
        int list = -1, entry = -1;
        if (!(numbers >> list >> entry) || list < 0 || list >= lists || entry < 0 || entry >= entries) {
            LogError("rolling_balls: \"{}\" names a wall that the maze doesn't have", pairs);
            return;
        }
        _removed[size_t(list * entries + entry)] = true;
    }
}

LevelData LevelData::Parse(std::string_view json)
{
    LevelData maze;
    LevelFile file;
    if (std::string error; !FromJson(json, file, &error)) {
        LogError("rolling_balls: a maze can't be read: {}", error);
        return maze;
    }
    maze.LevelType = file.levelType;
    if (file.levelType == Circle) {
        maze.NumInnerRings = file.numInnerRings;
        maze.NumStraightWalls = file.numStraightWalls;
        maze.RemovedCircleWalls = {file.numInnerRings + 2, file.numStraightWalls, file.removedCircleSections};
        maze.RemovedStraightWalls = {file.numInnerRings + 1, file.numStraightWalls, file.removedStraightSections};
    } else if (file.levelType == Square) {
        const int lines = file.gridMiddleSize + 2 * file.gridOuterSize + 1;
        maze.GridMiddleSize = file.gridMiddleSize;
        maze.GridOuterSize = file.gridOuterSize;
        maze.RemovedVerticalWalls = {lines, lines, file.removedVertSections};
        maze.RemovedHorizontalWalls = {lines, lines, file.removedHorSections};
    } else if (file.levelType == Triangle) {
        const int rows = file.innerTriangleSize + 3 * file.numOuterTriangles;
        maze.InnerTriangleSize = file.innerTriangleSize;
        maze.NumOuterTriangles = file.numOuterTriangles;
        maze.RemovedLeftWalls = {rows, rows, file.removedLeftWalls};
        maze.RemovedRightWalls = {rows, rows, file.removedRightWalls};
        maze.RemovedBottomWalls = {rows, rows, file.removedBottomWalls};
    }
    return maze;
}

const std::vector<LevelData>& LevelInfo::LevelDatas()
{
    while (_read.size() < _levelFiles.size()) {
        std::string text;
        const std::string_view name = _levelFiles.at(_read.size()).ToText();
        if (!Files::Read(std::string(PackedFolder) + std::string(name), text))
            LogError("rolling_balls: there is no maze {}", name);
        _read.push_back(LevelData::Parse(text));
    }
    return _read;
}

}
