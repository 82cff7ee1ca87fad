#pragma once
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

enum class SettingsStore : unsigned char { Plain, Secret };

/// Small values that are still there when the app starts again. Any text can be a key. If a key has no value, or a
/// value of another type, reading it returns `otherwise`. Reading is fast, as all values are kept in memory. Changes
/// are saved automatically at the end of the frame. If the disk is full, the app keeps trying.
template <SettingsStore Store>
class SettingsIn {
public:
    static int GetInt(std::string_view key, int otherwise = 0);
    static float GetFloat(std::string_view key, float otherwise = 0);
    static std::string GetText(std::string_view key, std::string_view otherwise = {});

    static void Set(std::string_view key, std::string_view text);
    template <class T>
        requires std::is_arithmetic_v<T>
    static void Set(std::string_view key, T number)
    {
        if constexpr (std::is_floating_point_v<T>)
            SetFloat(key, float(number));
        else
            SetInt(key, int(number));
    }

    static bool Has(std::string_view key);
    static void Delete(std::string_view key);

private:
    static void SetInt(std::string_view key, int number);
    static void SetFloat(std::string_view key, float number);
};

/// Scores, switches, progress of games.
using Settings = SettingsIn<SettingsStore::Plain>;
/// Sign-in data and answers from the school's server. Keys and values are stored encrypted, so that other users of the
/// computer can't read them.
using SecretSettings = SettingsIn<SettingsStore::Secret>;

bool SaveSettings();      // now; false if they can't be stored yet
void DeleteAllSettings(); // of both stores
void ReopenSettings();    // after the data folder was changed

}
