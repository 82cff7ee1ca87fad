#pragma once
#include "backend/records/deliverables.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
class Shape;
class Text;
}
class BundleDownloadOverlayAnimation;
class ContentCardHeader;
class LongClickableItem;
class PicturePool;

/// The card of one lesson, book, worksheet or other content in a list of assigned work.
class DeliverableCard final : public Component {
public:
    using DeliverableDTO = BackendResponse::DeliverableDTO;

    void Populate(const DeliverableDTO& deliverable, Colour colour, PicturePool& pictures);
    void MarkAsNext(bool isNext);
    const DeliverableDTO& Deliverable() const { return _deliverable; }

    Needed<BundleDownloadOverlayAnimation> _bundleDownloadOverlayAnimation;
    Needed<LongClickableItem> _thumbnailLongClickListener; // reports taps; despite the name, a short tap is enough

private:
    void ShowKind(ContentType type);

    Needed<Shape> _background; // the coloured area behind the picture
    Needed<Image> _thumbnail;
    Needed<Text> _contentName;
    Needed<ContentCardHeader> _contentCardHeader;
    Needed<Object> _next; // a mark, shown if this card is the next one to do
    Needed<Object> _deliverableStatusPractical;
    Needed<Object> _contentTypeVideo, _contentTypeBook, _contentTypePractice, _contentTypeLesson, _contentTypeGame;
    DeliverableDTO _deliverable;

    DESCRIBE(DeliverableCard, Component, _bundleDownloadOverlayAnimation, _thumbnailLongClickListener, _background,
             _thumbnail, _contentName, _contentCardHeader, _next, _deliverableStatusPractical, _contentTypeVideo,
             _contentTypeBook, _contentTypePractice, _contentTypeLesson, _contentTypeGame)
};
