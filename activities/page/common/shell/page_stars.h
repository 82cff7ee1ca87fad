#pragma once
#include "engine/core.h"

/// The row of stars that an activity lights one by one. Its child objects are the stars, the first one on the right.
class PageStars final : public Component {
public:
    void Light(int star); // shows it and turns it once; counted from 0; ignored if there is no such star
    void PutOut();        // puts out all stars
    int LitCount() const;

private:
    DESCRIBE(PageStars, Component, Light)
};
