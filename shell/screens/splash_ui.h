#pragma once
#include "engine/scene/needed.h"
#include "shell/screens/screen_base.h"

namespace engine {
class Animator;
class Slider;
class Text;
}

/// What a child sees while the app starts: the app's version, and a progress bar. The bar also moves if nothing has to
/// be downloaded.
class SplashUI final : public ScreenBase {
public:
    void SetDownloadableCount(int count) { _totalDownloadable = float(count); }
    void UpdateDownloadsCount(int count) { _downloadsCount = float(count); }
    void ShowEnvironment(); // adds the name of the school's server to the version number
    void PlayVerifyingDataAnimation();

private:
    void OnStart() override;
    Routine ShowProgress();
    Routine ReadFonts();

    Needed<Text> _versionNumber;
    Needed<Text> _downloadPercentage;
    Needed<Object> _dataDownloadProgress;
    Needed<Slider> _progress;
    Needed<Object> _verifyingData;
    Needed<Animator> _verifyingDataMsgAnimator;

    // Each file that must still be downloaded counts as 1 per cent, and so does each second that is left of
    // `_fixedTimeForBasicSetup`. With 35 files and 15 seconds left, the bar shows 100 - 35 - 15 = 50 per cent.
    float _fixedTimeForBasicSetup = 15;
    float _totalDownloadable = 35;
    float _downloadsCount = 0;

    DESCRIBE(SplashUI, ScreenBase, _versionNumber, _downloadPercentage, _dataDownloadProgress, _progress,
             _verifyingData, _verifyingDataMsgAnimator, _fixedTimeForBasicSetup, _totalDownloadable, ShowEnvironment,
             PlayVerifyingDataAnimation)
};
