#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

class DragHandler;

namespace picture_ordering {

class PictureOrderingCard;

/// The cards and pictures of one page. There is one such view for tablets, and another one for phones.
class PictureOrderingView final : public Component {
public:
    PictureOrderingCard& InstantiateOrderingCard(size_t index);
    DragHandler& InstantiateImage(size_t containerIndex);
    void SetImagesInteractivity(bool value); // true lets the child touch all pictures that aren't on a card
    DragHandler* LooseImage(std::string_view key) const;
    const std::vector<Ref<PictureOrderingCard>>& Cards() const { return _instantiatedCards; }
    void Reset();

private:
    Needed<Object> _imageTemplate, _cardTemplate;
    Needed<Object> _dropAreaLayout;
    std::vector<Needed<Object>> _imageContainers;
    std::vector<Colour> _cardColors;

    std::vector<Ref<PictureOrderingCard>> _instantiatedCards;
    std::vector<Ref<DragHandler>> _instantiatedImages;

    DESCRIBE(PictureOrderingView, Component, _imageTemplate, _cardTemplate, _dropAreaLayout, _imageContainers,
             _cardColors)
};

}
