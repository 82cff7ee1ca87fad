#pragma once
#include "content/designed_page/base_static_element.h"
#include "engine/scene/needed.h"

class RtlText;

/// For components that show a page and can open an activity over it. The page editor has no such component, so a tap on
/// an icon does nothing there.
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

    PopupIconData leftIconData, rightIconData; // with the icon left or right of the words; only one of them shows
    bool _isLeft = true;

    DESCRIBE(PopupStaticElement, BaseStaticElement, leftIconData, rightIconData, OnElementClick)
};
