#include "school/server/door.h"
#include "school/recognition/services.h"
#include "school/server/codes.h"
#include "school/server/films.h"
#include "school/server/page.h"
#include "school/server/school.h"
#include <condition_variable>
#include <filesystem>
#include <httplib.h>

namespace school {

DESCRIBE_ENUM(Fault, None, Silent, Slow, Cut, Page, Missing, Nonsense)

struct Spoiled {
    Fault _fault = Fault::None;
    std::string _path; // in it
    int _times = 0;
    std::string _nonsense = "[true, \"what?\"]";
};

struct Door::Inside {
    School& _school;
    httplib::Server _server;
    std::thread _thread;
    std::string _host;
    int _port = 0;

    std::mutex _lock; // of the school's files and of what follows
    std::condition_variable _closing;
    bool _isClosing = false;
    std::vector<Spoiled> _spoiled;

    explicit Inside(School& school) : _school(school) {}
    Spoiled NextFault(const std::string& path);
    bool Rest(std::chrono::seconds time);
    bool GoesWrong(const httplib::Request& request, httplib::Response& response);
    bool IsOwnHost(const std::string& host) const;
    bool IsFromStranger(const httplib::Request& request) const;
    void TakeUpload(const httplib::Request& request, httplib::Response& response);
    bool GivesPublished(const httplib::Request& request, httplib::Response& response);
    void TakeToolsFile(const httplib::Request& request, httplib::Response& response);
    void SetUp();
};

Door::Door(School& school) : _inside(std::make_unique<Inside>(school)) {}

Door::~Door() { Close(); }

// ---- faults ----

Spoiled Door::Inside::NextFault(const std::string& path)
{
    std::lock_guard guard(_lock);
    for (Spoiled& spoiled : _spoiled)
        if (spoiled._times > 0 && path.find(spoiled._path) != path.npos) {
            --spoiled._times;
            return spoiled;
        }
    return {};
}

/// False if the server closes meanwhile.
bool Door::Inside::Rest(std::chrono::seconds time)
{
    std::unique_lock lock(_lock);
    return !_closing.wait_for(lock, time, [this] { return _isClosing; });
}

static void CutOff(httplib::Response& response)
{
    response.set_content_provider(1000, "application/json", [](size_t, size_t, httplib::DataSink& sink) {
        sink.write("{\"_status\": 2", 13);
        return false;
    });
}

/// True if the answer is already there.
bool Door::Inside::GoesWrong(const httplib::Request& request, httplib::Response& response)
{
    const Spoiled spoiled = NextFault(request.path);
    switch (spoiled._fault) {
    case Fault::None: return false;
    case Fault::Slow: Rest(std::chrono::seconds(3)); return false;
    case Fault::Silent: Rest(std::chrono::hours(1)); return true;
    case Fault::Cut: CutOff(response); return true;
    case Fault::Page:
        response.status = 502;
        response.set_content("<html><body><h1>502 Bad Gateway</h1></body></html>", "text/html");
        return true;
    case Fault::Missing: response.status = 404; return true;
    case Fault::Nonsense: response.set_content(spoiled._nonsense, "application/json"); return true;
    }
    return false;
}

static void Add(std::vector<Spoiled>& all, Spoiled spoiled)
{
    std::erase_if(all, [&](const Spoiled& other) { return other._path == spoiled._path || !other._times; });
    all.push_back(std::move(spoiled));
}

void Door::Say(std::string path, std::string answer)
{
    std::lock_guard guard(_inside->_lock);
    Add(_inside->_spoiled, {Fault::Nonsense, std::move(path), 1, std::move(answer)});
}

void Door::Spoil(Fault fault, std::string path, int times)
{
    std::lock_guard guard(_inside->_lock);
    if (fault == Fault::None)
        _inside->_spoiled.clear();
    else
        Add(_inside->_spoiled, {fault, std::move(path), times});
}

// ---- requests ----

static Call CallOf(const httplib::Request& request, size_t prefix)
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

/// A file below the folder, whatever the given path tries.
static std::string Below(const std::string& folder, const std::string& path)
{
    std::string safe;
    for (const auto& part : std::filesystem::path(path))
        if (part != ".." && part != "." && part != "/")
            safe += "/" + part.string();
    return folder + safe;
}

bool Door::Inside::IsOwnHost(const std::string& host) const
{
    const std::string port = ":" + std::to_string(_port);
    return host == _host + port || host == "localhost" + port;
}

/// Any page that is open in a browser on this machine can send requests here, and can have its own name lead here.
bool Door::Inside::IsFromStranger(const httplib::Request& request) const
{
    const bool isFromElsewhere = request.remote_addr != _host && request.remote_addr != "127.0.0.1";
    if (request.path == "/" || request.path.starts_with("/codes/"))
        return isFromElsewhere || !IsOwnHost(request.get_header_value("Host"));
    const bool changesFiles = request.method != "GET" && !request.path.starts_with("/v1.4/") &&
                              !request.path.starts_with("/uploads/"); // those two ask for proof
    if (changesFiles && isFromElsewhere)                              // the classroom's network
        return true;
    if (!changesFiles || !request.has_header("Origin"))
        return false;
    const std::string origin = request.get_header_value("Origin");
    return !origin.starts_with("http://") || !IsOwnHost(origin.substr(strlen("http://")));
}

void Door::Inside::TakeUpload(const httplib::Request& request, httplib::Response& response)
{
    std::lock_guard guard(_lock);
    const std::string name = request.matches[1], path = _school.UploadFolder() + "/" + name;
    if (request.get_param_value("signature") != _school.SignatureOfUpload(name))
        response.status = 403;
    else if (std::filesystem::exists(path))
        response.status = 409;
    else if (!WriteFile(path, request.body))
        response.status = 500;
}

// ---- the authoring tools ----

/// "MCQ" for "templates/JSONs/MCQ.txt" and its twin "MCQ.json"; empty for any other file.
static std::string TemplateName(const std::string& path)
{
    static const std::regex form("templates/JSONs/([A-Za-z0-9]+)\\.(txt|json)");
    std::smatch parts;
    return path.size() < 256 && std::regex_match(path, parts, form) ? parts.str(1) : "";
}

bool Door::Inside::GivesPublished(const httplib::Request& request, httplib::Response& response)
{
    const bool asksStorage = request.method == "GET" && request.path.starts_with("/bucket/");
    const std::string name = asksStorage ? TemplateName(request.path.substr(strlen("/bucket/"))) : "";
    if (name.empty())
        return false;
    std::lock_guard guard(_lock);
    const std::string text = _school.Published(name);
    if (!text.empty()) {
        response.status = 200;
        response.set_content(text, "application/json");
    }
    return !text.empty();
}

void Door::Inside::TakeToolsFile(const httplib::Request& request, httplib::Response& response)
{
    std::lock_guard guard(_lock);
    const auto file = request.get_file_value("file");
    const std::string path = request.get_param_value("path") + "/" + file.filename, name = TemplateName(path);
    const auto keep = [&] {
        return (!name.empty() && _school.Publish(name, file.content)) ||
               WriteFile(Below(_school.UploadFolder() + "/bucket", path), file.content);
    };
    if (file.content.size() > LargestUpload)
        response.status = 413;
    else if (file.filename.empty() || !keep())
        response.status = 400;
    else
        response.set_content("Saved " + path, "text/plain");
}

/// The book editor asks for each voice as ".wav". The small school keeps only what children hear.
static void LeadToMp3(const httplib::Request& request, httplib::Response& response)
{
    response.set_redirect(request.target.substr(0, request.target.rfind(".wav")) + ".mp3");
}

struct StorageWish {
    std::string _destinationBucketName;
    bool _onlyClearCache = false;
    DESCRIBE_RECORD(StorageWish, _destinationBucketName, _onlyClearCache)
};

/// The small school has one storage and no cache before it: that is always clear, and there is nowhere to copy to.
static void SyncStorage(const httplib::Request& request, httplib::Response& response)
{
    StorageWish wish;
    if (!FromJson(request.body, wish) || wish._destinationBucketName.empty())
        response.status = 400;
    else
        response.status = wish._onlyClearCache ? 200 : 501;
}

/// What others have put here never runs in a browser in the school's name.
static void KeepFromRunning(const httplib::Request&, httplib::Response& response)
{
    const std::string type = response.get_header_value("Content-Type");
    const bool isPage = type.find("html") != type.npos || type.find("xml") != type.npos;
    if (isPage || type.empty()) {
        response.headers.erase("Content-Type");
        response.set_header("Content-Type", "application/octet-stream");
    }
    response.set_header("X-Content-Type-Options", "nosniff");
}

struct Keys {
    TextMap<std::string> _tokens;
    DESCRIBE_RECORD(Keys, _tokens)
};

/// In the place of a cloud service, for who has the key that the school's own file of servers names.
static httplib::Server::Handler Recognising(const School& school, ServiceAnswer (*service)(const std::string&))
{
    return [&school, service](const httplib::Request& request, httplib::Response& response) {
        Keys keys;
        const bool isKnown = FromJson(school.File("servers.json"), keys) &&
                             keys._tokens["Recognition"] == request.get_param_value("key");
        const ServiceAnswer answer = isKnown ? service(request.body) : RefuseKey();
        response.status = answer._status;
        response.set_content(answer._json, "application/json");
    };
}

/// The library would choose brotli, and takes half a second for the list of contents. The page's own files have been
/// compressed before.
static void ChooseGzip(const httplib::Request& request)
{
    const bool isPossible = request.get_header_value("Accept-Encoding").find("gzip") != std::string::npos;
    if (!isPossible || request.path.starts_with("/app/files/"))
        return;
    auto& headers = const_cast<httplib::Request&>(request).headers; // the library has no setting for it
    headers.erase("Accept-Encoding");
    headers.emplace("Accept-Encoding", "gzip");
}

void Door::Inside::SetUp()
{
    using httplib::Request;
    using httplib::Response;

    _server.set_keep_alive_max_count(1); // else closing waits for the connections that the app keeps
    const std::string changed = _school.UploadFolder() + "/bucket";
    std::filesystem::create_directories(changed);
    std::filesystem::create_directories(_school.BucketFolder());
    _server.set_mount_point("/bucket", changed);
    _server.set_mount_point("/bucket", _school.BucketFolder());
    _server.set_mount_point("/uploads", _school.UploadFolder());
    _server.set_file_request_handler(&KeepFromRunning);
    _server.set_payload_max_length(LargestUpload);
    _server.set_pre_routing_handler([this](const Request& request, Response& response) {
        ChooseGzip(request);
        if (IsFromStranger(request))
            response.status = 403;
        else if (request.has_header("Transfer-Encoding") && request.path != "/upload-files")
            response.status = 411; // the limit only holds for what tells its length
        const bool isAnswered =
            response.status > 0 || GoesWrong(request, response) || GivesPublished(request, response);
        return isAnswered ? httplib::Server::HandlerResponse::Handled : httplib::Server::HandlerResponse::Unhandled;
    });

    const auto api = [this](const Request& request, Response& response) {
        std::lock_guard guard(_lock);
        response.set_content(_school.Answer(CallOf(request, strlen("/v1.4/"))), "application/json");
    };
    _server.Get("/v1.4/.*", api);
    _server.Post("/v1.4/.*", api);
    _server.Put("/v1.4/.*", api);

    _server.Put("/uploads/([0-9a-f-]{36}[.a-z0-9A-Z]*)",
                [this](const Request& request, Response& response) { TakeUpload(request, response); });
    _server.Post("/upload-files",
                 [this](const Request& request, Response& response) { TakeToolsFile(request, response); });
    _server.Get("/bucket/Qirelora-VO/WORDS-MP3/[^/]+\\.wav", &LeadToMp3);
    _server.Put("/s3-sync", &SyncStorage);
    _server.Get("/api/templates/([A-Za-z0-9]+)", [this](const Request& request, Response& response) {
        response.set_content(_school.Templates(request.matches[1]), "application/json");
    });
    _server.Put("/api/templates/([A-Za-z0-9]+)", [this](const Request& request, Response& response) {
        std::lock_guard guard(_lock);
        response.status = _school.ChangeTemplates(request.matches[1], request.body) ? 200 : 400;
    });
    _server.Get("/link-service/v1/url", [this](const Request& request, Response& response) {
        std::lock_guard guard(_lock);
        response.set_content(_school.LookUpLink(request.get_param_value("url")), "application/json");
    });
    _server.Get("/films/(vimeo|youtube)/videos/([-_A-Za-z0-9]+)", [this](const Request& request, Response& response) {
        response.set_content(LookUpFilm(_school, request.matches[1], request.matches[2]), "application/json");
    });
    _server.Post("/v1/images:annotate", Recognising(_school, &AnnotateImages));
    _server.Post("/v1/speech:recognize", Recognising(_school, &RecognizeSpeech));
    _server.Get("/configuration", [this](const Request&, Response& response) {
        response.set_content(_school.RemoteConfiguration(), "application/json");
    });
    _server.Get("/online", [](const Request&, Response& response) { response.set_content("yes", "text/plain"); });
    ServePage(_server, _school);
    _server.Get("/", [this](const Request&, Response& response) {
        response.set_content(PageOfCodes(_school), "text/html; charset=utf-8");
    });
    _server.Get("/codes/([A-Z0-9]+).svg", [this](const Request& request, Response& response) {
        response.set_content(CodeOfStudent(_school, request.matches[1]), "image/svg+xml");
    });
}

bool Door::Open(int port, const std::string& host)
{
    Inside& in = *_inside;
    in._host = host;
    in.SetUp();
    in._server.Post("/faults", [this](const httplib::Request& request, httplib::Response& response) {
        Fault fault = Fault::None;
        if (!EnumFromName(request.get_param_value("kind"), fault))
            response.status = 400;
        const std::string times = request.get_param_value("times");
        Spoil(fault, request.get_param_value("path"), times.empty() ? 1 : atoi(times.c_str()));
    });
    // Without the default's shared ports: a second school must notice that the port is taken.
    in._server.set_socket_options([](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    in._port = port ? (in._server.bind_to_port(host, port) ? port : -1) : in._server.bind_to_any_port(host);
    if (in._port < 0)
        return false;
    in._school._address = "http://" + host + ":" + std::to_string(in._port) + "/";
    in._thread = std::thread([&in] { in._server.listen_after_bind(); });
    while (!in._server.is_running()) // before that, closing it does nothing and would wait for ever
        std::this_thread::yield();
    return true;
}

int Door::Port() const { return _inside->_port; }

void Door::Wait() { _inside->_thread.join(); }

void Door::Close()
{
    {
        std::lock_guard guard(_inside->_lock);
        _inside->_isClosing = true;
    }
    _inside->_closing.notify_all();
    _inside->_server.stop();
    if (_inside->_thread.joinable())
        _inside->_thread.join();
}

}
