#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"

/// One element of a designed page: a page that content makers lay out by hand, with texts, pictures, tables and icons.
/// The element's record belongs to the page.
class BaseStaticElement : public Component {
public:
    virtual void Initialize(BaseElementData& record) { data = &record; } // the record must be for this kind of element
    BaseElementData& Data() const { return *data; }

    Event<Ref<BaseStaticElement>> OnInitialized; // raised once it shows its record, perhaps already inside Initialize

protected:
    void Speak() const; // plays its recording, if it has one

    Maybe<BaseElementData> data;

    DESCRIBE(BaseStaticElement, Component)
};

/// Anchors an element of a page in the place that its record names. Put it on the element's object.
class RectResponsiveAnchoring final : public Component {
public:
    void FitToCorners(Point min, Point max); // as fractions of the parent
    void SetAnchors(Point min, Point max);   // the size stays

    DESCRIBE(RectResponsiveAnchoring, Component)
};
