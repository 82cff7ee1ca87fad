#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"

namespace engine {
class Slider;
}

/// A progress bar for the files that an activity fetches before it begins. While it shows, it counts every file that
/// the app fetches, even those for something else.
class ActivityDownloadProgress final : public Component {
public:
    void Initialize(int filesCount);
    void UnsubscribeEvents();
    void Reset(); // empties the bar; call it before you fetch the files again

private:
    void Count();

    Needed<Slider> _progressSlider;
    int _downloadedFiles = 0;
    uint32_t _audioListener = 0, _imageListener = 0, _bundleListener = 0;
    Tween _slide;

    DESCRIBE(ActivityDownloadProgress, Component, _progressSlider)
};
