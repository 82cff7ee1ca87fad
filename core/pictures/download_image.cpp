#include "download_image.h"
#include "engine/net/http.h"
#include "engine/scene/log.h"
#include "engine/ui/image.h"

COMPONENT(DownloadImage);

Routine DownloadImage::LoadImage(std::string address)
{
    Log("DownloadImage.LoadImage()");
    const HttpAnswer answer = co_await Http::Fetch({._address = address, ._mostBytes = MostBytes::OfPicture});
    if (!answer.IsGood())
        LogError("{}", answer._error);
    else if (auto image = Get<Image>())
        image->SetTexture(Texture::FromMemory(answer._body));
}
