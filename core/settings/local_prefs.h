#pragma once
#include <string>
#include <string_view>

/// Small values that nobody else may read or change: sign-in data, what the school answered, versions. Enciphered on
/// the device. Switches and scores stand in the plain Settings.
class LocalPrefs {
public:
    // An empty key, no value, or one of another type gives the default.
    static int GetInt(std::string_view key, int defaultValue = 0);
    static float GetFloat(std::string_view key, float defaultValue = 0);
    static std::string GetString(std::string_view key, std::string_view defaultValue = {});
    static bool GetBool(std::string_view key, bool defaultValue);
    static bool GetBool(std::string_view key); // throws if nothing is stored

    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetString(std::string_view key, std::string_view value);
    static void SetBool(std::string_view key, bool value);

    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
    static void DeleteAll(); // the plain Settings too
    static void Save();      // at once; else at the end of the frame
};
