#pragma once
#include "core/vocabulary/spoken_texts.h"
#include "engine/core.h"

namespace engine {
class Button;
class ScrollView;
}
class ImageCache;
class LoadingProgress;
class StaticDocument;
class RtlText;
struct StaticPageData;

/// Something to read before answering: a text, a picture or a page with both.
class ReadingPopup final : public Component {
public:
    Action onClose;

    void Populate(const ActivityInstruction& activityInstruction);
    void Populate(const StaticPageData& data);
    void ResetTextReading(); // back to the top
    void ResetStaticDocument();
    void OnSoundButtonClick();
    void OnCloseButtonClick();

private:
    void OnEnable() override;
    enum class View { Text, Picture, Document };
    void Switch(View view);
    void ClearPicture();
    void ClearAll();
    void LoadDocument(const StaticPageData& data);
    Routine ShowFromTop();
    Routine ShowLoading();

    Ref<Object> _txtReading; // the three views
    Ref<Object> _imageReading;
    Ref<Object> _staticDocumentReading;

    Ref<RtlText> _readingText;
    Ref<ScrollView> _textScroll;
    Ref<ImageCache> _imageCache;
    Ref<LoadingProgress> _loadingProgress;
    Ref<Button> _soundButton;

    ActivityInstruction _readingInstruction;
    Ref<StaticDocument> _staticDocument;
    bool _isDocumentLoaded = false;

    DESCRIBE(ReadingPopup, Component, _txtReading, _imageReading, _staticDocumentReading, _readingText, _textScroll,
             _imageCache, _loadingProgress, _soundButton, OnSoundButtonClick, OnCloseButtonClick)
};
