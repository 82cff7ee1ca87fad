#include "content/assets/activity_download_progress.h"
#include "core/audio/audios_resolver.h"
#include "core/bundles/ab_download_manager.h"
#include "core/pictures/texture_promise_resolver.h"
#include "engine/ui/slider.h"
#include <utility>

COMPONENT(ActivityDownloadProgress);

void ActivityDownloadProgress::Initialize(int filesCount)
{
    UnsubscribeEvents();
    _progressSlider->SetLimits(0, float(filesCount));
    Reset();
    const auto count = [this](std::string_view) { Count(); };
    _audioListener = AudiosResolver::_onFileDownloaded.Add(this, count);
    _imageListener = TexturePromiseResolver::_onFileDownloaded.Add(this, count);
    if (ABDownloadManager* bundles = ABDownloadManager::instance())
        _bundleListener = bundles->_downloadProgressListener.Add(this, [this](const ABDownloadProgress& download) {
            if (download._downloadState == DownloadState::Downloaded)
                Count();
        });
}

void ActivityDownloadProgress::UnsubscribeEvents()
{
    AudiosResolver::_onFileDownloaded.Remove(std::exchange(_audioListener, 0));
    TexturePromiseResolver::_onFileDownloaded.Remove(std::exchange(_imageListener, 0));
    if (ABDownloadManager* bundles = ABDownloadManager::instance())
        bundles->_downloadProgressListener.Remove(std::exchange(_bundleListener, 0));
}

void ActivityDownloadProgress::Reset()
{
    _slide.Stop();
    _downloadedFiles = 0;
    _progressSlider->Set(0);
}

void ActivityDownloadProgress::Count()
{
    if (float(_downloadedFiles) >= _progressSlider->Highest())
        return; // the bar is full, and stays full until Reset()
    ++_downloadedFiles;
    _slide.Stop();
    _slide = Tween::Value(*this, _progressSlider->Value(), float(_downloadedFiles), 0.3f,
                          [this](float value) { _progressSlider->Set(value); });
}
