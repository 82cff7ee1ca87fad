#include "engine/storage/settings_rows.h"
#include "engine/scene/log.h"
#include "engine/scene/web/browser.h"
#include "engine/storage/digests.h"

namespace engine {

namespace {

/// The browser keeps texts only: names and values are written in base 64.
class BrowserRows final : public SettingsRows {
public:
    void ReadAll(SettingsStore store, const Reader& reader) override
    {
        std::string name, value;
        for (const Js& row : ItemsOf(_rows.call<Js>("readAll", ShelfOf(store))))
            if (FromBase64(row[0].as<std::string>(), name) && FromBase64(row[1].as<std::string>(), value))
                reader(name, value);
    }
    void DeleteAll() override
    {
        for (const SettingsStore store : {SettingsStore::Plain, SettingsStore::Secret})
            _rows.call<void>("deleteAll", ShelfOf(store));
    }
    void Write(const std::vector<Change>& changes) override
    {
        for (const Change& change : changes)
            if (!_rows.call<bool>("write", ShelfOf(change._store) + ToBase64(change._name), ToBase64(change._value)))
                LogError("a setting can't be stored: the browser has no room for it, or allows none");
    }
    std::string ReadKey() override
    {
        std::string key;
        return FromBase64(_rows.call<std::string>("read", std::string("key")), key) ? key : "";
    }
    bool WriteKey(std::string_view key) override
    {
        return _rows.call<bool>("write", std::string("key"), ToBase64(key));
    }

private:
    static std::string ShelfOf(SettingsStore store) { return store == SettingsStore::Secret ? "secret." : "plain."; }
    const Js _rows = Script("settingsRows");
};

}

std::unique_ptr<SettingsRows> SettingsRows::Open() { return std::make_unique<BrowserRows>(); }

}
