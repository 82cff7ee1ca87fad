#pragma once
#include "backend/metadata/tools_data.h"
#include <memory>

/// What an author has made since a record was opened, in a file beside the store: a crash or a closed window doesn't
/// take it. The file goes when the work is saved or given up.
class UnsavedWork {
public:
    explicit UnsavedWork(const ToolsRecord& asOpened);
    ~UnsavedWork();
    UnsavedWork(const UnsavedWork&) = delete;

    static std::shared_ptr<UnsavedWork> LeftBehind(); // by an earlier run; none: all was saved or given up
    const ToolsRecord& Record() const { return _record; }

    void Follow(const ToolsRecord& record); // keeps it if it has changed
    bool Keep(const ToolsRecord& record);
    void Forget();
    const std::string& Path() const { return _path; }

private:
    explicit UnsavedWork(std::string path);

    ToolsRecord _record;
    std::string _path, _text; // no path yet: nothing is kept
};
