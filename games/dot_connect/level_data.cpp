#include "games/dot_connect/level_data.h"
#include "core/extensions/strings.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include <algorithm>

namespace dotconnect {

struct LevelFile {
    int rows = 0, cols = 0;
    std::vector<std::vector<int>> cells, line_coords;
    DESCRIBE_RECORD(LevelFile, rows, cols, cells, line_coords)
};

Path PathFrom(const std::vector<int>& numbers)
{
    Path path;
    for (size_t i = 0; i + 1 < numbers.size(); i += 2)
        path.push_back({numbers[i], numbers[i + 1]});
    return path;
}

std::vector<int> NumbersOf(const Path& path)
{
    std::vector<int> numbers;
    for (const CellPos at : path)
        numbers.insert(numbers.end(), {at.row, at.col});
    return numbers;
}

LevelData::LevelData(TextFile file, std::string packId, int levelIndex)
    : PackId(std::move(packId)), LevelIndex(levelIndex), _file(file)
{}

Ground LevelData::At(CellPos at) const
{
    return Contains(at) ? Ground(Read()._cells[size_t(at.row)][size_t(at.col)]) : Ground::Hole;
}

const LevelData::Content& LevelData::Read() const
{
    if (!_content) {
        std::string text;
        if (!Files::Read(std::string(PackedFolder) + std::string(_file.ToText()), text))
            LogError("The level {} is missing", _file.ToText());
        Parse(text);
    }
    return *_content;
}

void LevelData::Parse(std::string_view text) const
{
    Content& content = _content.emplace();
    const size_t feed = text.find('\n');
    if (feed == text.npos)
        return;
    content._id = Trimmed(text.substr(0, feed));

    LevelFile file;
    const auto isWhole = [&](const std::vector<int>& row) { return int(row.size()) == file.cols; };
    if (!FromJson(text.substr(feed + 1), file) || int(file.cells.size()) != file.rows ||
        !std::ranges::all_of(file.cells, isWhole))
        return LogError("The level {} has no whole grid", content._id);
    content._cells = std::move(file.cells);
    for (const std::vector<int>& line : file.line_coords)
        content._lines.push_back(PathFrom(line));
}

}
