#include "templates/questions/picture_ordering/picture_ordering_view.h"
#include "content/dragging/drag_handler.h"
#include "core/extensions/collections.h"
#include "templates/questions/picture_ordering/picture_ordering_card.h"
#include <utility>

namespace picture_ordering {

COMPONENT(PictureOrderingView);

static bool IsOnCard(const DragHandler& picture) { return picture.Owner().GetAbove<PictureOrderingCard>(); }

PictureOrderingCard& PictureOrderingView::InstantiateOrderingCard(size_t index)
{
    auto& card = *Copy(*_cardTemplate, _dropAreaLayout.Get()).Get<PictureOrderingCard>();
    card.Init(int(index), InTurn(_cardColors, index));
    _instantiatedCards.push_back(&card);
    return card;
}

DragHandler& PictureOrderingView::InstantiateImage(size_t containerIndex)
{
    Object& container = *InTurn(_imageContainers, containerIndex);
    container.Show();
    auto& picture = *Copy(*_imageTemplate, &container).Get<DragHandler>();
    _instantiatedImages.push_back(&picture);
    return picture;
}

void PictureOrderingView::SetImagesInteractivity(bool value)
{
    for (const Ref<DragHandler>& picture : _instantiatedImages)
        picture->SetInteractivity(value && !IsOnCard(*picture), 1);
}

DragHandler* PictureOrderingView::LooseImage(std::string_view key) const
{
    for (const Ref<DragHandler>& picture : _instantiatedImages)
        if (picture->Owner().NameText() == key && !IsOnCard(*picture))
            return picture.Get();
    return nullptr;
}

void PictureOrderingView::Reset()
{
    for (const Ref<DragHandler>& picture : std::exchange(_instantiatedImages, {}))
        picture->Destroy();
    for (const Ref<PictureOrderingCard>& card : std::exchange(_instantiatedCards, {}))
        card->Destroy();
    for (const Ref<Object>& container : _imageContainers)
        container->Hide();
}

}
