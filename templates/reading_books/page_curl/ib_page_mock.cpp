#include "templates/reading_books/page_curl/ib_page_mock.h"
#include "engine/ui/image.h"

namespace EbookCurl {

COMPONENT(IBPageMock);

void IBPageMock::StandInFor(const Object* page)
{
    const IPicturePage* source = page ? page->Get<IPicturePage>() : nullptr;
    const Texture picture = source ? source->GetLoadedImage() : Texture();
    _rawImage->SetTexture(picture);
    _rawImage->SetShown(bool(picture));
    SetShown(page);
}

}
