#pragma once
#include "backend/records/deliverables.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

/// The stars on a card. While its lesson is celebrated, it shows the old ones until the new ones arrive one by one.
class ContentCardHeader final : public Component {
public:
    void Populate(const BackendResponse::DeliverableDTO& deliverable);

private:
    void OnCreate() override;
    bool IsCelebrated() const;
    void ShowStars(int earned, bool withEneStar);
    static void Arrive(Object& star);

    std::vector<Ref<Object>> _stars; // empty ones, with a "Full" one in each
    Needed<Object> _eneStar;         // earned in the enrichment, the extra exercises after a lesson
    BackendResponse::DeliverableDTO _deliverable;

    DESCRIBE(ContentCardHeader, Component, _stars, _eneStar)
};
