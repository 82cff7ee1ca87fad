#pragma once
#include "engine/core.h"

/// Create() turns the CSV file `_textFile`, a list of keys and texts, into a dictionary. Despite the names, the CSV
/// file is the input, and the dictionary Localization/Data/CSVSource.txt is the output. If a data file sets this
/// component's "generate" to true, Create() runs by itself in the first frame.
class CSVExporter final : public Component {
public:
    void Create() const;
    static std::string DictionaryOf(std::string_view csv); // throws if a line has no comma

private:
    void OnFrame() override;
    bool _generate = false;
    TextFile _textFile;

    DESCRIBE(CSVExporter, Component, _generate, _textFile, Create)
};
