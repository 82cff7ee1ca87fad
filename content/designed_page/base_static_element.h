#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"

/// One element of a designed page. Content makers lay such a page out by hand, from texts, pictures, tables and icons.
/// A record in the page's data says what the element shows.
class BaseStaticElement : public Component {
public:
    virtual void Initialize(BaseElementData& record) { data = &record; } // the record must be of this element's kind
    BaseElementData& Data() const { return *data; }

    /// Raised once the element shows its record, perhaps before Initialize() returns.
    Event<Ref<BaseStaticElement>> OnInitialized;

protected:
    void Speak() const; // plays its recording, if it has one

    Maybe<BaseElementData> data;

    DESCRIBE(BaseStaticElement, Component)
};

/// Places an element on its page as the element's record says. Put it on the element's object.
class RectResponsiveAnchoring final : public Component {
public:
    /// Stretches the object between these corners, given as fractions of its parent.
    void FitToCorners(Point min, Point max);
    void SetAnchors(Point min, Point max); // changes the anchors, but not the object's size

    DESCRIBE(RectResponsiveAnchoring, Component)
};
