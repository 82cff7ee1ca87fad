#pragma once
#include "engine/core.h"

/// The row of stars that an activity lights on its way. Each child is a Kit/Star, the first one on the right.
class PageStars final : public Component {
public:
    void Light(int star); // it shows and turns once; counted from 0, and one that isn't there is passed over
    void PutOut();        // all
    int LitCount() const;

private:
    DESCRIBE(PageStars, Component, Light)
};
