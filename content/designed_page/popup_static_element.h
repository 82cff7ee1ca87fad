#pragma once
#include "content/designed_page/base_static_element.h"
#include "engine/scene/needed.h"

class RtlText;

/// Opens an activity when the child taps an icon (PopupStaticElement) in a designed page. The template that contains
/// the page derives from this class. The page editor has no such template: there, a tap on an icon opens nothing.
class IEmbeddedContentHost {
public:
    virtual ~IEmbeddedContentHost() = default;
    virtual void ShowEmbeddedContent(std::string_view contentId) = 0;
};

struct PopupIconData {
    Needed<Object> transform;
    Needed<RtlText> text;
    DESCRIBE_RECORD(PopupIconData, transform, text)
};

/// An icon with a few words beside it. A tap opens an activity.
class PopupStaticElement final : public BaseStaticElement {
public:
    void Initialize(BaseElementData& record) override;
    void ApplyHorizontalAlignment(HorizontalTextAlignment alignment);
    void ApplyText(std::string_view text);
    void ApplyPreserveAspect(bool preserve);
    void OnElementClick();

private:
    const PopupElementData& Own() const { return dynamic_cast<PopupElementData&>(*data); }
    const PopupIconData& Selected() const { return _isLeft ? leftIconData : rightIconData; }

    /// The element has two forms: with the icon left of the words, and right of them. Only one of them shows.
    PopupIconData leftIconData, rightIconData;
    bool _isLeft = true;

    DESCRIBE(PopupStaticElement, BaseStaticElement, leftIconData, rightIconData, OnElementClick)
};
