#include "tools/production/unsaved_work.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "tools/production/tools_store.h"
#include <algorithm>

/// Of this run: they are still being worked at, or saved, perhaps until the very end of the program.
static auto& living = *new std::vector<const UnsavedWork*>;

UnsavedWork::UnsavedWork(const ToolsRecord& asOpened) : _record(asOpened), _text(ToolsStore::PostedBody(asOpened))
{
    living.push_back(this);
}

UnsavedWork::UnsavedWork(std::string path) : _path(std::move(path))
{
    std::vector<ToolsRecord> records;
    if (Files::Read(_path, _text) && FromJson(_text, records) && !records.empty())
        _record = records.front();
    living.push_back(this);
}

UnsavedWork::~UnsavedWork() { std::erase(living, this); }

std::shared_ptr<UnsavedWork> UnsavedWork::LeftBehind()
{
    for (const std::string& path : ToolsStore::PathsBeside("unsaved")) {
        if (std::ranges::count(living, path, &UnsavedWork::Path))
            continue;
        const std::shared_ptr<UnsavedWork> work(new UnsavedWork(path));
        if (work->_record)
            return work;
    }
    return nullptr;
}

void UnsavedWork::Follow(const ToolsRecord& record)
{
    if (ToolsStore::PostedBody(record) != _text)
        Keep(record);
}

bool UnsavedWork::Keep(const ToolsRecord& record)
{
    if (_path.empty())
        _path = ToolsStore::FreePathBeside("unsaved");
    _text = ToolsStore::PostedBody(record);
    return Files::Write(_path, _text);
}

void UnsavedWork::Forget()
{
    if (!_path.empty())
        Files::Delete(_path);
    _path.clear();
}
