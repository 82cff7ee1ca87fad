#include "content/designed_page/static_page.h"
#include "core/extensions/layout.h"
#include <algorithm>
#include <typeinfo>

COMPONENT(StaticPage);

/// Each elementType has its own class of record. If the "$type" in the data named another class, this function replaces
/// the record by one of the right class.
static void GiveItsKind(StaticPageData::Element& record)
{
    StaticPageData::Element named = StaticPageData::CreateElementData(record->elementType);
    const BaseElementData &is = *record, &shouldBe = *named;
    record->elementType = named->elementType;
    if (typeid(is) != typeid(shouldBe)) {
        *named = *record; // copies only the members of the base class
        record = std::move(named);
    }
}

void StaticPage::Clear()
{
    for (const Ref<BaseStaticElement>& element : staticElements)
        element->Destroy();
    staticElements.clear();
}

void StaticPage::Populate(const StaticPageData& data)
{
    Clear();
    _copy = data;
    PopulateInPlace(_copy);
}

void StaticPage::PopulateInPlace(StaticPageData& data)
{
    OnPopulateBegin.Raise(data);
    _awaited = 1; // counts the page itself, so that OnLoaded isn't raised before all elements have been made
    for (StaticPageData::Element& record : data.pageElements) {
        if (!record)
            continue;
        GiveItsKind(record);
        BaseStaticElement& element = InstantiateElement(record->elementType);
        TransformPositionWithRectScaling(element, *record);
        ++_awaited;
        element.OnInitialized.Add(this, [this](const Ref<BaseStaticElement>&) { OnElementInitialized(); });
        element.Initialize(*record);
    }

    std::vector<Ref<BaseStaticElement>> fromTheBack = staticElements;
    std::ranges::stable_sort(fromTheBack, {}, [](const auto& element) { return element->Data().siblingIndex; });
    for (const Ref<BaseStaticElement>& element : fromTheBack)
        element->Owner().MoveLast();
    OnElementInitialized();
}

void StaticPage::OnElementInitialized()
{
    if (_awaited > 0 && --_awaited == 0)
        OnLoaded.Raise();
}

BaseStaticElement& StaticPage::InstantiateElement(StaticElementType type)
{
    const size_t kind = std::min(size_t(type), size_t(StaticElementType::PopupIcon));
    Object& made = Copy(*elementTemplates.at(kind), container.Get());
    made.Show();
    return *staticElements.emplace_back(made.Get<BaseStaticElement>());
}

void StaticPage::TransformPositionWithRectScaling(BaseStaticElement& element, const BaseElementData& data)
{
    auto anchoring = element.Get<RectResponsiveAnchoring>();
    if (!anchoring)
        return;
    anchoring->FitToCorners(data.minAncors.ToVector2(), data.maxAnchors.ToVector2());
    const Point3 place = element.Owner().Position();
    anchoring->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    element.Owner().SetPosition(place);
}

void StaticPage::RemoveElement(const BaseStaticElement& element)
{
    std::erase_if(staticElements, [&](const auto& each) { return each.Get() == &element; });
}

void StaticPage::SetAnchorsOfAllElementsToTopCenter()
{
    for (const Ref<BaseStaticElement>& element : staticElements)
        SetAnchorsToTopCenter(element->Owner());
}
