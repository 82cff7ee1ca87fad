#pragma once
#include "games/hexa_puzzle/block_shape.h"

namespace hexa_puzzle {

struct BombInfo {
    int rowId = 0, columnId = 0, remainCounter = 0;
    DESCRIBE_RECORD(BombInfo, rowId, columnId, remainCounter)
};

/// A saved game; there is one for each mode.
struct ProgressData {
    void RecordBoard(const GamePlay& board);
    void RestoreBoard(GamePlay& board) const;

    // One text for each row of the board, such as "True-Cell,False-b2". For each cell, the text has "True" (free) or
    // "False" (filled), then a dash, then the tag of the cell's picture.
    std::vector<std::string> gridData;
    std::vector<ShapeInfo> currentShapesInfo;
    std::vector<BombInfo> allBombInfo;
    int score = 0, totalLinesCompleted = 0;
    bool rescueDone = false;
    int remainingTimer = 0, totalShapesPlaced = 0;
    DESCRIBE_RECORD(ProgressData, gridData, currentShapesInfo, allBombInfo, score, totalLinesCompleted, rescueDone,
                    remainingTimer, totalShapesPlaced)
};

namespace GameProgressTracker {

std::optional<ProgressData> GetGameProgress(GameMode mode); // returns none if no game is saved, or if it can't be read
void SaveProgress(GameMode mode, const ProgressData& progress);
void DeleteProgress(GameMode mode);

}

}
