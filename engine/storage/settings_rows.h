#pragma once
#include "engine/scene/function.h"
#include "settings.h"
#include <memory>
#include <vector>

namespace engine {

// The inside of the settings. Components never include this.

/// Where settings lie between two runs: an SQLite file on a desktop, the browser's storage on a web page.
/// Names and values are any bytes.
class SettingsRows {
public:
    static std::unique_ptr<SettingsRows> Open();
    virtual ~SettingsRows() = default;

    enum class Outcome : uint8_t {
        Done,
        NotNow, // a full disk, or another program at the file
        Broken, // what was there has been set aside: all that is known is to be written again
    };

    using Reader = Function<void(SettingsStore store, std::string_view name, std::string_view value)>;
    virtual Outcome ReadAll(const Reader& reader) = 0;

    struct Change {
        SettingsStore _store;
        std::string _name, _value; // no value: it is deleted
    };
    enum class Others : uint8_t { Stay, Go };
    virtual Outcome Write(const std::vector<Change>& changes, Others others) = 0;

    /// Nothing that was deleted or overwritten can be read any more. No if that isn't possible now.
    virtual bool Wipe() = 0;

    /// For the secret ones. Made at the first start, and kept whatever is deleted; nothing if that isn't possible now.
    virtual std::string Key() = 0;

    /// Why the last call failed.
    virtual std::string Trouble() const = 0;
};

}
