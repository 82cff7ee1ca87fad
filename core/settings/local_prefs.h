#pragma once
#include <string>
#include <string_view>

/// Stores small values on the device in encrypted form, such as the data with which a child signed in. Values that
/// needn't be secret, such as switches and scores, are stored without encryption, in engine::Settings.
class LocalPrefs {
public:
    // `defaultValue` is returned if nothing is stored under the key. GetInt and GetFloat also return it if the stored
    // value isn't a number of their type.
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
    static void DeleteAll(); // also deletes everything in engine::Settings
    static void Save();      // now, instead of at the end of the frame
};
