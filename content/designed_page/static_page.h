#pragma once
#include "content/designed_page/base_static_element.h"
#include "engine/scene/needed.h"

/// Builds a page from its record. The elements keep their size if the page is resized afterwards.
class StaticPage final : public Component {
public:
    void Populate(const StaticPageData& data);  // keeps a copy of the record
    void PopulateInPlace(StaticPageData& data); // for an editor, which keeps the record as long as the page shows it
    void Clear();

    BaseStaticElement& InstantiateElement(StaticElementType type);
    static void TransformPositionWithRectScaling(BaseStaticElement& element, const BaseElementData& data);
    void RemoveElement(const BaseStaticElement& element); // the caller destroys its object
    void SetAnchorsOfAllElementsToTopCenter();

    const std::vector<Ref<BaseStaticElement>>& GetStaticElements() const { return staticElements; }
    Object& Container() const { return *container; }

    Event<const StaticPageData&> OnPopulateBegin;
    Event<> OnLoaded; // raised once all elements are ready, perhaps already inside Populate

private:
    void OnElementInitialized();

    Needed<Object> container;
    std::vector<Ref<Object>> elementTemplates; // by StaticElementType
    std::vector<Ref<BaseStaticElement>> staticElements;
    StaticPageData _copy;
    size_t _awaited = 0;

    DESCRIBE(StaticPage, Component, container, elementTemplates)
};
