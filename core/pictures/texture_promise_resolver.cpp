#include "texture_promise_resolver.h"
#include "engine/scene/log.h"
#include "image_download_handler.h"
#include <algorithm>

void TexturePromiseResolver::DownloadImages(QirelPromiseResolveDelegate resolve,
                                            const std::vector<std::string>& addresses)
{
    struct Prefetch {
        size_t _open = 0;
        ErrorType _errors{};
    };
    std::vector<std::string> wanted;
    for (const std::string& address : addresses) // GetImage() never calls the listener for an empty address
        if (!address.empty() && std::find(wanted.begin(), wanted.end(), address) == wanted.end())
            wanted.push_back(address);
    if (wanted.empty())
        return resolve(true, ErrorType::None);

    const auto prefetch = std::make_shared<Prefetch>();
    prefetch->_open = wanted.size();
    const auto take = [prefetch, resolve](std::string_view address, ErrorType error) {
        if (error != ErrorType::None) {
            prefetch->_errors = prefetch->_errors | error;
            LogError("DownloadImages Failed : {}", address);
        }
        _onFileDownloaded.Raise(address);
        const bool success = prefetch->_errors == ErrorType{};
        if (--prefetch->_open == 0)
            resolve(success, success ? ErrorType::None : prefetch->_errors);
    };
    for (const std::string& address : wanted)
        if (ImageDownloadHandler::IsOnDisk(address)) // decoding all pages of a book would stop the app for seconds
            take(address, ErrorType::None);
        else
            ImageDownloadHandler::instance()->GetImage(
                {address, [take](const Texture&, std::string_view fetched, ErrorType error) { take(fetched, error); }});
}
