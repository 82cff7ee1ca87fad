#include "engine/storage/settings_rows.h"
#include "engine/storage/digests.h"
#include "engine/storage/files.h"
#include <cstdlib>
#include <fcntl.h>
#include <openssl/crypto.h>
#include <sqlite3.h>
#include <unistd.h>

namespace engine {

namespace {

constexpr size_t KeySize = 32;

class SqliteRows final : public SettingsRows {
public:
    SqliteRows();
    ~SqliteRows() override { sqlite3_close(_file); }

    Outcome ReadAll(const Reader& reader) override;
    Outcome Write(const std::vector<Change>& changes, Others others) override;
    bool Wipe() override;
    std::string Key() override;
    std::string Trouble() const override { return _trouble; }

private:
    enum class Sharing : uint8_t { WithOthers, Alone };
    void Open(Sharing sharing);
    bool Read(const Reader& reader);
    bool Put(const std::vector<Change>& changes, Others others);
    Outcome Failed();
    bool SetAside();
    bool Run(const char* sql) { return Went(sqlite3_exec(_file, sql, nullptr, nullptr, nullptr)); }
    bool Went(int result);

    const std::string _folder = DataFolder();
    sqlite3* _file = nullptr;
    int _result = SQLITE_OK; // of the last failure
    std::string _trouble;
};

SqliteRows::SqliteRows()
{
    // The last changes are encrypted and saved while the program exits. OpenSSL must still work then, so it is told not
    // to clean up at the exit.
    OPENSSL_init_crypto(OPENSSL_INIT_NO_ATEXIT, nullptr);
    Open(Sharing::WithOthers);
}

bool SqliteRows::Went(int result)
{
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE)
        return true;
    _result = result & 0xFF; // without the details
    _trouble = sqlite3_errmsg(_file);
    return false;
}

/// If several programs can use the settings at once, SQLite needs a small extra file. A full disk may have no room for
/// it. With Sharing::Alone, SQLite doesn't need that file, but other programs can't use the settings meanwhile.
void SqliteRows::Open(Sharing sharing)
{
    sqlite3_close(_file);
    Files::MakeFolder(_folder);
    Went(sqlite3_open((_folder + "settings").c_str(), &_file));
    sqlite3_busy_timeout(_file, 5000);
    if (sharing == Sharing::Alone)
        Run("PRAGMA locking_mode = EXCLUSIVE");
    // Keep the log and that small file when closing, so that a full disk still has room for what a child does next.
    int keep = 1;
    sqlite3_file_control(_file, nullptr, SQLITE_FCNTL_PERSIST_WAL, &keep);
}

// ---- reading ----

std::string_view Column(sqlite3_stmt* row, int column)
{
    const auto* bytes = static_cast<const char*>(sqlite3_column_blob(row, column));
    return {bytes, bytes ? size_t(sqlite3_column_bytes(row, column)) : 0};
}

bool SqliteRows::Read(const Reader& reader)
{
    sqlite3_stmt* rows = nullptr;
    int result = sqlite3_prepare_v2(_file, "SELECT store, name, value FROM settings", -1, &rows, nullptr);
    if (result == SQLITE_ERROR)
        return true; // a new file has no such table
    while (result == SQLITE_OK || result == SQLITE_ROW)
        if ((result = sqlite3_step(rows)) == SQLITE_ROW)
            reader(SettingsStore(sqlite3_column_int(rows, 0)), Column(rows, 1), Column(rows, 2));
    const bool went = Went(result);
    sqlite3_finalize(rows);
    return went;
}

SettingsRows::Outcome SqliteRows::ReadAll(const Reader& reader)
{
    if (Read(reader))
        return Outcome::Done;
    Outcome outcome = Failed();
    if (outcome == Outcome::NotNow) {
        Open(Sharing::Alone);
        outcome = Read(reader) ? Outcome::Done : Failed();
        Open(Sharing::WithOthers);
    }
    return outcome;
}

// ---- writing ----

bool SqliteRows::Put(const std::vector<Change>& changes, Others others)
{
    sqlite3_stmt *put = nullptr, *remove = nullptr;
    // With a log, changes don't wait for the disk, and a killed app loses nothing.
    bool went =
        Run("PRAGMA secure_delete = ON; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; BEGIN IMMEDIATE;"
            "CREATE TABLE IF NOT EXISTS settings (store INTEGER, name BLOB, value BLOB, "
            "PRIMARY KEY (store, name)) WITHOUT ROWID") &&
        (others == Others::Stay || Run("DELETE FROM settings")) &&
        Went(sqlite3_prepare_v2(_file, "REPLACE INTO settings VALUES (?, ?, ?)", -1, &put, nullptr)) &&
        Went(sqlite3_prepare_v2(_file, "DELETE FROM settings WHERE store = ? AND name = ?", -1, &remove, nullptr));
    for (size_t i = 0; went && i < changes.size(); ++i) {
        const auto& [store, name, value] = changes[i];
        sqlite3_stmt* row = value.empty() ? remove : put;
        sqlite3_bind_int(row, 1, int(store));
        sqlite3_bind_blob(row, 2, name.data(), int(name.size()), SQLITE_STATIC);
        if (!value.empty())
            sqlite3_bind_blob(row, 3, value.data(), int(value.size()), SQLITE_STATIC);
        went = Went(sqlite3_step(row));
        sqlite3_reset(row);
    }
    sqlite3_finalize(put);
    sqlite3_finalize(remove);
    went = went && Run("COMMIT");
    if (!went)
        sqlite3_exec(_file, "ROLLBACK", nullptr, nullptr, nullptr);
    return went;
}

SettingsRows::Outcome SqliteRows::Write(const std::vector<Change>& changes, Others others)
{
    sqlite3_busy_timeout(_file, 100); // milliseconds: the app stands still meanwhile, and can try again later
    if (Put(changes, others))
        return Outcome::Done;
    // On a full disk, copy the log into the file: then the log can use its old room again.
    if (_result == SQLITE_FULL && Run("PRAGMA wal_checkpoint") && Put(changes, others))
        return Outcome::Done;
    const Outcome outcome = Failed();
    Open(Sharing::WithOthers);
    return outcome;
}

/// Empties SQLite's log, which still holds deleted and replaced values. Also deletes the damaged settings files in
/// broken/, because they may hold such values, too.
bool SqliteRows::Wipe()
{
    int isBusy = 1; // another program reads
    const auto note = [](void* busy, int, char** columns, char**) {
        *static_cast<int*>(busy) = columns[0] ? std::atoi(columns[0]) : 1;
        return 0;
    };
    Files::Delete(_folder + "broken");
    const std::string log = _folder + "settings-wal";
    const int64_t room = Files::Size(log);
    if (!Went(sqlite3_exec(_file, "PRAGMA wal_checkpoint(TRUNCATE)", note, &isBusy, nullptr)) || isBusy)
        return false;
    if (const int file = room ? open(log.c_str(), O_WRONLY | O_CLOEXEC) : -1; file >= 0) {
        posix_fallocate(file, 0, room); // keeps room for the log, as the disk may be full later
        close(file);
    }
    return true;
}

/// Makes the key under the file's lock, so that programs that start together share one.
std::string SqliteRows::Key()
{
    const std::string place = _folder + "settings.key";
    if (Files::Size(place) != KeySize && Run("BEGIN IMMEDIATE")) {
        if (Files::Size(place) != KeySize)
            Files::Write(place, RandomBytes(KeySize), Files::Readers::Owner);
        Run("COMMIT");
    }
    std::string key;
    if (Files::Read(place, key) && key.size() == KeySize)
        return key;
    _trouble = "there is no key for them";
    return "";
}

// ---- what can go wrong ----

SettingsRows::Outcome SqliteRows::Failed()
{
    const bool isDamaged = _result == SQLITE_CORRUPT || _result == SQLITE_NOTADB;
    return isDamaged && SetAside() ? Outcome::Broken : Outcome::NotNow;
}

/// Moves a damaged file out of the way: playing without old settings beats not starting.
bool SqliteRows::SetAside()
{
    // Another program may have moved the damaged file already, and made a new one. The new file must stay.
    int isAside = 0;
    sqlite3_file_control(_file, nullptr, SQLITE_FCNTL_HAS_MOVED, &isAside);
    sqlite3_close(_file);
    _file = nullptr;
    if (!isAside) {
        int number = 1;
        while (Files::Exists(_folder + "broken/" + std::to_string(number)))
            ++number;
        // The file itself is moved last: a new one must not find the old one's log.
        for (const std::string name : {"settings-journal", "settings-wal", "settings-shm", "settings"})
            isAside = Files::Move(_folder + name, _folder + "broken/" + std::to_string(number) + "/" + name);
    }
    Open(Sharing::WithOthers);
    return isAside;
}

}

std::unique_ptr<SettingsRows> SettingsRows::Open() { return std::make_unique<SqliteRows>(); }

}
