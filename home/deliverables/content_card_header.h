#pragma once
#include "backend/records/deliverables.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

/// The stars on a lesson's card. After the child has finished the lesson, the new stars appear one by one.
class ContentCardHeader final : public Component {
public:
    void Populate(const BackendResponse::DeliverableDTO& deliverable);

private:
    void OnCreate() override;
    bool IsCelebrated() const;
    void ShowStars(int earned, bool withEneStar);
    static void Arrive(Object& star);

    /// Empty stars, each with a child object "Full", which is shown if the star is earned.
    std::vector<Ref<Object>> _stars;
    Needed<Object> _eneStar; // the star for the enrichment, the extra exercises after a lesson
    BackendResponse::DeliverableDTO _deliverable;

    DESCRIBE(ContentCardHeader, Component, _stars, _eneStar)
};
