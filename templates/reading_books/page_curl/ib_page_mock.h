#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
}

namespace EbookCurl {

/// Base of components that know the picture of their page. While the page curls, only this picture is shown.
class IPicturePage {
public:
    virtual ~IPicturePage() = default;
    virtual Texture GetLoadedImage() const = 0;
};

/// Takes the place of a page while the page curls: shows the page's picture on blank paper.
class IBPageMock final : public Component {
public:
    void StandInFor(const Object* page);
    void Reset() { StandInFor(nullptr); }

private:
    Needed<Image> _rawImage;

    DESCRIBE(IBPageMock, Component, _rawImage)
};

}
