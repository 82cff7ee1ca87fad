#include "content/designed_page/popup_static_element.h"
#include "core/arabic/rtl_text.h"
#include "engine/ui/looks/keep_aspect.h"

COMPONENT(PopupStaticElement);

void PopupStaticElement::Initialize(BaseElementData& record)
{
    BaseStaticElement::Initialize(record);
    ApplyHorizontalAlignment(Own().horizontalAlignment);
    OnInitialized.Raise(this);
}

void PopupStaticElement::ApplyHorizontalAlignment(HorizontalTextAlignment alignment)
{
    Selected().transform->Hide();
    _isLeft = alignment == HorizontalTextAlignment::LEFT;
    Selected().transform->Show();
    ApplyText(Own().text);
    ApplyPreserveAspect(Own().preserveAspect);
}

void PopupStaticElement::ApplyText(std::string_view text) { Selected().text->SetText(text); }

void PopupStaticElement::ApplyPreserveAspect(bool preserve)
{
    Object& form = *Selected().transform;
    form.Get<KeepAspect>()->SwitchOn(preserve);
    if (!preserve)
        form.SetRect({});
}

void PopupStaticElement::OnElementClick()
{
    auto host = Owner().GetAbove<IEmbeddedContentHost>();
    if (host && !Own().contentId.empty())
        host->ShowEmbeddedContent(Own().contentId);
}
