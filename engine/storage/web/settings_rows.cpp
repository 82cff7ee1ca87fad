#include "engine/storage/settings_rows.h"
#include "engine/scene/web/browser.h"
#include "engine/storage/digests.h"

namespace engine {

namespace {

/// The browser keeps texts only: names and values are written in base 64.
class BrowserRows final : public SettingsRows {
public:
    Outcome ReadAll(const Reader& reader) override
    {
        std::string name, value;
        for (const SettingsStore store : {SettingsStore::Plain, SettingsStore::Secret})
            for (const Js& row : ItemsOf(_rows.call<Js>("readAll", ShelfOf(store))))
                if (FromBase64(row[0].as<std::string>(), name) && FromBase64(row[1].as<std::string>(), value))
                    reader(store, name, value);
        return Outcome::Done;
    }
    Outcome Write(const std::vector<Change>& changes, Others others) override
    {
        if (others == Others::Go)
            for (const SettingsStore store : {SettingsStore::Plain, SettingsStore::Secret})
                _rows.call<void>("deleteAll", ShelfOf(store));
        bool went = true;
        for (const Change& change : changes)
            went &= _rows.call<bool>("write", ShelfOf(change._store) + ToBase64(change._name), ToBase64(change._value));
        return went ? Outcome::Done : Outcome::NotNow;
    }
    bool Wipe() override { return true; } // left to the browser
    std::string Key() override
    {
        const std::string kept = "key";
        std::string key;
        if (FromBase64(_rows.call<std::string>("read", kept), key) && key.size() == 32)
            return key;
        key = RandomBytes(32);
        return _rows.call<bool>("write", kept, ToBase64(key)) ? key : "";
    }
    std::string Trouble() const override { return "the browser has no room for them, or allows none"; }

private:
    static std::string ShelfOf(SettingsStore store) { return store == SettingsStore::Secret ? "secret." : "plain."; }
    const Js _rows = Script("settingsRows");
};

}

std::unique_ptr<SettingsRows> SettingsRows::Open() { return std::make_unique<BrowserRows>(); }

}
