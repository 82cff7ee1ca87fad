#pragma once
#include "content/designed_page/base_static_element.h"
#include "engine/scene/needed.h"

/// Shows a designed page: makes an element for each entry of the page's record. If the page is resized afterwards, the
/// elements keep their size.
class StaticPage final : public Component {
public:
    void Populate(const StaticPageData& data); // shows a copy of the record
    /// Shows the record itself, not a copy; for the page editor. The record must exist as long as the page shows it.
    void PopulateInPlace(StaticPageData& data);
    void Clear();

    BaseStaticElement& InstantiateElement(StaticElementType type);
    static void TransformPositionWithRectScaling(BaseStaticElement& element, const BaseElementData& data);
    void RemoveElement(const BaseStaticElement& element); // only forgets the element; you have to destroy its object
    void SetAnchorsOfAllElementsToTopCenter();

    const std::vector<Ref<BaseStaticElement>>& GetStaticElements() const { return staticElements; }
    Object& Container() const { return *container; }

    Event<const StaticPageData&> OnPopulateBegin;
    Event<> OnLoaded; // raised once all elements are ready, perhaps before Populate() returns

private:
    void OnElementInitialized();

    Needed<Object> container;
    std::vector<Ref<Object>> elementTemplates; // the hidden originals of the elements; the index is a StaticElementType
    std::vector<Ref<BaseStaticElement>> staticElements;
    StaticPageData _copy;
    size_t _awaited = 0;

    DESCRIBE(StaticPage, Component, container, elementTemplates)
};
