#include "home/deliverables/picture_pool.h"
#include "core/pictures/image_download_handler.h"
#include "engine/ui/image.h"
#include "shell/popups/network_watch.h"
#include <algorithm>

COMPONENT(PicturePool);

void PicturePool::Show(Image& image, const std::string& address)
{
    _wanted[&image] = address;
    const auto known = std::ranges::find(_pictures, address, &std::pair<std::string, Texture>::first);
    if (known != _pictures.end())
        return image.SetTexture(known->second);
    image.SetTexture(Texture::Of({"Defaults/Dummy"}));
    if (!ImageDownloadHandler::instance())
        return;
    const auto take = [this, address, cell = Ref<Image>(&image)](const Texture& picture, std::string_view,
                                                                 ErrorType error) {
        if (picture)
            Keep(address, picture);
        if (!cell || _wanted[cell.Get()] != address)
            return;
        if (picture)
            cell->SetTexture(picture);
        else if (IsErrorNetwork(error))
            NetworkWatch::WhenBack(*this, [this, address, cell] {
                if (cell && _wanted[cell.Get()] == address)
                    Show(*cell, address);
            });
    };
    ImageDownloadHandler::instance()->GetImage({address, While(this, take)});
}

void PicturePool::Keep(const std::string& address, const Texture& picture)
{
    _pictures.emplace_back(address, picture);
    if (_pictures.size() > Capacity)
        _pictures.pop_front();
}
