#include "content/video/vimeo_adapter.h"
#include "backend/client/servers.h"
#include "engine/net/http.h"
#include "engine/storage/json.h"
#include <algorithm>
#include <regex>

namespace {

struct Stream {
    std::string quality, link;
    DESCRIBE_RECORD(Stream, quality, link)
};
struct Streams {
    Stream hls;
    DESCRIBE_RECORD(Streams, hls)
};
/// What the service tells about a film; members have its names.
struct FilmRecord {
    std::string error;
    Streams play;
    std::vector<Stream> files;
    DESCRIBE_RECORD(FilmRecord, error, play, files)

    std::string Adaptive() const
    {
        const auto file = std::ranges::find(files, "hls", &Stream::quality);
        return !play.hls.link.empty() || file == files.end() ? play.hls.link : file->link;
    }
};

HttpRequest AskFor(const std::string& id)
{
    HttpRequest request{._address = Servers::Address("vimeo") + "videos/" + id + "?fields=play,files"};
    if (const std::string* token = Servers::Current()._tokens.Find("Vimeo"))
        request._headers.push_back({"Authorization", "bearer " + *token});
    return request;
}

}

std::string VimeoAdapter::IdOf(std::string_view url)
{
    static const std::regex film(R"((?:vimeo\.com)?(?:/channels/[^/]+)?/?(\d+))");
    std::cmatch found;
    return std::regex_search(url.data(), url.data() + url.size(), found, film) ? found[1].str() : "";
}

Answer<VimeoAnswer> VimeoAdapter::RequestVideo(std::string url)
{
    const std::string id = IdOf(url);
    if (id.empty())
        co_return VimeoAnswer{};
    const HttpAnswer answer = co_await Http::Fetch(AskFor(id));
    FilmRecord film;
    if (answer._outcome == HttpOutcome::NoNetwork)
        co_return VimeoAnswer{"", true};
    if (!FromJson(answer._body, film) || !film.error.empty() || film.Adaptive().empty())
        co_return VimeoAnswer{};

    HttpAnswer data;
    for (int attempt = 0; attempt < 4 && !data.IsGood(); ++attempt) {
        data = co_await Http::Fetch({._address = film.Adaptive()});
        if (data._outcome == HttpOutcome::NoNetwork)
            co_return VimeoAnswer{"", true};
    }
    co_return VimeoAnswer{data.IsGood() ? data._address : "", false};
}
