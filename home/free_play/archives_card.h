#pragma once
#include "backend/records/free_play.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
class Row;
class Shape;
class Text;
}
class BundleDownloadOverlayAnimation;
class LongClickableItem;

/// One content of the library: what it is called, its picture, and what kind it is. The list around it has a
/// `PicturePool`.
class ArchivesCard final : public Component {
public:
    using ContentData = qirelora::content::freeplay::ContentData;

    void PopulateData(const ContentData& content);
    void SetColour(Colour colour); // behind the picture

    /// After a tap: opens a lesson's path, fetches what isn't on the device yet, plays everything else. `playType` is
    /// for the statistics.
    void Open(const std::string& playType);

    Needed<LongClickableItem> longClickableItem; // reports taps
    Needed<BundleDownloadOverlayAnimation> bundleDownloadOverlayAnimation;

private:
    const ContentMetadata* Content() const { return _content._contentMetadata(); }
    void ShowKind(ContentType type);
    void OpenNow(const std::string& playType);

    Needed<Shape> _background;
    Needed<Text> contentName;
    Needed<Image> _thumbnail;
    Needed<Object> contentTypeVideo, contentTypeBook, contentTypePractice, contentTypeLesson, contentTypeGame;
    Needed<Row> _layoutGroup; // the row that holds these marks
    ContentData _content;

    DESCRIBE(ArchivesCard, Component, longClickableItem, bundleDownloadOverlayAnimation, _background, contentName,
             _thumbnail, contentTypeVideo, contentTypeBook, contentTypePractice, contentTypeLesson, contentTypeGame,
             _layoutGroup)
};
