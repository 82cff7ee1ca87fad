#include "image_download_handler.h"
#include "core/vocabulary/error_temporary.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/draw/kept_picture.h"
#include "engine/net/http.h"
#include "engine/net/outages.h"
#include "engine/scene/log.h"
#include "engine/scene/workers/workers.h"
#include "engine/storage/files.h"
#include <algorithm>

COMPONENT(ImageDownloadHandler);

static constexpr std::string_view Folder = "ImgCache/";
static constexpr size_t MostAtOnce = 5;

std::string ImageDownloadHandler::ImageDirectory()
{
    Files::MakeFolder(Folder);
    return DataFolder() + std::string(Folder);
}
void ImageDownloadHandler::ClearDirectory() { Files::Delete(Folder); }

static std::string CacheFile(std::string_view address) { return std::string(Folder) + NoCrap(address); }

bool ImageDownloadHandler::IsOnDisk(std::string_view address)
{
    const std::string path = CacheFile(address);
    return path != Folder && Files::Exists(path) && !FetchingAgain::IsDue(address, path);
}

bool ImageDownloadHandler::GetTextureFromDisk(const ImageDownloadRequest& request)
{
    const std::string path = CacheFile(request._url);
    if (path == Folder)
        return false;
    const Texture texture = KeptPicture(Files::SystemPath(path));
    if (!texture) {
        if (Files::Exists(path))
            Files::Delete(path); // a damaged file would never show a picture
        return false;
    }
    if (request._textureListener)
        request._textureListener(texture, request._url, ErrorType::None);
    return true;
}

void ImageDownloadHandler::GetImage(ImageDownloadRequest request)
{
    if (request._url.empty())
        return Log("Image Download url null");
    if (IsOnDisk(request._url) && GetTextureFromDisk(request))
        return;
    const auto isRunning = std::find(_activeDownloads.begin(), _activeDownloads.end(), request._url);
    const auto isWaiting = std::find(_downloadRequests.begin(), _downloadRequests.end(), request);
    if (isRunning != _activeDownloads.end() || isWaiting != _downloadRequests.end())
        Log("[ImageDownloadHandler :: GetImage] request duplicate! ");
    _downloadRequests.push_back(std::move(request));
    DownloadNext();
}

void ImageDownloadHandler::GetImageAhead(ImageDownloadRequest request)
{
    std::string file;
    if (!IsOnDisk(request._url) || !Files::Read(CacheFile(request._url), file))
        return GetImage(std::move(request));
    const auto decode = [file] { return Texture::FromMemory(file); };
    Workers::Run(decode, this, [this, request](const Texture& texture) {
        if (!texture)
            return GetImage(request); // fetches the damaged file anew
        request._textureListener(texture, request._url, ErrorType::None);
    });
}

void ImageDownloadHandler::ResetQueue() { _downloadRequests.clear(); }

void ImageDownloadHandler::DownloadNext()
{
    while (!_downloadRequests.empty() && _activeDownloads.size() < MostAtOnce) {
        const ImageDownloadRequest next = std::move(_downloadRequests.back());
        _downloadRequests.pop_back();
        Download(next);
    }
}

void ImageDownloadHandler::Download(const ImageDownloadRequest& request)
{
    _activeDownloads.push_back(request._url);
    HttpRequest picture{._address = request._url, ._mostBytes = MostBytes::OfPicture};
    Http::Send(this, std::move(picture), [this, request](HttpAnswer& answer) {
        if (answer.IsGood())
            Keep(request, std::make_shared<const std::string>(std::move(answer._body)));
        else
            Finish(request, {},
                   answer._outcome == HttpOutcome::NoNetwork ? ErrorType::NoNetwork
                   : IsOutage(answer)                        ? ErrorType::HttpError | ErrorTemporary
                                                             : ErrorType::HttpError);
    });
}

/// Keeps a downloaded picture on the disk. A file that is no picture, such as an error page that came with a good
/// status, isn't kept.
void ImageDownloadHandler::Keep(const ImageDownloadRequest& request, std::shared_ptr<const std::string> file)
{
    const auto decode = [file] { return Texture::FromMemory(*file); };
    Workers::Run(decode, this, [this, request, file](const Texture& texture) {
        const bool isFromAfar = request._url.starts_with("http"); // what lies on this device needs no second copy
        if (const std::string path = CacheFile(request._url); texture && isFromAfar && Files::Write(path, *file))
            FetchingAgain::NoteKept(request._url, path);
        Finish(request, texture, texture ? ErrorType::None : ErrorType::HttpError);
    });
}

void ImageDownloadHandler::Finish(const ImageDownloadRequest& request, const Texture& texture, ErrorType error)
{
    _activeDownloads.erase(std::find(_activeDownloads.begin(), _activeDownloads.end(), request._url));
    FetchingAgain::NoteAnswer(request._url);
    const bool isAnswered = MayWorkLater(error) && GetTextureFromDisk(request);
    if (!isAnswered && request._textureListener)
        request._textureListener(texture, request._url, error);
    DownloadNext();
}
