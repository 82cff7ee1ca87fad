#pragma once
#include "engine/core.h"

namespace dotconnect {

/// A level that was begun but not finished.
struct LevelSaveData {
    std::string id;
    std::vector<std::vector<int>> placed_line_segments; // the cells of each line, with the dots at both ends
    int num_moves = 0;
    std::vector<int> hints; // lines that a hint has shown
    DESCRIBE_RECORD(LevelSaveData, id, placed_line_segments, num_moves, hints)
};

/// A child's progress, as save.json stores it.
struct SaveData {
    struct StarsOfPack {
        std::string pack_id;
        int num_stars_earned = 0;
        DESCRIBE_RECORD(StarsOfPack, pack_id, num_stars_earned)
    };
    struct LastOfPack {
        std::string pack_id;
        int last_completed_level = -1;
        DESCRIBE_RECORD(LastOfPack, pack_id, last_completed_level)
    };
    struct StatusesOfPack {
        std::string pack_id;
        std::string level_statuses; // level, status, level, status ... joined by "_"
        DESCRIBE_RECORD(StatusesOfPack, pack_id, level_statuses)
    };
    enum Status { Unsolved = -1, Completed, Starred };

    int LastCompleted(std::string_view pack) const; // -1 if no level is completed
    Status StatusOf(std::string_view pack, int level) const;
    void Complete(const std::string& pack, int level, Status status); // keeps the earlier status if it was better
    LevelSaveData& Unfinished(const std::string& id);                 // adds a new one if there is none

    [[nodiscard]] bool Load(); // false if there is no file that can be read
    void Save() const;

    std::vector<StarsOfPack> num_stars_earned;
    std::vector<LastOfPack> last_completed;
    std::vector<StatusesOfPack> level_statuses;
    std::vector<LevelSaveData> level_save_datas;
    int star_amount = 0, hint_amount = 0, num_levels_till_ad = 0;
    DESCRIBE_RECORD(SaveData, num_stars_earned, last_completed, level_statuses, level_save_datas, star_amount,
                    hint_amount, num_levels_till_ad)
};

}
