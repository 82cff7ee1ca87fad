#include "shell/developers/csv_exporter.h"
#include "engine/scene/data.h"
#include "engine/storage/files.h"
#include <algorithm>
#include <filesystem>
#include <stdexcept>

COMPONENT(CSVExporter);

void CSVExporter::OnFrame()
{
    if (!_generate)
        return;
    _generate = false;
    Create();
}

void CSVExporter::Create() const
{
    std::string csv;
    const std::string_view source = _textFile._file.Text();
    if (!Files::Read(std::string(PackedFolder) + std::string(source), csv))
        return LogError("there is no text file {}", source);
    const auto target = std::filesystem::absolute(AssetFolder + "Localization/Data/CSVSource.txt");
    Files::Write(target.string(), DictionaryOf(csv));
}

std::string CSVExporter::DictionaryOf(std::string_view csv)
{
    std::string entries;
    for (std::string_view rest = csv; !rest.empty();) {
        const std::string_view line = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        if (line.empty())
            continue;
        const size_t comma = line.find(',');
        if (comma == line.npos)
            throw std::runtime_error("no comma in \"" + std::string(line) + "\"");
        std::string value(line.substr(comma + 1));
        std::erase(value, '"');
        entries += (entries.empty() ? "\t\"" : ",\n\t\"") + std::string(line.substr(0, comma)) + "\":\"" + value + "\"";
    }
    return "{\n" + entries + (entries.empty() ? "}" : "\n}");
}
