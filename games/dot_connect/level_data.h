#pragma once
#include "engine/core.h"
#include <optional>

namespace dotconnect {

struct CellPos {
    int row = 0, col = 0;
    bool operator==(const CellPos&) const = default;
    bool IsNextTo(CellPos other) const { return std::abs(row - other.row) + std::abs(col - other.col) == 1; }
};
using Path = std::vector<CellPos>;

// In files, a path is a list of numbers: row, column, row, column and so on.
Path PathFrom(const std::vector<int>& numbers);
std::vector<int> NumbersOf(const Path& path);

enum class Ground { Open, Block, Hole };

/// One level. Its file has one line with the id, and then JSON. The file is only read when it is first needed.
class LevelData {
public:
    LevelData(TextFile file, std::string packId, int levelIndex);
    explicit LevelData(std::string_view text) { Parse(text); }

    const std::string& Id() const { return Read()._id; }
    int GridRows() const { return int(Read()._cells.size()); }
    int GridCols() const { return GridRows() ? int(Read()._cells[0].size()) : 0; }
    bool Contains(CellPos at) const { return at.row >= 0 && at.row < GridRows() && at.col >= 0 && at.col < GridCols(); }
    Ground At(CellPos at) const;                                             // outside the grid it is a Hole
    const std::vector<Path>& LinePositions() const { return Read()._lines; } // the solution

    std::string PackId;
    int LevelIndex = 0;

    /// The board as it was before the last move.
    struct Snapshot {
        std::vector<std::vector<int>> _lines;
        int _moves = 0, _lastChangedLine = -1;
    };
    std::optional<Snapshot> _undo;

private:
    struct Content {
        std::string _id;
        std::vector<std::vector<int>> _cells;
        std::vector<Path> _lines;
    };
    const Content& Read() const;
    void Parse(std::string_view text) const;

    TextFile _file;
    mutable std::optional<Content> _content;
};

enum class PackUnlockType { None, Stars };
DESCRIBE_ENUM(PackUnlockType, None, Stars)

struct PackInfo {
    std::string packId, packName, packDescription;
    PackUnlockType unlockType = PackUnlockType::None;
    int unlockStarsAmount = 0;
    std::vector<TextFile> levelFiles;
    DESCRIBE_RECORD(PackInfo, packId, packName, packDescription, unlockType, unlockStarsAmount, levelFiles)
};

/// A group of packs, which are sets of levels. It has nothing to do with the zip files that the app calls bundles.
struct BundleInfo {
    std::string bundleName;
    std::vector<PackInfo> packInfos;
    DESCRIBE_RECORD(BundleInfo, bundleName, packInfos)
};

}
