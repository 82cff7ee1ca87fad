#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"

/// One thing on a designed page. Its record belongs to the page.
class BaseStaticElement : public Component {
public:
    virtual void Initialize(BaseElementData& record) { data = &record; } // one of its own kind
    BaseElementData& Data() const { return *data; }

    Event<Ref<BaseStaticElement>> OnInitialized; // it shows its record; maybe inside Initialize

protected:
    void Speak() const; // its voice, if it has one

    Maybe<BaseElementData> data;

    DESCRIBE(BaseStaticElement, Component)
};

/// Beside an element that takes its place from its record.
class RectResponsiveAnchoring final : public Component {
public:
    void FitToCorners(Point min, Point max); // parts of the parent
    void SetAnchors(Point min, Point max);   // the size stays

    DESCRIBE(RectResponsiveAnchoring, Component)
};
