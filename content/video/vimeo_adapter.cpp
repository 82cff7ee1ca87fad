#include "content/video/vimeo_adapter.h"
#include "backend/client/servers.h"
#include "engine/net/http.h"
#include "engine/net/outages.h"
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
    std::vector<Stream> progressive;
    DESCRIBE_RECORD(Streams, hls, progressive)
};
struct User {
    std::string account;
    DESCRIBE_RECORD(User, account)
};
/// What the service tells about a film. The members have the names that the service uses.
struct FilmRecord {
    std::string error;
    User user;
    Streams play;
    std::vector<Stream> files;
    DESCRIBE_RECORD(FilmRecord, error, user, play, files)

    std::string Adaptive() const
    {
        const auto file = std::ranges::find(files, "hls", &Stream::quality);
        return !play.hls.link.empty() || file == files.end() ? play.hls.link : file->link;
    }

    std::string_view Refusal() const
    {
        if (!error.empty())
            return "Video could not be found";
        if (user.account == "basic")
            return "A basic account is not allowed to stream";
        if ((play.progressive.empty() && files.empty()) || Adaptive().empty())
            return "The video cannot be accessed";
        return {};
    }
};

HttpRequest AskFor(const std::string& id)
{
    constexpr const char* Fields = "name,uri,duration,width,height,spatial,play,files,description";
    HttpRequest request{._address = Servers::Address("vimeo") + "videos/" + id + "?fields=" + Fields};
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

Answer<FilmAddress> VimeoAdapter::RequestVideo(std::string url)
{
    if (url.empty())
        co_return FilmAddress::Failure("Vimeo URL is null or empty");
    const std::string id = IdOf(url);
    if (id.empty())
        co_return FilmAddress::Failure("[Vimeo] Invalid Vimeo URL");
    const HttpAnswer answer = co_await Http::Fetch(AskFor(id));
    if (engine::IsOutage(answer))
        co_return FilmAddress::NoAnswer();
    FilmRecord film;
    if (!FromJson(answer._body, film))
        co_return FilmAddress::Failure("The service gave no answer that can be read");
    if (const std::string_view refusal = film.Refusal(); !refusal.empty())
        co_return FilmAddress::Failure(refusal);

    constexpr int Tries = 4;
    bool isOutage = false;
    for (int attempt = 0; attempt < Tries; ++attempt) {
        const HttpAnswer data = co_await Http::Fetch({._address = film.Adaptive()});
        if (data.IsGood())
            co_return FilmAddress{data._address, ""}; // the address after all redirections
        isOutage = engine::IsOutage(data);
    }
    co_return FilmAddress{"", film.Adaptive(), isOutage};
}
