#pragma once
#include "core/settings/local_prefs.h"

/// A counter that is kept on the device.
struct PrefsHelper {
    static int _runs() { return LocalPrefs::GetInt("Runs"); }
    static void SetRuns(int runs) { LocalPrefs::SetInt("Runs", runs); }
};
