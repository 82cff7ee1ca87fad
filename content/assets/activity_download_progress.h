#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"

namespace engine {
class Slider;
}

/// The bar that counts files while an activity fetches what it needs. It counts every file that the app fetches
/// meanwhile.
class ActivityDownloadProgress final : public Component {
public:
    void Initialize(int filesCount);
    void UnsubscribeEvents();
    void Reset(); // for another attempt

private:
    void Count();

    Needed<Slider> _progressSlider;
    int _downloadedFiles = 0;
    uint32_t _audioListener = 0, _imageListener = 0, _bundleListener = 0;
    Tween _slide;

    DESCRIBE(ActivityDownloadProgress, Component, _progressSlider)
};
