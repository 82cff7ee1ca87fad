#pragma once
#include "engine/core.h"

/// For writers of the app's texts: turns a spreadsheet of keys and texts into the dictionary
/// Localization/Data/CSVSource.txt. Create() does this. If a data file sets this component's "generate" to true,
/// Create() runs by itself in the first frame.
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
