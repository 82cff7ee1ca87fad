#pragma once
#include "engine/core.h"
#include <map>
#include <optional>

namespace pipes {

struct Openings {
    bool leftPath = false, topPath = false, rightPath = false, bottomPath = false;
    void RotatePaths() { *this = {bottomPath, leftPath, topPath, rightPath}; } // a quarter turn clockwise
    bool operator==(const Openings&) const = default;
    DESCRIBE_RECORD(Openings, leftPath, topPath, rightPath, bottomPath)
};

/// The list of all pipes, from a data asset (a JSON file of shared data). Each direction of a pipe has an entry of
/// its own: a bend, for example, is in the list four times.
class PipesManager final : public Component {
public:
    struct Pipe {
        std::string identifier;
        Picture sprite, connectSprite;
        Openings openings;
        DESCRIBE_RECORD(Pipe, identifier, sprite, connectSprite, openings)
    };
    static const PipesManager* instance();

    std::vector<Pipe> pipes;

private:
    DESCRIBE(PipesManager, Component, pipes)
};

/// The members named "show…" are for a level editor. The game doesn't read them.
struct Level {
    struct Cell {
        std::string pipeIdentifier = "None";
        bool enableBackground = true, showCell = false;
        std::string solution; // the cell's pipe in the solved level; empty if the solution doesn't need this cell
        DESCRIBE_RECORD(Cell, pipeIdentifier, enableBackground, showCell, solution)
    };
    struct Path {
        int sourceIndex = 0, destinationIndex = 0;
        bool showContents = true;
        DESCRIBE_RECORD(Path, sourceIndex, destinationIndex, showContents)
    };
    std::vector<Cell> cells; // row by row from the upper left
    std::vector<Path> paths{1};
    bool showGridOnCreate = false;
    DESCRIBE_RECORD(Level, cells, paths, showGridOnCreate)
};

/// The levels of one mission. A data asset (a JSON file of shared data).
class LevelsManager final : public Component {
public:
    Level& CreateNewLevel();
    void RemoveLevel(int index);
    void RemoveLevels();

    int numberOfCols = 6, numberOfRows = 8, previousNumberOfCols = 0, previousNumberOfRows = 0;
    int starsTimePeriod = 20; // the child loses the first star after this many seconds
    Colour firstGridCellBackground, secondGridCellBackground;
    std::vector<Level> levels;

private:
    DESCRIBE(LevelsManager, Component, numberOfCols, numberOfRows, starsTimePeriod, firstGridCellBackground,
             secondGridCellBackground, levels)
};

namespace GridUtil {

using GridCells = std::vector<std::optional<Openings>>;
using HashPath = std::map<int, int>; // for each cell that was reached, the cell before it on the way

/// Follows the pipes from cell to cell. If `fillPath` is true, the result has all cells that the water reaches. If it
/// is false, the search ends at the target.
HashPath FindPath(const GridCells& cells, int fromIndex, int toIndex, int rows, int columns, bool fillPath);
// Returns the cells through which the water flows from `fromIndex` to `toIndex`, including these two cells. Returns an
// empty list if the water doesn't reach `toIndex`. `hashPath` is the result of FindPath.
std::vector<int> GetGridPath(const HashPath& hashPath, int fromIndex, int toIndex);
// Returns none if the cell has no pipe, or if there is no such cell.
std::optional<Openings> GetGridPipe(const GridCells& cells, int columns, int row, int column);
const PipesManager::Pipe* GetPipeByIdentifier(std::string_view identifier);
Picture GetPipeSprite(std::string_view identifier);

}

}
