#pragma once
#include "backend/records/deliverables.h"
#include "engine/core.h"

namespace engine {
class Image;
class Shape;
class Text;
}
class BundleDownloadOverlayAnimation;
class ContentCardHeader;
class LongClickableItem;
class PicturePool;

/// One lesson, book, worksheet or other content in a list of assigned work.
class DeliverableCard final : public Component {
public:
    using DeliverableDTO = BackendResponse::DeliverableDTO;

    void Populate(const DeliverableDTO& deliverable, Colour colour, PicturePool& pictures);
    void CallChild(bool calls); // this one, please
    const DeliverableDTO& Deliverable() const { return _deliverable; }

    Ref<BundleDownloadOverlayAnimation> _bundleDownloadOverlayAnimation;
    Ref<LongClickableItem> _thumbnailLongClickListener; // tells of taps

private:
    void ShowKind(ContentType type);

    Ref<Shape> _background; // behind the picture
    Ref<Image> _thumbnail;
    Ref<Text> _contentName;
    Ref<ContentCardHeader> _contentCardHeader;
    Ref<Object> _next; // as on the path of a lesson
    Ref<Object> _deliverableStatusPractical;
    Ref<Object> _contentTypeVideo, _contentTypeBook, _contentTypePractice, _contentTypeLesson, _contentTypeGame;
    DeliverableDTO _deliverable;

    DESCRIBE(DeliverableCard, Component, _bundleDownloadOverlayAnimation, _thumbnailLongClickListener, _background,
             _thumbnail, _contentName, _contentCardHeader, _next, _deliverableStatusPractical, _contentTypeVideo,
             _contentTypeBook, _contentTypePractice, _contentTypeLesson, _contentTypeGame)
};
