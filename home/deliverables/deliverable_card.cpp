#include "home/deliverables/deliverable_card.h"
#include "engine/draw/shape.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "home/deliverables/bundle_download_overlay_animation.h"
#include "home/deliverables/content_card_header.h"
#include "home/deliverables/picture_pool.h"

COMPONENT(DeliverableCard);

void DeliverableCard::Populate(const DeliverableDTO& deliverable, Colour colour, PicturePool& pictures)
{
    const ContentMetadata* content = deliverable._contentMetadata();
    if (!content)
        return;
    _deliverable = deliverable;
    _background->SetColour(colour);
    pictures.Show(*_thumbnail, content->RelativeThumbUrl());
    _contentName->SetText(content->_contentName);
    _deliverableStatusPractical->SetShown(deliverable._deliverableStatus ==
                                          BackendResponse::DeliverableStatus::PRACTICAL);
    ShowKind(content->_contentType);
    _contentCardHeader->Populate(deliverable);
    _bundleDownloadOverlayAnimation->SetContent(content);
}

void DeliverableCard::MarkAsNext(bool isNext) { _next->SetShown(isNext); }

void DeliverableCard::ShowKind(ContentType type)
{
    const bool hasGames = _deliverable._gameAvailable;
    _contentTypeGame->SetShown(hasGames);
    _contentTypeVideo->SetShown(!hasGames &&
                                (isContentTypeVideo(type) || type == ContentType::InteractiveVideoTemplate));
    _contentTypeBook->SetShown(!hasGames && isContentTypeBook(type));
    _contentTypePractice->SetShown(!hasGames && isContentTypePractice(type));
    _contentTypeLesson->SetShown(!hasGames && isContentTypeLesson(type));
}
