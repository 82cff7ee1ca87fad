#pragma once
#include "core/settings/local_prefs.h"

/// A number on the device that is meant to count how often the app has run. Nothing uses it yet.
struct PrefsHelper {
    static int _runs() { return LocalPrefs::GetInt("Runs"); }
    static void SetRuns(int runs) { LocalPrefs::SetInt("Runs", runs); }
};
