#include "settings.h"
#include "digests.h"
#include "engine/core.h"
#include "engine/scene/frame.h"
#include "engine/scene/log.h"
#include "settings_rows.h"
#include "traces.h"
#include <cstring>
#include <memory>
#include <set>
#include <unordered_map>

namespace engine {

namespace {
struct Value {
    enum class Sort : uint8_t { Int, Float, Text };
    Sort _sort = Sort::Int;
    int32_t _int = 0;
    float _float = 0;
    std::string _text;

    Value() = default;
    explicit Value(int number) : _int(number) {}
    explicit Value(float number) : _sort(Sort::Float), _float(number) {}
    explicit Value(std::string_view text) : _sort(Sort::Text), _text(text) {}
    bool operator==(const Value&) const = default;
};

struct HashText {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
using Values = std::unordered_map<std::string, Value, HashText, std::equal_to<>>;

// ---- a value and its name as bytes ----

std::string Pack(std::string_view name, const Value& value)
{
    const uint32_t length = uint32_t(name.size());
    std::string bytes(1, char(value._sort));
    bytes.append(reinterpret_cast<const char*>(&length), sizeof length).append(name);
    if (value._sort == Value::Sort::Int)
        bytes.append(reinterpret_cast<const char*>(&value._int), sizeof value._int);
    else if (value._sort == Value::Sort::Float)
        bytes.append(reinterpret_cast<const char*>(&value._float), sizeof value._float);
    return bytes + value._text;
}

bool Unpack(std::string_view bytes, std::string& name, Value& value)
{
    uint32_t length = 0;
    constexpr size_t head = 1 + sizeof length;
    if (bytes.size() < head)
        return false;
    std::memcpy(&length, bytes.data() + 1, sizeof length);
    if (bytes.size() - head < length)
        return false;
    name = bytes.substr(head, length);
    value._sort = Value::Sort(bytes[0]);
    bytes.remove_prefix(head + length);
    if (value._sort == Value::Sort::Text)
        value._text = bytes;
    else if (bytes.size() == 4)
        std::memcpy(value._sort == Value::Sort::Int ? static_cast<void*>(&value._int) : &value._float, bytes.data(), 4);
    return value._sort <= Value::Sort::Text;
}

// ---- the file ----

/// Holds the plain and the secret settings. Secret ones are stored under a digest of their name, so that the name can't
/// be read either.
class SettingsFile {
public:
    SettingsFile();
    ~SettingsFile() { Save(); }

    const Value* Find(SettingsStore store, std::string_view key) const
    {
        const Values& values = _values[int(store)];
        const auto found = values.find(key);
        return found == values.end() ? nullptr : &found->second;
    }
    void Set(SettingsStore store, std::string_view key, Value value)
    {
        Values& values = _values[int(store)];
        auto found = values.find(key);
        if (found == values.end())
            found = values.emplace(key, Value()).first;
        else if (found->second == value)
            return;
        found->second = std::move(value);
        _changed[int(store)].emplace(key);
    }
    void Delete(SettingsStore store, std::string_view key)
    {
        Values& values = _values[int(store)];
        if (const auto found = values.find(key); found != values.end()) {
            _changed[int(store)].emplace(key);
            values.erase(found);
        }
    }
    void DeleteAll()
    {
        for (const int store : {0, 1}) {
            _values[store].clear();
            _changed[store].clear();
        }
        _others = Others::Go;
    }
    void WipeTraces() { _isToBeWiped = true; }
    bool Save();
    void SaveIfDue()
    {
        if (Time::UnscaledNow() >= _nextTry)
            Save();
    }

private:
    using Outcome = SettingsRows::Outcome;
    using Others = SettingsRows::Others;

    bool IsSaved() const { return _changed[0].empty() && _changed[1].empty() && _others == Others::Stay; }
    SettingsRows::Change ChangeOf(SettingsStore store, const std::string& key) const;
    Outcome Write();
    bool Store();
    void WriteAllAgain();

    const std::unique_ptr<SettingsRows> _rows = SettingsRows::Open();
    std::string _key = _rows->Key();
    Values _values[2];
    std::set<std::string> _changed[2]; // and not stored yet
    Others _others = Others::Stay;
    bool _isReadable = true, _isToBeWiped = false;
    double _nextTry = 0; // after a failure
};

SettingsFile::SettingsFile()
{
    int unreadable = 0;
    const Outcome outcome = _rows->ReadAll([&](SettingsStore store, std::string_view row, std::string_view bytes) {
        std::string opened, name;
        Value value;
        if (store == SettingsStore::Secret)
            bytes = Unseal(_key, row, bytes, opened) ? opened : std::string_view();
        if (Unpack(bytes, name, value))
            _values[int(store)][name] = std::move(value);
        else
            ++unreadable;
    });
    if (unreadable)
        LogError("{} stored settings can't be read and count as absent", unreadable);
    if (outcome == Outcome::Broken)
        WriteAllAgain();
    _isReadable = outcome != Outcome::NotNow;
    if (!_isReadable)
        LogError("the stored settings can't be read ({}); they stay as they are, and new ones last until the app ends",
                 _rows->Trouble());
}

SettingsRows::Change SettingsFile::ChangeOf(SettingsStore store, const std::string& key) const
{
    const bool isSecret = store == SettingsStore::Secret;
    SettingsRows::Change change{store, isSecret ? HmacSha512(_key, key) : key, {}};
    if (const Value* value = Find(store, key))
        change._value = isSecret ? Seal(_key, change._name, Pack(key, *value)) : Pack(key, *value);
    return change;
}

SettingsRows::Outcome SettingsFile::Write()
{
    if (_key.empty() && (_key = _rows->Key()).empty())
        return Outcome::NotNow;
    std::vector<SettingsRows::Change> changes;
    for (const SettingsStore store : {SettingsStore::Plain, SettingsStore::Secret})
        for (const std::string& key : _changed[int(store)])
            changes.push_back(ChangeOf(store, key));
    return _rows->Write(changes, _others);
}

void SettingsFile::WriteAllAgain()
{
    LogError("the file of the settings was damaged and lies in broken/ now; {} could be read",
             _values[0].size() + _values[1].size());
    for (const int store : {0, 1})
        for (const auto& [key, value] : _values[store])
            _changed[store].insert(key);
}

bool SettingsFile::Save()
{
    const bool isStored = Store();
    if (isStored && _isToBeWiped) {
        _isToBeWiped = !_rows->Wipe();
        _nextTry = _isToBeWiped ? Time::UnscaledNow() + 1 : 0;
    }
    return isStored;
}

/// Writes the changed settings, which stay marked until they are stored.
bool SettingsFile::Store()
{
    if (IsSaved() || !_isReadable)
        return _isReadable;
    const Outcome outcome = Write();
    if (outcome == Outcome::Done) {
        _changed[0].clear();
        _changed[1].clear();
        _others = Others::Stay;
        _nextTry = 0;
        return true;
    }
    if (outcome == Outcome::Broken)
        WriteAllAgain();
    else if (!_nextTry)
        LogError("the settings can't be stored now, which is tried again: {}", _rows->Trouble());
    _nextTry = Time::UnscaledNow() + 1;
    return false;
}

std::unique_ptr<SettingsFile>& Opened()
{
    static std::unique_ptr<SettingsFile> file;
    return file;
}
SettingsFile& File()
{
    auto& file = Opened();
    if (!file)
        file = std::make_unique<SettingsFile>();
    return *file;
}

const FramePart saving{Phase::End, 0, [] {
                           if (Opened())
                               File().SaveIfDue();
                       }};
}

bool SaveSettings() { return !Opened() || File().Save(); }
void DeleteAllSettings() { File().DeleteAll(); }
void WipeTracesOfSettings() { File().WipeTraces(); }
void ReopenSettings() { Opened().reset(); }

template <SettingsStore S>
int SettingsIn<S>::GetInt(std::string_view key, int otherwise)
{
    const Value* value = File().Find(S, key);
    return value && value->_sort == Value::Sort::Int ? value->_int : otherwise;
}
template <SettingsStore S>
float SettingsIn<S>::GetFloat(std::string_view key, float otherwise)
{
    const Value* value = File().Find(S, key);
    return value && value->_sort == Value::Sort::Float ? value->_float : otherwise;
}
template <SettingsStore S>
std::string SettingsIn<S>::GetText(std::string_view key, std::string_view otherwise)
{
    const Value* value = File().Find(S, key);
    return value && value->_sort == Value::Sort::Text ? value->_text : std::string(otherwise);
}
template <SettingsStore S>
void SettingsIn<S>::SetInt(std::string_view key, int number)
{
    File().Set(S, key, Value(number));
}
template <SettingsStore S>
void SettingsIn<S>::SetFloat(std::string_view key, float number)
{
    File().Set(S, key, Value(number));
}
template <SettingsStore S>
void SettingsIn<S>::Set(std::string_view key, std::string_view text)
{
    File().Set(S, key, Value(text));
}
template <SettingsStore S>
bool SettingsIn<S>::Has(std::string_view key)
{
    return File().Find(S, key);
}
template <SettingsStore S>
void SettingsIn<S>::Delete(std::string_view key)
{
    File().Delete(S, key);
}

template class SettingsIn<SettingsStore::Plain>;
template class SettingsIn<SettingsStore::Secret>;

}
