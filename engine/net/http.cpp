#include "http.h"
#include "address.h"
#include "engine/core.h"
#include "engine/scene/frame.h"
#include "engine/scene/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include <algorithm>
#include <cstdio>
#include <curl/curl.h>
#include <memory>
#include <strings.h>

namespace engine {

namespace {

constexpr long PiecesAtOnce = 256 * 1024;

struct Transfer final : HttpTransfer {
    Transfer(const Component* owner, HttpRequest&& request, Http::Listener&& listener);
    ~Transfer();

    bool IsWanted() const { return !_isCancelled && (!_hasOwner || _owner); }
    bool IsLocal() const;
    void AnswerLocally();
    void Begin(CURLM* all);
    void End(CURLcode result);
    float Part(CURLINFO doneInfo, CURLINFO allInfo) const;

    HttpRequest _request;
    HttpAnswer _answer;
    Http::Listener _listener;
    Ref<Component> _owner;
    bool _hasOwner;
    bool _isCancelled = false;
    bool _isDone = false;
    double _notBefore = Time::UnscaledNow() + (IsLocal() ? 0 : Http::PretendLate);

private:
    void SetMethod();
    void SetHeaders();
    void SetForm();
    bool WriteToFile(const char* data, size_t size);
    void KeepFile();
    template <class T>
    void Set(CURLoption option, T value)
    {
        curl_easy_setopt(_curl, option, value);
    }

    static size_t TakeHeader(char* data, size_t size, size_t count, void* self);
    static size_t TakeBody(char* data, size_t size, size_t count, void* self);
    static size_t GiveBody(char* data, size_t size, size_t count, void* self);
    static int GoTo(void* self, curl_off_t place, int from);

    CURL* _curl = nullptr;
    CURLM* _all = nullptr;
    curl_slist* _headerLines = nullptr;
    curl_mime* _form = nullptr;
    std::FILE* _from = nullptr;
    std::FILE* _to = nullptr;
    std::string _unfinished; // the file that _to writes
};

std::vector<std::unique_ptr<Transfer>> transfers; // in the order they were sent

CURLM* Requests()
{
    static CURLM* const all = [] {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return curl_multi_init();
    }();
    return all;
}

bool HasHeader(const std::vector<HttpHeader>& headers, const char* name)
{
    return std::any_of(headers.begin(), headers.end(),
                       [name](const HttpHeader& h) { return !strcasecmp(h._name.c_str(), name); });
}

Transfer::Transfer(const Component* owner, HttpRequest&& request, Http::Listener&& listener)
    : _request(std::move(request)), _listener(std::move(listener)), _owner(owner), _hasOwner(owner)
{
    _answer._address = _request._address;
}

Transfer::~Transfer()
{
    if (_curl) {
        curl_multi_remove_handle(_all, _curl);
        curl_easy_cleanup(_curl);
    }
    curl_slist_free_all(_headerLines);
    curl_mime_free(_form);
    if (_from)
        std::fclose(_from);
    if (_to)
        std::fclose(_to);
    if (!_unfinished.empty())
        std::remove(_unfinished.c_str());
}

// ---- files on this device ----

bool Transfer::IsLocal() const
{
    return _request._address.starts_with("file:") || _request._address.starts_with("packed:");
}

void Transfer::AnswerLocally()
{
    _isDone = true;
    std::string path = _request._address;
    if (path.starts_with("file:")) {
        int length = 0;
        path.erase(0, path.starts_with("file://") ? 7 : 5);
        char* plain = curl_easy_unescape(nullptr, path.c_str(), int(path.size()), &length);
        path = "/" + std::string(plain, size_t(length));
        curl_free(plain);
    }
    bool ok = Files::Read(path, _answer._body);
    _answer._outcome = ok ? HttpOutcome::Answered : HttpOutcome::HttpError;
    _answer._status = ok ? 200 : 404;
    if (!ok)
        _answer._error = "there is no file " + path;
    else if (!_request._answerFile.empty()) {
        KeepFile();
        _answer._body.clear();
    }
}

// ---- requests ----

void Transfer::Begin(CURLM* all)
{
    if (!_request._bodyFile.empty() && !(_from = std::fopen(Files::SystemPath(_request._bodyFile).c_str(), "rb"))) {
        _isDone = true;
        _answer._outcome = HttpOutcome::HttpError;
        _answer._error = "there is no file " + _request._bodyFile;
        return;
    }
    _curl = curl_easy_init();
    _all = all;
    Set(CURLOPT_URL, EscapedAddress(_request._address).c_str());
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_FOLLOWLOCATION, 1L);
    Set(CURLOPT_MAXREDIRS, 30L);
    Set(CURLOPT_ACCEPT_ENCODING, "");
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_BUFFERSIZE, PiecesAtOnce);
    const long silence = std::max(1L, long(_request._longestSilence));
    Set(CURLOPT_CONNECTTIMEOUT, silence);
    Set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    Set(CURLOPT_LOW_SPEED_TIME, silence);
    Set(CURLOPT_TIMEOUT_MS, long(_request._timeOut * 1000));
    Set(CURLOPT_PRIVATE, this);
    Set(CURLOPT_HEADERFUNCTION, &TakeHeader);
    Set(CURLOPT_HEADERDATA, this);
    Set(CURLOPT_WRITEFUNCTION, &TakeBody);
    Set(CURLOPT_WRITEDATA, this);
    SetMethod();
    SetHeaders();
    curl_multi_add_handle(all, _curl);
}

void Transfer::SetMethod()
{
    const std::string& method = _request._method;
    if (method == "HEAD")
        return Set(CURLOPT_NOBODY, 1L);
    if (_from) {
        Set(CURLOPT_POST, 1L);
        Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(Files::Size(_request._bodyFile)));
        Set(CURLOPT_READFUNCTION, &GiveBody);
        Set(CURLOPT_READDATA, this);
        Set(CURLOPT_SEEKFUNCTION, &GoTo);
        Set(CURLOPT_SEEKDATA, this);
    } else if (!_request._form.empty())
        SetForm();
    else if (method != "GET" || !_request._body.empty()) {
        Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(_request._body.size()));
        Set(CURLOPT_POSTFIELDS, _request._body.data());
    }
    // Only when it is needed: a method that is set stays after a redirect, where POST has to become GET.
    if (method != "POST" && method != "GET")
        Set(CURLOPT_CUSTOMREQUEST, method.c_str());
    else if (method == "GET" && (!_request._body.empty() || _from))
        Set(CURLOPT_CUSTOMREQUEST, "GET");
}

void Transfer::SetHeaders()
{
    const auto add = [this](const std::string& line) { _headerLines = curl_slist_append(_headerLines, line.c_str()); };
    for (const auto& [name, value] : _request._headers)
        if ((name + value).find_first_of("\r\n") == std::string::npos) // else a value could smuggle in another header
            add(value.empty() ? name + ";" : name + ": " + value);
    add("Expect:"); // some servers let a large body wait for a second
    if (_request._form.empty() && _request._method != "POST" && !HasHeader(_request._headers, "Content-Type"))
        add("Content-Type:");
    Set(CURLOPT_HTTPHEADER, _headerLines);
}

void Transfer::SetForm()
{
    _form = curl_mime_init(_curl);
    for (const HttpField& field : _request._form) {
        curl_mimepart* part = curl_mime_addpart(_form);
        curl_mime_name(part, field._name.c_str());
        curl_mime_data(part, field._content.data(), field._content.size());
        if (!field._fileName.empty())
            curl_mime_filename(part, field._fileName.c_str());
        if (!field._type.empty())
            curl_mime_type(part, field._type.c_str());
    }
    Set(CURLOPT_MIMEPOST, _form);
}

size_t Transfer::GiveBody(char* data, size_t size, size_t count, void* self)
{
    std::FILE* file = static_cast<Transfer*>(self)->_from;
    const size_t given = file ? std::fread(data, size, count, file) : 0;
    return file && !std::ferror(file) ? given : CURL_READFUNC_ABORT;
}
int Transfer::GoTo(void* self, curl_off_t place, int from)
{
    std::FILE* file = static_cast<Transfer*>(self)->_from;
    return file && fseeko(file, place, from) == 0 ? CURL_SEEKFUNC_OK : CURL_SEEKFUNC_FAIL;
}

size_t Transfer::TakeHeader(char* data, size_t, size_t size, void* self)
{
    auto& headers = static_cast<Transfer*>(self)->_answer._headers;
    std::string_view line(data, size);
    if (line.starts_with("HTTP/")) {
        headers.clear(); // those before it belonged to a redirect
        return size;
    }
    const size_t colon = line.find(':');
    if (colon == line.npos)
        return size;
    std::string_view value = line.substr(colon + 1);
    value.remove_prefix(std::min(value.find_first_not_of(" \t"), value.size()));
    value = value.substr(0, value.find_last_not_of(" \t\r\n") + 1);
    headers.push_back({std::string(line.substr(0, colon)), std::string(value)});
    return size;
}

size_t Transfer::TakeBody(char* data, size_t, size_t size, void* self)
{
    auto& transfer = *static_cast<Transfer*>(self);
    long status = 0;
    curl_easy_getinfo(transfer._curl, CURLINFO_RESPONSE_CODE, &status);
    if (!transfer._request._answerFile.empty() && status < 400)
        return transfer.WriteToFile(data, size) ? size : 0;
    transfer._answer._body.append(data, size);
    return size;
}

bool Transfer::WriteToFile(const char* data, size_t size)
{
    if (!_to) {
        _unfinished = Files::UnfinishedPath(_request._answerFile);
        _to = std::fopen(_unfinished.c_str(), "wb");
    }
    return _to && std::fwrite(data, 1, size, _to) == size;
}

/// Gives the complete answer its name. An empty one gets an empty file, too.
void Transfer::KeepFile()
{
    const bool isWritten = WriteToFile(_answer._body.data(), _answer._body.size()) && std::fclose(_to) == 0;
    _to = nullptr;
    if (isWritten && Files::Move(_unfinished, _request._answerFile))
        return;
    _answer._outcome = HttpOutcome::HttpError;
    _answer._error = "the file " + _request._answerFile + " can't be written";
}

void Transfer::End(CURLcode result)
{
    _isDone = true;
    long status = 0, redirects = 0;
    char* address = nullptr;
    curl_easy_getinfo(_curl, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(_curl, CURLINFO_REDIRECT_COUNT, &redirects);
    curl_easy_getinfo(_curl, CURLINFO_EFFECTIVE_URL, &address);
    _answer._status = int(status);
    if (address && redirects)
        _answer._address = address;

    switch (result) {
    case CURLE_OK: _answer._outcome = status < 400 ? HttpOutcome::Answered : HttpOutcome::HttpError; break;
    case CURLE_URL_MALFORMAT:
    case CURLE_UNSUPPORTED_PROTOCOL:
    case CURLE_TOO_MANY_REDIRECTS:
    case CURLE_ABORTED_BY_CALLBACK: // the file to send can't be read
    case CURLE_WRITE_ERROR: _answer._outcome = HttpOutcome::HttpError; break;
    default: _answer._outcome = HttpOutcome::NoNetwork;
    }
    if (result != CURLE_OK)
        _answer._error = curl_easy_strerror(result);
    else if (status >= 400)
        _answer._error = "status " + std::to_string(status);
    else if (!_request._answerFile.empty())
        KeepFile();
}

float Transfer::Part(CURLINFO doneInfo, CURLINFO allInfo) const
{
    curl_off_t done = 0, all = 0;
    if (!_curl || _isDone)
        return _isDone;
    curl_easy_getinfo(_curl, doneInfo, &done);
    curl_easy_getinfo(_curl, allInfo, &all);
    return all > 0 ? std::min(1.0f, float(double(done) / double(all))) : 0;
}

// ---- once a frame ----

void FailOffline(Transfer& transfer)
{
    transfer._isDone = true;
    transfer._answer._error = "offline";
}

void GoOn()
{
    int running = 0, left = 0;
    curl_multi_perform(Requests(), &running);
    while (const CURLMsg* message = curl_multi_info_read(Requests(), &left)) {
        Transfer* transfer = nullptr;
        const CURLcode result = message->data.result;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        transfer->End(result);
    }
    for (const auto& transfer : transfers)
        if (!transfer->_isDone && transfer->IsLocal())
            transfer->AnswerLocally();
        else if (!transfer->_isDone && Http::PretendOffline)
            FailOffline(*transfer);
}

/// A stepped clock has no frames while it waits, so requests go on here.
bool AreAwaited()
{
    if (transfers.empty())
        return false;
    GoOn();
    return std::any_of(transfers.begin(), transfers.end(), [](const auto& t) { return !t->_isDone && t->IsWanted(); });
}

void ReportAnswers()
{
    if (transfers.empty())
        return;
    std::erase_if(transfers, [](const auto& transfer) { return !transfer->IsWanted(); });
    GoOn();
    std::vector<std::unique_ptr<Transfer>> ended;
    for (auto& transfer : transfers)
        if (transfer->_isDone && transfer->_notBefore <= Time::UnscaledNow())
            ended.push_back(std::move(transfer));
    std::erase(transfers, nullptr);
    // A listener may send, cancel or destroy whatever it likes.
    for (auto& transfer : ended)
        if (transfer->IsWanted() && transfer->_listener)
            Guarded([&] { transfer->_listener(transfer->_answer); });
}

const FramePart reporting{Phase::Due, 0, &ReportAnswers};
const Outside awaited{&AreAwaited};
}

std::string_view HttpAnswer::Header(std::string_view name) const
{
    for (const HttpHeader& header : _headers)
        if (header._name.size() == name.size() && !strncasecmp(header._name.data(), name.data(), name.size()))
            return header._value;
    return {};
}

float HttpTransfer::Sent() const
{
    return static_cast<const Transfer*>(this)->Part(CURLINFO_SIZE_UPLOAD_T, CURLINFO_CONTENT_LENGTH_UPLOAD_T);
}
float HttpTransfer::Received() const
{
    return static_cast<const Transfer*>(this)->Part(CURLINFO_SIZE_DOWNLOAD_T, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T);
}
void HttpTransfer::Cancel() { static_cast<Transfer*>(this)->_isCancelled = true; }

Ref<HttpTransfer> Http::Send(const Component* owner, HttpRequest request, Listener listener)
{
    auto& transfer = transfers.emplace_back(new Transfer(owner, std::move(request), std::move(listener)));
    if (!transfer->IsLocal() && PretendOffline)
        FailOffline(*transfer); // also if the network is back before the next frame
    else if (!transfer->IsLocal())
        transfer->Begin(Requests());
    return transfer.get();
}

Ref<HttpTransfer> Http::Get(const Component* owner, std::string_view address, Listener listener)
{
    HttpRequest request;
    request._address = address;
    return Send(owner, std::move(request), std::move(listener));
}

namespace {
/// What a routine waits for. It goes with the routine, and the request with it.
struct Awaited {
    HttpAnswer _answer;
    bool _isHere = false;
    Ref<HttpTransfer> _transfer;
    ~Awaited()
    {
        if (_transfer)
            _transfer->Cancel();
    }
};
}

Answer<HttpAnswer> Http::Fetch(HttpRequest request)
{
    Awaited awaited;
    Awaited* const place = &awaited;
    awaited._transfer = Send(nullptr, std::move(request), [place](HttpAnswer& answer) {
        place->_answer = std::move(answer);
        place->_isHere = true;
    });
    co_await Until([place] { return place->_isHere; });
    co_return std::move(awaited._answer);
}

int Http::UnderWay()
{
    return int(std::count_if(transfers.begin(), transfers.end(), [](const auto& t) { return t->IsWanted(); }));
}

void Http::WaitForNews(float seconds)
{
    if (UnderWay())
        curl_multi_poll(Requests(), nullptr, 0, int(seconds * 1000), nullptr);
}

}
