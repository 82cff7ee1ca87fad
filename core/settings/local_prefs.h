#pragma once
#include <string>
#include <string_view>

/// Small values that nobody else may read or change: sign-in data, the school's answers, versions. They are encrypted
/// on the device. Switches and scores are in the plain Settings.
class LocalPrefs {
public:
    // These return the default if the key is empty, or its value is missing or of another type.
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
    static void Save();      // now, instead of at the end of the frame
};
