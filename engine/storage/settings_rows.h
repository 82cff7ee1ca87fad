#pragma once
#include "engine/scene/function.h"
#include "settings.h"
#include <memory>
#include <vector>

namespace engine {

// The inside of the settings. Components never include this.

/// Where settings lie between two runs: an SQLite file on a desktop, the browser's storage on a web page.
/// Names and values are any bytes. What fails is an error line.
class SettingsRows {
public:
    static std::unique_ptr<SettingsRows> Open();
    virtual ~SettingsRows() = default;

    using Reader = Function<void(std::string_view name, std::string_view value)>;
    virtual void ReadAll(SettingsStore store, const Reader& reader) = 0;
    virtual void DeleteAll() = 0;

    struct Change {
        SettingsStore _store;
        std::string _name, _value; // no value: it is deleted
    };
    virtual void Write(const std::vector<Change>& changes) = 0;

    // The key of the secret ones outlives DeleteAll.
    virtual std::string ReadKey() = 0;
    virtual bool WriteKey(std::string_view key) = 0;
};

}
