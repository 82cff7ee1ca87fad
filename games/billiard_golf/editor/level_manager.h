#pragma once
#include "games/billiard_golf/level_data.h"

namespace BilliardGolf {

/// Saves the course in the scene to the file of levels, and loads courses from that file.
class LevelManager final : public Component {
public:
    static constexpr int ssWidth = 230, ssHeight = 130;
    static constexpr std::string_view JsonPath = "billiard_golf/LevelsData.txt"; // in the data folder
    static std::string ScreenshotPath(int levelNumber);

    void ClearScene();
    void LoadLevel(int levelNumber);
    // These save the course, and return false if nothing was written. A course needs exactly one ball, and a hole.
    [[nodiscard]] bool SaveLevel(int levelNumber);
    [[nodiscard]] bool OverwriteLevel(int levelNumber);

    std::string GetLevelData(int levelNumber) const;
    int GetTotalLevelNumber() const { return int(ReadRecords(JsonPath).size()); }
    std::vector<Object*> LaidOut() const; // returns the obstacles, platforms, balls and holes in the scene

private:
    bool IsPlayable() const;
    bool Write(const std::vector<std::string>& records, int levelNumber) const;
    void TakeScreenshot(int levelNumber) const;

    DESCRIBE(LevelManager, Component, ClearScene)
};

}
