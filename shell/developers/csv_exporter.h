#pragma once
#include "engine/core.h"

/// For those who write the texts: makes a dictionary of a spreadsheet with keys and texts, and writes it to
/// Localization/Data/CSVSource.txt. Tick `generate` to begin.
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
