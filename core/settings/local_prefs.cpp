#include "core/settings/local_prefs.h"
#include "engine/core.h"
#include "engine/storage/settings.h"
#include <cerrno>
#include <cstdlib>
#include <stdexcept>

// Everything is stored as text, so that a value can be read as another type than it was written.

template <class T>
static T Number(std::string_view key, T defaultValue, T (*read)(const char* text, char** end))
{
    const std::string text = LocalPrefs::GetString(key);
    char* end = nullptr;
    errno = 0;
    const T number = read(text.c_str(), &end);
    return text.empty() || *end || errno ? defaultValue : number;
}

int LocalPrefs::GetInt(std::string_view key, int defaultValue)
{
    const long number =
        Number<long>(key, defaultValue, [](const char* text, char** end) { return std::strtol(text, end, 10); });
    return number == int(number) ? int(number) : defaultValue;
}
float LocalPrefs::GetFloat(std::string_view key, float defaultValue)
{
    return Number<float>(key, defaultValue, &std::strtof);
}
std::string LocalPrefs::GetString(std::string_view key, std::string_view defaultValue)
{
    return key.empty() ? std::string(defaultValue) : SecretSettings::GetText(key, defaultValue);
}
bool LocalPrefs::GetBool(std::string_view key, bool defaultValue)
{
    const std::string text = GetString(key);
    return text.empty() ? defaultValue : text == "1";
}
bool LocalPrefs::GetBool(std::string_view key)
{
    if (!key.empty() && !HasKey(key))
        throw std::runtime_error("nothing is stored under " + std::string(key));
    return GetString(key) == "1";
}

void LocalPrefs::SetInt(std::string_view key, int value) { SetString(key, std::to_string(value)); }
void LocalPrefs::SetFloat(std::string_view key, float value)
{
    char text[32];
    std::snprintf(text, sizeof text, "%.9g", double(value));
    SetString(key, text);
}
void LocalPrefs::SetString(std::string_view key, std::string_view value)
{
    if (!key.empty())
        SecretSettings::Set(key, value);
}
void LocalPrefs::SetBool(std::string_view key, bool value) { SetString(key, value ? "1" : "0"); }

bool LocalPrefs::HasKey(std::string_view key) { return !key.empty() && SecretSettings::Has(key); }
void LocalPrefs::DeleteKey(std::string_view key) { SecretSettings::Delete(key); }
void LocalPrefs::DeleteAll() { DeleteAllSettings(); }
void LocalPrefs::Save() { SaveSettings(); }
