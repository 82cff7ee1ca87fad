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

/// The card of one content in the library, with its name, its picture and its kind. One of the objects that contain the
/// card must have a PicturePool, which provides the picture.
class ArchivesCard final : public Component {
public:
    using ContentData = qirelora::content::freeplay::ContentData;

    void PopulateData(const ContentData& content);
    void SetColour(Colour colour); // sets the colour behind the picture

    /// Call this after a tap. Opens the screen of a lesson, or plays any other content. If the content has to be
    /// downloaded first, only starts the download: the child must tap again to play. `playType` is for the statistics.
    void Open(const std::string& playType);

    Needed<LongClickableItem> longClickableItem; // despite the name, reports short taps, too
    Needed<BundleDownloadOverlayAnimation> bundleDownloadOverlayAnimation;

private:
    const ContentMetadata* Content() const { return _content._contentMetadata(); }
    void ShowKind(ContentType type);
    void OpenNow(const std::string& playType);

    Needed<Shape> _background;
    Needed<Text> contentName;
    Needed<Image> _thumbnail;
    Needed<Object> contentTypeVideo, contentTypeBook, contentTypePractice, contentTypeLesson, contentTypeGame;
    Needed<Row> _layoutGroup; // the row of icons that show the kind of content
    ContentData _content;

    DESCRIBE(ArchivesCard, Component, longClickableItem, bundleDownloadOverlayAnimation, _background, contentName,
             _thumbnail, contentTypeVideo, contentTypeBook, contentTypePractice, contentTypeLesson, contentTypeGame,
             _layoutGroup)
};
