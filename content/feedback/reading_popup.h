#pragma once
#include "core/vocabulary/spoken_texts.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class ScrollView;
}
class ImageCache;
class LoadingProgress;
class StaticDocument;
class RtlText;
struct StaticPageData;

/// A popup with something to read before answering: a text, a picture, or a designed page with both.
class ReadingPopup final : public Component {
public:
    Action onClose;

    void Populate(const ActivityInstruction& activityInstruction);
    void Populate(const StaticPageData& data);
    void ResetTextReading();    // scrolls the text back to its top
    void ResetStaticDocument(); // scrolls the designed page back to its top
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

    // Only one of these three views shows at a time.
    Needed<Object> _txtReading;
    Needed<Object> _imageReading;
    Needed<Object> _staticDocumentReading;

    Needed<RtlText> _readingText;
    Needed<ScrollView> _textScroll;
    Needed<ImageCache> _imageCache;
    Needed<LoadingProgress> _loadingProgress;
    Needed<Button> _soundButton;

    ActivityInstruction _readingInstruction;
    Ref<StaticDocument> _staticDocument;
    bool _isDocumentLoaded = false;

    DESCRIBE(ReadingPopup, Component, _txtReading, _imageReading, _staticDocumentReading, _readingText, _textScroll,
             _imageCache, _loadingProgress, _soundButton, OnSoundButtonClick, OnCloseButtonClick)
};
