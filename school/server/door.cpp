#include "school/server/door.h"
#include "core/extensions/strings.h"
#include "engine/scene/log.h"
#include "engine/storage/digests.h"
#include "engine/storage/files.h"
#include "school/recognition/services.h"
#include "school/server/certificate.h"
#include "school/server/codes.h"
#include "school/server/doorkeeper.h"
#include "school/server/films.h"
#include "school/server/guesses.h"
#include "school/server/network.h"
#include "school/server/page.h"
#include "school/server/school.h"
#include "school/server/tools.h"
#include <algorithm>
#include <filesystem>
#include <httplib.h>

namespace school {

using httplib::Request, httplib::Response;

struct Door::Inside {
    School& _school;
    Doorkeeper _server;
    Doorkeeper _lobby; // for those who come to an https school by http
    std::optional<Certificate> _certificate;
    std::thread _thread;
    std::string _host;
    int _port = 0;
    std::mutex _lock; // guards the school's files
    Guesses _guesses;
    Faults _faults;

    explicit Inside(School& school) : _school(school) {}
    bool IsFromHere(const Request& request) const;
    bool IsRefused(const Request& request) const;
    School SeenBy(const Request& request) const;
    bool AnswersBefore(const Request& request, Response& response);
    void TakeUpload(const Request& request, Response& response);
    void TakeFault(const Request& request, Response& response);
    bool MayHear(const Request& request, const Reply& reply);
    void AnswerApi(const Request& request, Response& response);
    void LookUpLink(const Request& request, Response& response);
    void ServeStorage();
    void ServeApi();
    void ServeOtherServices();
    void ServePapers();
    void ServeLobby();
};

Door::Door(School& school) : _inside(std::make_unique<Inside>(school)) {}
Door::~Door() { Close(); }

void Door::Spoil(Fault fault, std::string path, int times) { _inside->_faults.Spoil(fault, std::move(path), times); }
void Door::Say(std::string path, std::string answer) { _inside->_faults.Say(std::move(path), std::move(answer)); }

// ---- checks before any answer ----

/// Whether the request comes from this machine, which may have several addresses in one network.
bool Door::Inside::IsFromHere(const Request& request) const
{
    const std::string& caller = request.remote_addr;
    return caller == _host || caller == "127.0.0.1" || caller == "::1" || std::ranges::count(OwnAddresses(), caller);
}

/// Returns true if the request needs the school's key, but doesn't contain it. Without the key, other users of this
/// machine and web pages in its browser could open the page of codes, or change something at the school. From other
/// machines, even the key only allows what the authors' tools need.
bool Door::Inside::IsRefused(const Request& request) const
{
    const auto isBelow = [&](const char* folder) { return request.path.starts_with(folder); };
    const bool isReading = request.method == "GET" || request.method == "HEAD";
    // Requests to the web API need a child's token, and uploads a signature.
    if (request.path != "/" && (isReading || isBelow("/v1.4/") || isBelow("/uploads/")))
        return false;
    const std::string key = _school.ToolsKey();
    const bool isAuthor = request.get_header_value("Authorization") == key || request.get_param_value("key") == key;
    const bool changesNothing = isBelow("/v1/") || request.path == "/s3-sync";
    if (IsFromHere(request))
        return !isAuthor && !changesNothing;
    return !isAuthor || !(changesNothing || isBelow("/api/") || request.path == "/upload-files");
}

School Door::Inside::SeenBy(const Request& request) const
{
    return _school._sharesSamples || IsFromHere(request) ? _school : _school.WithoutSamples();
}

/// The library would choose brotli, which takes half a second for the list of contents. The page's own files are
/// compressed in advance.
static void ChooseGzip(const Request& request)
{
    const bool isPossible = request.get_header_value("Accept-Encoding").find("gzip") != std::string::npos;
    if (!isPossible || request.path.starts_with("/app/files/"))
        return;
    auto& headers = const_cast<Request&>(request).headers; // the library has no setting for it
    headers.erase("Accept-Encoding");
    headers.emplace("Accept-Encoding", "gzip");
}

/// A short request can ask for thousands of parts of a film, which don't fit into memory. If it asks for more than one,
/// it gets the whole film.
static void JoinParts(const Request& request)
{
    if (request.ranges.size() < 2)
        return;
    auto& asked = const_cast<Request&>(request);
    asked.ranges.clear();
    asked.headers.erase("Range");
}

/// Whether the request is compressed. The library would unpack it, however big that gets.
static bool IsPacked(const Request& request)
{
    constexpr const char* Packed[] = {"gzip", "deflate", "br", "zstd"};
    const std::string form = request.get_header_value("Content-Encoding");
    return std::ranges::any_of(Packed, [&](const char* each) { return form.find(each) != form.npos; });
}

bool Door::Inside::AnswersBefore(const Request& request, Response& response)
{
    if (IsRefused(request) && request.path == "/" && request.method == "GET")
        response.set_redirect(_school._address + "app/"); // only the address was typed; the codes' page needs a key
    else if (IsRefused(request))
        response.status = 403;
    else if (request.has_header("Transfer-Encoding") && request.path != "/upload-files")
        response.status = 411; // the size limit only works for requests that tell their length
    else if (IsPacked(request))
        response.status = 415;
    return response.status > 0 || _faults.GoesWrong(request, response) ||
           GivesPublished(_school, _lock, request, response);
}

void Door::Inside::TakeFault(const Request& request, Response& response)
{
    Fault fault = Fault::None;
    if (!EnumFromName(request.get_param_value("kind"), fault))
        response.status = 400;
    const std::string times = request.get_param_value("times");
    _faults.Spoil(fault, request.get_param_value("path"), times.empty() ? 1 : atoi(times.c_str()));
}

// ---- the storage ----

void Door::Inside::TakeUpload(const Request& request, Response& response)
{
    std::lock_guard guard(_lock);
    const std::string name = request.matches[1], path = _school.UploadFolder() + "/" + name;
    if (request.get_param_value("signature") != _school.SignatureOfUpload(name))
        response.status = 403;
    else if (std::filesystem::exists(path))
        response.status = 409;
    else
        WriteFile(path, request.body);
}

/// Adds the file's version to the answer, which the tools need for publishing. Only authors' files have a version,
/// because their authors may replace them.
static void TellVersion(const School& school, const Request& request, Response& response)
{
    const std::string name = request.path.substr(strlen("/bucket")), given = school.UploadFolder() + "/bucket" + name;
    std::error_code error;
    if (!std::filesystem::exists(given, error))
        return;
    // This reads the file itself, because the response has no body yet in later versions of the library.
    response.set_header("ETag", '"' + engine::HexText(engine::Sha256(ReadFile(given))).substr(0, 16) + '"');
    if (std::filesystem::exists(school.BucketFolder() + name, error))
        response.set_header("Replaces", "library"); // the authoring tools then warn the author
}

/// Files that others have put here must never run in a browser as pages of the school.
static void KeepFromRunning(Response& response)
{
    const std::string type = response.get_header_value("Content-Type");
    const bool isPage = type.find("html") != type.npos || type.find("xml") != type.npos;
    if (isPage || type.empty()) {
        response.headers.erase("Content-Type");
        response.set_header("Content-Type", "application/octet-stream");
    }
    response.set_header("X-Content-Type-Options", "nosniff");
}

void Door::Inside::ServeStorage()
{
    const std::string changed = _school.UploadFolder() + "/bucket";
    for (const char* ownFiles : {"/ImagesLibrary", "/Qirelora-VO/WORDS-MP3"}) // authors put their own files here
        std::filesystem::create_directories(changed + ownFiles);
    std::filesystem::create_directories(_school.BucketFolder());
    _server.set_mount_point("/bucket", changed);
    _server.set_mount_point("/bucket", _school.BucketFolder());
    _server.set_mount_point("/uploads", _school.UploadFolder());
    _server.set_file_request_handler([this](const Request& request, Response& response) {
        KeepFromRunning(response);
        if (request.path.starts_with("/bucket/"))
            TellVersion(_school, request, response);
    });
    _server.set_payload_max_length(LargestUpload);
    _server.Put("/uploads/([0-9a-f-]{36}[.a-z0-9A-Z]*)",
                [this](const Request& request, Response& response) { TakeUpload(request, response); });
}

// ---- the web API, and services that a real school has elsewhere ----

static Call CallOf(const Request& request, size_t prefix)
{
    Call call;
    call._method = request.method;
    call._path = request.path.substr(prefix);
    for (const auto& [name, value] : request.params)
        call._query[name] = value;
    for (const auto& [name, value] : request.headers) {
        std::string small = name;
        for (char& c : small)
            c = char(tolower(uint8_t(c)));
        call._headers[small] = value;
    }
    call._body = request.body;
    return call;
}

/// Slows down people who try to guess a code. Returns false if the answer mustn't be sent at all. A correct code that
/// the school itself has made is never delayed, because nobody can guess such a code.
bool Door::Inside::MayHear(const Request& request, const Reply& reply)
{
    using enum Guesses::Code;
    const bool isWrong = reply._code == UnknownLink || reply._code == UnknownCode;
    return !reply._isForGuess || _guesses.WaitForTurn(request.remote_addr, isWrong ? Wrong : Right);
}

void Door::Inside::AnswerApi(const Request& request, Response& response)
{
    std::unique_lock guard(_lock);
    Reply reply = SeenBy(request).Ask(CallOf(request, strlen("/v1.4/")));
    guard.unlock();
    if (!MayHear(request, reply)) {
        response.status = 429;
        reply = {429, "Too many wrong codes came from here", ""};
    }
    guard.lock();
    if (!_faults.LosesAnswer(request, response))
        response.set_content(_school.InEnvelope(reply), "application/json");
}

/// The answer tells which codes exist, so it is slowed down like a sign-in.
void Door::Inside::LookUpLink(const Request& request, Response& response)
{
    std::unique_lock guard(_lock);
    const Reply meaning = SeenBy(request).LookUpLink(request.get_param_value("url"));
    guard.unlock();
    if (MayHear(request, meaning))
        response.set_content(meaning._entity, "application/json");
    else
        response.status = 429;
}

void Door::Inside::ServeApi()
{
    const auto api = [this](const Request& request, Response& response) { AnswerApi(request, response); };
    _server.Get("/v1.4/.*", api);
    _server.Post("/v1.4/.*", api);
    _server.Put("/v1.4/.*", api);
}

struct Keys {
    TextMap<std::string> _tokens;
    DESCRIBE_RECORD(Keys, _tokens)
};

/// Stands in for a cloud service. The request needs the key from the school's servers.json, or the authors' key.
static httplib::Server::Handler Recognising(const School& school, ServiceAnswer (*service)(const std::string&))
{
    return [&school, service](const Request& request, Response& response) {
        Keys keys;
        const std::string key = request.get_param_value("key");
        const bool isKnown = key == school.ToolsKey() ||
                             (FromJson(school.File("servers.json"), keys) && keys._tokens["Recognition"] == key);
        const ServiceAnswer answer = isKnown ? service(request.body) : RefuseKey();
        response.status = answer._status;
        response.set_content(answer._json, "application/json");
    };
}

void Door::Inside::ServeOtherServices()
{
    _server.Get("/configuration", [this](const Request&, Response& response) {
        response.set_content(_school.RemoteConfiguration(), "application/json");
    });
    _server.Get("/online", [](const Request&, Response& response) { response.set_content("yes", "text/plain"); });
    _server.Get("/link-service/v1/url",
                [this](const Request& request, Response& response) { LookUpLink(request, response); });
    _server.Get("/films/(vimeo|youtube)/videos/([-_A-Za-z0-9]+)", [this](const Request& request, Response& response) {
        response.set_content(LookUpFilm(_school, request.matches[1], request.matches[2]), "application/json");
    });
    _server.Post("/v1/images:annotate", Recognising(_school, &AnnotateImages));
    _server.Post("/v1/speech:recognize", Recognising(_school, &RecognizeSpeech));
}

/// Serves those who only know the address, and so come by http. Children's names and codes are only sent to this
/// machine.
void Door::Inside::ServeLobby()
{
    _lobby.set_pre_routing_handler([](const Request& request, Response& response) {
        using enum httplib::Server::HandlerResponse;
        JoinParts(request);
        if (request.method == "GET" || request.method == "HEAD")
            return Unhandled;
        response.status = 405; // nothing can be uploaded here, so this doesn't wait for the rest of the request
        return Handled;
    });
    _lobby.Get("/school.crt", [this](const Request&, Response& response) {
        response.set_content(_certificate->ForTablets(), "application/x-x509-ca-cert");
    });
    _lobby.Get(".*", [this](const Request& request, Response& response) {
        std::lock_guard guard(_lock);
        const bool isForCodes = request.path == "/" && !IsRefused(request);
        response.set_content(isForCodes
                                 ? school::PageOfCodes(_school)
                                 : Replaced(_school.File("papers/trust.html"), "{app}", _school._address + "app/"),
                             "text/html; charset=utf-8");
    });
}

/// Serves the pages for grown-ups: the children's codes, the terms, the support page and so on.
void Door::Inside::ServePapers()
{
    _server.Get("/", [this](const Request&, Response& response) {
        std::lock_guard guard(_lock);
        response.set_content(school::PageOfCodes(_school), "text/html; charset=utf-8");
    });
    _server.Get("/(terms|privacy|support|academy|store)/?", [this](const Request& request, Response& response) {
        constexpr const char* Head =
            R"(<!doctype html><html lang="ar" dir="rtl"><meta charset="utf-8"><meta name="viewport" content="width=device-width">)"
            "<style>body{font:20px/1.6 sans-serif;max-width:32em;margin:2em auto;padding:0 1em}</style>";
        const std::string paper = _school.File("papers/" + request.matches[1].str() + ".html");
        response.set_content(Head + paper, "text/html; charset=utf-8");
    });
}

// ---- open and closed ----

/// Only logs the fault. The app gets no answer that it understands, so it keeps its report and sends it again later.
static void SayWhy(const std::string& path, std::exception_ptr fault)
{
    try {
        std::rethrow_exception(fault);
    } catch (const std::exception& why) {
        engine::LogError("The school failed to answer {}: {}", path, why.what());
    }
}

bool Door::Open(int port, const std::string& address)
{
    Inside& in = *_inside;
    const std::string host = in._host = HostOf(address);
    const bool isPrivate = address.starts_with("https://");
    in._server.set_exception_handler([](const Request& request, Response& response, std::exception_ptr fault) {
        SayWhy(request.path, fault);
        response.status = 500;
    });
    in._server.set_pre_routing_handler([&in](const Request& request, Response& response) {
        using enum httplib::Server::HandlerResponse;
        ChooseGzip(request);
        JoinParts(request);
        return in.AnswersBefore(request, response) ? Handled : Unhandled;
    });
    in._server.Post("/faults", [&in](const Request& request, Response& response) { in.TakeFault(request, response); });
    in.ServeStorage();
    in.ServeApi();
    in.ServeOtherServices();
    in.ServePapers();
    ServeTools(in._server, in._school, in._lock);
    ServePage(in._server, in._school);

    // The library's default would share the port, but a second school must notice that it is taken.
    in._server.set_socket_options([](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    in._port = port ? (in._server.bind_to_port(host, port) ? port : -1) : in._server.bind_to_any_port(host);
    if (in._port < 0)
        return false;
    if (isPrivate) {
        in._certificate.emplace(in._school.CertificateFolder(), host);
        in._server.UseHttps(in._certificate->Context(), in._lobby);
        in.ServeLobby();
    }
    in._school._address = (isPrivate ? "https://" : "http://") + host + ":" + std::to_string(in._port) + "/";
    for (const char* place : {"school.key", "tools/school.key"}) // the authors' program has its own folder for files
        engine::Files::Write(place, in._school.ToolsKey(), engine::Files::Readers::Owner);
    in._server.ExpectMany();
    in._thread = std::thread([&in] { in._server.listen_after_bind(); });
    while (!in._server.is_running()) // until then, stop() has no effect, and Close() would wait for ever
        std::this_thread::yield();
    return true;
}

int Door::Port() const { return _inside->_port; }

std::vector<std::string> Door::Slips() const
{
    std::lock_guard guard(_inside->_lock);
    Texts slips = SchoolBehind().Slips();
    if (std::string lost = TellLostAddress(_inside->_host); !lost.empty())
        slips.push_back(std::move(lost));
    if (_inside->_certificate && _inside->_certificate->BeginsLater())
        slips.push_back(
            "The school's certificate isn't valid yet, because this computer's date is before the day on which "
            "it was made. If the date is wrong, correct it. If it is right, delete " +
            SchoolBehind().CertificateFolder() +
            ", open the school again, and install the new certificate on each tablet");
    return slips;
}

std::set<std::string> Door::NewlyDone() const
{
    std::lock_guard guard(_inside->_lock);
    return SchoolBehind().NewlyDone();
}

static std::string ByHttp(const School& school) { return Replaced(school._address, "https://", "http://"); }

std::string Door::PageOfCodes() const { return ByHttp(SchoolBehind()) + "?key=" + SchoolBehind().ToolsKey(); }

std::string Door::PageOfTrust() const { return _inside->_certificate ? ByHttp(SchoolBehind()) : ""; }

bool Door::IsNewToTablets() const { return _inside->_certificate && _inside->_certificate->IsNew(); }

const School& Door::SchoolBehind() const { return _inside->_school; }

void Door::Close()
{
    _inside->_guesses.End();
    _inside->_faults.End();
    _inside->_server.stop();
    if (_inside->_thread.joinable())
        _inside->_thread.join();
}

}
