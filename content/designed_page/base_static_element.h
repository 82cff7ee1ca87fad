#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"

/// One element of a designed page. Content makers lay such a page out by hand, from texts, pictures, tables and icons.
/// A record in the page's data says what the element shows.
class BaseStaticElement : public Component {
public:
    virtual void Initialize(BaseElementData& record) { data = &record; } // the record must be of this element's kind
    BaseElementData& Data() const { return *data; }

    /// Raised at the end of Initialize(), so add your listener before that call. A picture may still be loading then.
    Event<Ref<BaseStaticElement>> OnInitialized;

protected:
    void Speak() const; // plays the sound that the record names, if any

    Maybe<BaseElementData> data;

    DESCRIBE(BaseStaticElement, Component)
};

/// Places an element on its page. Each element's object needs this component: StaticPage calls FitToCorners() with the
/// corners from the element's record.
class RectResponsiveAnchoring final : public Component {
public:
    /// Stretches the object between these corners, given as fractions of its parent.
    void FitToCorners(Point min, Point max);
    /// Sets the object's anchors. They mark an area in the parent's rectangle: see RectPlace. The object keeps its size
    /// and its offset from this area, so the object moves along with the area.
    void SetAnchors(Point min, Point max);

    DESCRIBE(RectResponsiveAnchoring, Component)
};
