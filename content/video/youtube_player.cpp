#include "content/video/youtube_player.h"
#include "backend/client/servers.h"
#include "content/video/video_handler.h"
#include "content/video/youtube_link.h"
#include "engine/net/http.h"
#include "engine/net/outages.h"
#include "engine/storage/json.h"
#include <algorithm>
#include <cctype>

COMPONENT(YoutubePlayer);

namespace {

struct Stream {
    std::string url;
    DESCRIBE_RECORD(Stream, url)
};

/// The film's id; empty unless it can be put into an address unchanged.
std::string IdOf(std::string_view url)
{
    std::string link;
    if (!TryNormalizeYoutubeUrlLocal(url, link))
        return {};
    const std::string id = link.substr(link.find('=') + 1);
    return std::ranges::all_of(id, [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '_'; }) ? id : "";
}

Answer<FilmAddress> LookUp(std::string url)
{
    const std::string id = IdOf(url);
    if (id.empty())
        co_return FilmAddress::Failure("The link names no film");
    const HttpAnswer answer = co_await Http::Fetch({._address = Servers::Address("youtube") + "videos/" + id});
    if (engine::IsOutage(answer))
        co_return FilmAddress::NoAnswer();
    Stream stream;
    if (!answer.IsGood() || !FromJson(answer._body, stream) || !stream.url.starts_with("http"))
        co_return FilmAddress::Failure("Video could not be found");
    co_return FilmAddress{stream.url, ""};
}

}

void YoutubePlayer::Play(std::string url, SceneProgressDelegate progressListener)
{
    _handler->LookUpAndStream(std::move(url), LookUp, std::move(progressListener));
}
