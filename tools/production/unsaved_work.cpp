#include "tools/production/unsaved_work.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "tools/production/file_lock.h"
#include <algorithm>

UnsavedWork::UnsavedWork(const ToolsRecord& asOpened, ToolsStore::Versions builtOn)
    : _record(asOpened), _builtOn(std::move(builtOn)), _asOpened(asOpened), _text(TextOf(asOpened))
{}

std::shared_ptr<UnsavedWork> UnsavedWork::Next()
{
    auto next = std::make_shared<UnsavedWork>(_record, _builtOn);
    next->BuildOn(_record);
    next->_mayReplace = _mayReplace;
    return next;
}

/// Reads unsaved work from its file. The file has a list: first the record with the changes, then the versions on which
/// the record is based.
UnsavedWork::UnsavedWork(std::string path, std::unique_ptr<FileLock> lock)
    : _path(std::move(path)), _lock(std::move(lock))
{
    std::string text;
    if (!Files::Read(_path, text) || !FromJson(text, _builtOn) || _builtOn.empty())
        return;
    _record = _builtOn.front();
    _builtOn.erase(_builtOn.begin());
}

UnsavedWork::~UnsavedWork() = default;

std::shared_ptr<UnsavedWork> UnsavedWork::LeftBehind()
{
    for (const std::string& path : ToolsStore::PathsBeside("unsaved")) {
        auto lock = std::make_unique<FileLock>(path);
        if (lock->IsTaken()) // somebody is working on it, perhaps in another copy of the tools
            continue;
        const std::shared_ptr<UnsavedWork> work(new UnsavedWork(path, std::move(lock)));
        if (work->_record)
            return work;
    }
    return nullptr;
}

bool UnsavedWork::IsBuiltOn(const ToolsRecord& version) const
{
    const auto isSame = [text = TextOf(version)](const ToolsRecord& other) { return TextOf(other) == text; };
    return std::ranges::any_of(_builtOn, isSame);
}

/// Returns true if the version has nothing but its id. The list `_builtOn` of a new record begins with such a version.
static bool IsBare(const ToolsRecord& version) { return version.As<ToolsBaseData>(); }

bool UnsavedWork::IsNew() const { return !*_mayReplace && !_builtOn.empty() && IsBare(_builtOn.front()); }

void UnsavedWork::Rename(const std::string& id)
{
    _record->id = id;
    for (ToolsRecord& version : _builtOn)
        if (version)
            version->id = id;
    if (_asOpened)
        _asOpened->id = id;
}

void UnsavedWork::Follow(const ToolsRecord& record)
{
    const std::string text = TextOf(record);
    if (text == _text)
        return;
    if (HasChanged(record)) {
        Keep(record);
        return;
    }
    Forget(); // the author has undone the changes
    _text = text;
}

void UnsavedWork::TakeFreePath()
{
    for (int number = 1; !_lock || _lock->IsTaken() || Files::Exists(_path); ++number) {
        _path = ToolsStore::PathBeside("unsaved", number);
        _lock = std::make_unique<FileLock>(_path);
    }
}

bool UnsavedWork::Keep(const ToolsRecord& record)
{
    if (_path.empty())
        TakeFreePath();
    _record = record;
    _text = TextOf(record);
    ToolsStore::Versions kept = _builtOn;
    if (!IsNew())
        std::erase_if(kept, &IsBare);
    kept.insert(kept.begin(), record);
    return Files::Write(_path, ToJson(kept));
}

void UnsavedWork::Forget()
{
    if (_path.empty())
        return;
    Files::Delete(_path);
    _lock->Remove();
    _lock = nullptr;
    _path.clear();
}
