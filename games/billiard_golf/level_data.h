#pragma once
#include "engine/core.h"

namespace BilliardGolf {

struct Rotation {
    float x = 0, y = 0, z = 0, w = 0;

    static Rotation Of(Turn turn) { return {turn._x, turn._y, turn._z, turn._w}; }
    Turn AsTurn() const { return x || y || z || w ? Turn{x, y, z, w} : Turn{}; }
    DESCRIBE_RECORD(Rotation, x, y, z, w)
};

struct HoleData {
    Point3 position;
    Rotation rotation;
    DESCRIBE_RECORD(HoleData, position, rotation)
};

/// A platform, or something that the ball rebounds from.
struct ObstacleData {
    std::string id; // the name of the object that is copied
    Point3 position;
    Rotation rotation;
    Point3 scale;
    DESCRIBE_RECORD(ObstacleData, id, position, rotation, scale)
};

/// One course.
struct LevelData {
    int levelNumber = 0; // only used by the editor; the game plays the levels in the order of the file
    Point3 playerPosition;
    HoleData holeData;
    std::vector<ObstacleData> obstacleData;
    DESCRIBE_RECORD(LevelData, levelNumber, playerPosition, holeData, obstacleData)
};

struct Shot {
    float degrees = 0; // 0: to the right, 90: away from the viewer
    float power = 0;
    DESCRIBE_RECORD(Shot, degrees, power)
};

inline constexpr std::string_view levelJsonPath = "packed:/Games/billiard_golf/Json/LevelsData.txt";

/// Reads a file that has several JSON texts, with ";" between them. Returns a list of these texts, or an empty list if
/// there is no such file.
std::vector<std::string> ReadRecords(std::string_view path);
std::vector<LevelData> ReadLevels(std::string_view path); // leaves out a broken level, and logs an error
std::vector<Shot> WinningShots();                         // one for each course

}
