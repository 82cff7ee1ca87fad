#pragma once
#include "engine/core.h"

/// A row of stars that an activity lights one by one. The child objects are the stars. The first one is on the right.
class PageStars final : public Component {
public:
    void Light(int star); // lights this star, counted from 0; does nothing if there is no such star
    void PutOut();        // puts out all stars
    int LitCount() const;

private:
    DESCRIBE(PageStars, Component, Light)
};
