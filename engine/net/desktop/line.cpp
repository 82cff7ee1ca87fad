#include "engine/net/line.h"
#include "engine/net/address.h"
#include "engine/storage/files.h"
#include <algorithm>
#include <cstdio>
#include <curl/curl.h>
#include <strings.h>

namespace engine {

namespace {

constexpr long PiecesAtOnce = 256 * 1024;

class CurlLine final : public NetLine {
public:
    CurlLine(const HttpRequest& request, HttpAnswer& answer, Receiver& receiver);
    ~CurlLine() override;
    float Sent() const override { return Part(CURLINFO_SIZE_UPLOAD_T, CURLINFO_CONTENT_LENGTH_UPLOAD_T); }
    float Received() const override { return Part(CURLINFO_SIZE_DOWNLOAD_T, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T); }
    void End(CURLcode result);

private:
    void SetMethod();
    void SetHeaders();
    void SetForm();
    float Part(CURLINFO doneInfo, CURLINFO allInfo) const;
    template <class T>
    void Set(CURLoption option, T value)
    {
        curl_easy_setopt(_curl, option, value);
    }

    static int Begin(void* self, char* to, char* from, int toPort, int fromPort);
    static size_t TakeHeader(char* data, size_t size, size_t count, void* self);
    static size_t TakeBody(char* data, size_t size, size_t count, void* self);
    static size_t GiveBody(char* data, size_t size, size_t count, void* self);
    static int GoTo(void* self, curl_off_t place, int from);

    const HttpRequest& _request;
    HttpAnswer& _answer;
    Receiver& _receiver;
    CURL* _curl = nullptr;
    curl_slist* _headerLines = nullptr;
    curl_mime* _form = nullptr;
    std::FILE* _from = nullptr;
};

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

CurlLine::~CurlLine()
{
    curl_multi_remove_handle(Requests(), _curl);
    curl_easy_cleanup(_curl);
    curl_slist_free_all(_headerLines);
    curl_mime_free(_form);
    if (_from)
        std::fclose(_from);
}

CurlLine::CurlLine(const HttpRequest& request, HttpAnswer& answer, Receiver& receiver)
    : _request(request), _answer(answer), _receiver(receiver)
{
    if (!_request._bodyFile.empty())
        _from = std::fopen(Files::SystemPath(_request._bodyFile).c_str(), "rb");
    _curl = curl_easy_init();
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
    // If a reused connection breaks, libcurl sends the request again. A request with `_isOnce` mustn't be sent again,
    // and a request whose body comes from a file would fail. So both get a new connection.
    Set(CURLOPT_FRESH_CONNECT, long(_request._isOnce || _from));
    Set(CURLOPT_PRIVATE, this);
    Set(CURLOPT_PREREQFUNCTION, &Begin);
    Set(CURLOPT_PREREQDATA, this);
    Set(CURLOPT_HEADERFUNCTION, &TakeHeader);
    Set(CURLOPT_HEADERDATA, this);
    Set(CURLOPT_WRITEFUNCTION, &TakeBody);
    Set(CURLOPT_WRITEDATA, this);
    SetMethod();
    SetHeaders();
    curl_multi_add_handle(Requests(), _curl);
}

void CurlLine::SetMethod()
{
    const std::string& method = _request._method;
    if (method == "HEAD")
        return Set(CURLOPT_NOBODY, 1L);
    if (!_request._bodyFile.empty()) {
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
    // CURLOPT_CUSTOMREQUEST also sets the method for the request after a redirect. It isn't used for POST, because a
    // redirect has to turn POST into GET.
    if (method != "POST" && method != "GET")
        Set(CURLOPT_CUSTOMREQUEST, method.c_str());
    else if (method == "GET" && (!_request._body.empty() || _from))
        Set(CURLOPT_CUSTOMREQUEST, "GET");
}

void CurlLine::SetHeaders()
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

void CurlLine::SetForm()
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

size_t CurlLine::GiveBody(char* data, size_t size, size_t count, void* self)
{
    std::FILE* file = static_cast<CurlLine*>(self)->_from;
    const size_t given = file ? std::fread(data, size, count, file) : 0;
    return file && !std::ferror(file) ? given : CURL_READFUNC_ABORT;
}
int CurlLine::GoTo(void* self, curl_off_t place, int from)
{
    std::FILE* file = static_cast<CurlLine*>(self)->_from;
    return file && fseeko(file, place, from) == 0 ? CURL_SEEKFUNC_OK : CURL_SEEKFUNC_FAIL;
}

/// Called for the first request and after each redirect, once the connection is there and before anything is sent.
int CurlLine::Begin(void* self, char*, char*, int, int)
{
    auto& line = *static_cast<CurlLine*>(self);
    char* address = nullptr;
    curl_easy_getinfo(line._curl, CURLINFO_EFFECTIVE_URL, &address);
    if (address && MayBeLed(line._request, address))
        return CURL_PREREQFUNC_OK;
    line._answer._error = "the server leads to where this may not go";
    return CURL_PREREQFUNC_ABORT;
}

size_t CurlLine::TakeHeader(char* data, size_t, size_t size, void* self)
{
    auto& headers = static_cast<CurlLine*>(self)->_answer._headers;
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

size_t CurlLine::TakeBody(char* data, size_t, size_t size, void* self)
{
    auto& line = *static_cast<CurlLine*>(self);
    long status = 0;
    curl_easy_getinfo(line._curl, CURLINFO_RESPONSE_CODE, &status);
    return line._receiver.TakeBody(int(status), {data, size}) ? size : 0;
}

void CurlLine::End(CURLcode result)
{
    long status = 0, redirects = 0;
    char* address = nullptr;
    curl_easy_getinfo(_curl, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(_curl, CURLINFO_REDIRECT_COUNT, &redirects);
    curl_easy_getinfo(_curl, CURLINFO_EFFECTIVE_URL, &address);
    _answer._status = int(status);
    if (address && redirects)
        _answer._address = address;

    switch (result) {
    case CURLE_OK: JudgeByStatus(_answer); break;
    case CURLE_URL_MALFORMAT:
    case CURLE_UNSUPPORTED_PROTOCOL:
    case CURLE_TOO_MANY_REDIRECTS:
    case CURLE_ABORTED_BY_CALLBACK: // the file to send can't be read, or the redirect isn't allowed
    case CURLE_WRITE_ERROR: _answer._outcome = HttpOutcome::HttpError; break;
    default: _answer._outcome = HttpOutcome::NoNetwork;
    }
    if (result != CURLE_OK && _answer._error.empty())
        _answer._error = curl_easy_strerror(result);
    _receiver.End();
}

float CurlLine::Part(CURLINFO doneInfo, CURLINFO allInfo) const
{
    curl_off_t done = 0, all = 0;
    curl_easy_getinfo(_curl, doneInfo, &done);
    curl_easy_getinfo(_curl, allInfo, &all);
    return all > 0 ? std::min(1.0f, float(double(done) / double(all))) : 0;
}

}

namespace {
/// The server of an address, as read by the library that will connect to it.
struct ServerOf {
    explicit ServerOf(const std::string& address)
    {
        CURLU* parts = curl_url();
        const auto part = [parts](CURLUPart which) {
            char* text = nullptr;
            curl_url_get(parts, which, &text, CURLU_NO_DEFAULT_PORT);
            const std::string found = text ? text : "";
            curl_free(text);
            return found;
        };
        if (!curl_url_set(parts, CURLUPART_URL, address.c_str(), CURLU_GUESS_SCHEME)) {
            _isEnciphered = part(CURLUPART_SCHEME) == "https";
            _name = part(CURLUPART_HOST) + ":" + part(CURLUPART_PORT);
        }
        curl_url_cleanup(parts);
    }
    bool _isEnciphered = false;
    std::string _name;
};
}

bool MayBeLed(const HttpRequest& request, const std::string& address)
{
    const ServerOf from(EscapedAddress(request._address)), to(address);
    const bool tellsWhoAsks =
        !request._headers.empty() || !request._body.empty() || !request._form.empty() || !request._bodyFile.empty();
    return (to._isEnciphered || !from._isEnciphered) &&
           (!tellsWhoAsks || strcasecmp(from._name.c_str(), to._name.c_str()) == 0);
}

std::unique_ptr<NetLine> NetLine::Open(const HttpRequest& request, HttpAnswer& answer, Receiver& receiver)
{
    return std::make_unique<CurlLine>(request, answer, receiver);
}

void NetLine::GoOn()
{
    int running = 0, left = 0;
    curl_multi_perform(Requests(), &running);
    while (const CURLMsg* message = curl_multi_info_read(Requests(), &left)) {
        CurlLine* line = nullptr;
        const CURLcode result = message->data.result;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &line);
        line->End(result);
    }
}

void Http::WaitForNews(float seconds)
{
    if (UnderWay())
        curl_multi_poll(Requests(), nullptr, 0, int(seconds * 1000), nullptr);
}

}
