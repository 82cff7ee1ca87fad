#pragma once
#include "engine/scene/function.h"
#include "settings.h"
#include <memory>
#include <vector>

namespace engine {

// Internal to the settings. Components never include this.

/// Keeps settings between two runs: in an SQLite file on a desktop, in the browser's storage on a web page.
/// Names and values are any bytes.
class SettingsRows {
public:
    static std::unique_ptr<SettingsRows> Open();
    virtual ~SettingsRows() = default;

    enum class Outcome : uint8_t {
        Done,
        NotNow, // the disk is full, or another program uses the file
        Broken, // the damaged file has been set aside: all known settings must be written again
    };

    using Reader = Function<void(SettingsStore store, std::string_view name, std::string_view value)>;
    virtual Outcome ReadAll(const Reader& reader) = 0;

    struct Change {
        SettingsStore _store;
        std::string _name, _value; // an empty value deletes the row
    };
    enum class Others : uint8_t { Stay, Go }; // what happens to settings that aren't among the changes
    virtual Outcome Write(const std::vector<Change>& changes, Others others) = 0;

    /// Makes deleted and overwritten values unreadable on the disk. False if that isn't possible now.
    virtual bool Wipe() = 0;

    /// Returns the key that encrypts the secret settings. The first call makes the key, and nothing deletes it. Returns
    /// an empty text if the key can't be read or stored now.
    virtual std::string Key() = 0;

    /// Why the last call failed.
    virtual std::string Trouble() const = 0;
};

}
