#include "engine/storage/settings_rows.h"
#include "engine/scene/log.h"
#include "engine/storage/files.h"
#include <openssl/crypto.h>
#include <sqlite3.h>

namespace engine {

namespace {

class SqliteRows final : public SettingsRows {
public:
    SqliteRows();
    ~SqliteRows() override { sqlite3_close(_file); }

    void ReadAll(SettingsStore store, const Reader& reader) override;
    void DeleteAll() override { Run("DELETE FROM settings"); }
    void Write(const std::vector<Change>& changes) override;
    std::string ReadKey() override
    {
        std::string key;
        return Files::Read("settings.key", key) ? key : "";
    }
    bool WriteKey(std::string_view key) override { return Files::Write("settings.key", key, Files::Readers::Owner); }

private:
    bool OpenFile();
    bool Run(const char* sql) { return sqlite3_exec(_file, sql, nullptr, nullptr, nullptr) == SQLITE_OK; }
    void Write(const Change& change, sqlite3_stmt* row);

    sqlite3* _file = nullptr;
};

SqliteRows::SqliteRows()
{
    // What is still unsaved at the very end is enciphered after the library would have tidied up.
    OPENSSL_init_crypto(OPENSSL_INIT_NO_ATEXIT, nullptr);
    if (!OpenFile()) {
        sqlite3_close(_file);
        for (const std::string ending : {"", "-wal", "-shm"})
            Files::Move("settings" + ending,
                        "broken/settings" + ending); // playing without old settings beats not starting
        LogError("the stored settings can't be read; the app begins with none");
        OpenFile();
    }
}

bool SqliteRows::OpenFile()
{
    Files::MakeFolder(DataFolder());
    // The log lets a change reach the disk without waiting for it; a killed app loses nothing.
    return sqlite3_open((DataFolder() + "settings").c_str(), &_file) == SQLITE_OK &&
           Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
               "CREATE TABLE IF NOT EXISTS settings (store INTEGER, name BLOB, value BLOB, PRIMARY KEY (store, name)) "
               "WITHOUT ROWID");
}

std::string_view Column(sqlite3_stmt* row, int column)
{
    const auto* bytes = static_cast<const char*>(sqlite3_column_blob(row, column));
    return {bytes, bytes ? size_t(sqlite3_column_bytes(row, column)) : 0};
}

void SqliteRows::ReadAll(SettingsStore store, const Reader& reader)
{
    sqlite3_stmt* rows = nullptr;
    if (sqlite3_prepare_v2(_file, "SELECT name, value FROM settings WHERE store = ?", -1, &rows, nullptr) != SQLITE_OK)
        return;
    sqlite3_bind_int(rows, 1, int(store));
    while (sqlite3_step(rows) == SQLITE_ROW)
        reader(Column(rows, 0), Column(rows, 1));
    sqlite3_finalize(rows);
}

void SqliteRows::Write(const Change& change, sqlite3_stmt* row)
{
    sqlite3_bind_int(row, 1, int(change._store));
    sqlite3_bind_blob(row, 2, change._name.data(), int(change._name.size()), SQLITE_STATIC);
    if (!change._value.empty())
        sqlite3_bind_blob(row, 3, change._value.data(), int(change._value.size()), SQLITE_STATIC);
    if (sqlite3_step(row) != SQLITE_DONE)
        LogError("a setting can't be stored: {}", sqlite3_errmsg(_file));
    sqlite3_reset(row);
}

void SqliteRows::Write(const std::vector<Change>& changes)
{
    sqlite3_stmt *put = nullptr, *remove = nullptr;
    Run("BEGIN");
    if (sqlite3_prepare_v2(_file, "REPLACE INTO settings VALUES (?, ?, ?)", -1, &put, nullptr) == SQLITE_OK &&
        sqlite3_prepare_v2(_file, "DELETE FROM settings WHERE store = ? AND name = ?", -1, &remove, nullptr) ==
            SQLITE_OK)
        for (const Change& change : changes)
            Write(change, change._value.empty() ? remove : put);
    sqlite3_finalize(put);
    sqlite3_finalize(remove);
    if (!Run("COMMIT"))
        LogError("the settings can't be stored: {}", sqlite3_errmsg(_file));
}

}

std::unique_ptr<SettingsRows> SettingsRows::Open() { return std::make_unique<SqliteRows>(); }

}
