#include "http.h"
#include "address.h"
#include "engine/core.h"
#include "engine/scene/frame.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "line.h"
#include "outages.h"
#include <algorithm>
#include <cstdio>
#include <memory>
#include <strings.h>
#include <utility>

namespace engine {

namespace {

struct Transfer final : HttpTransfer, NetLine::Receiver {
    Transfer(const Component* owner, HttpRequest&& request, Http::Listener&& listener);
    ~Transfer();

    bool IsWanted() const { return !_isCancelled && (!_hasOwner || _owner); }
    bool IsLocal() const;
    void AnswerLocally();
    void Begin();

    HttpRequest _request;
    HttpAnswer _answer;
    Http::Listener _listener;
    Ref<Component> _owner;
    bool _hasOwner;
    bool _isCancelled = false;
    bool _isDone = false;
    uint64_t _sentInFrame = Time::FrameNumber(); // the answer comes in a later one, however quick the server is
    double _notBefore = Time::UnscaledNow() + (IsLocal() ? 0 : Http::PretendLate);
    std::unique_ptr<NetLine> _line;

private:
    bool TakeBody(int status, std::string_view piece) override;
    void End() override;
    bool WriteToFile(const char* data, size_t size);
    void KeepFile();

    std::FILE* _to = nullptr;
    std::string _unfinished; // the file that _to writes
    int64_t _taken = 0;      // bytes
};

std::vector<std::unique_ptr<Transfer>> transfers; // in the order they were sent

Transfer::Transfer(const Component* owner, HttpRequest&& request, Http::Listener&& listener)
    : _request(std::move(request)), _listener(std::move(listener)), _owner(owner), _hasOwner(owner)
{
    _answer._address = _request._address;
}

Transfer::~Transfer()
{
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
        path.erase(0, path.starts_with("file://") ? 7 : 5);
        for (size_t plus; (plus = path.find('+')) != path.npos;)
            path.replace(plus, 1, "%2B"); // because Unescaped() would turn a plus into a blank
        path = "/" + Unescaped(path);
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

void Transfer::Begin()
{
    if (!_request._bodyFile.empty() && !Files::Exists(_request._bodyFile)) {
        _isDone = true;
        _answer._outcome = HttpOutcome::HttpError;
        _answer._error = "there is no file " + _request._bodyFile;
        return;
    }
    _line = NetLine::Open(_request, _answer, *this);
    NetLine::GoOn(); // it is sent now, not in the next frame
}

bool Transfer::TakeBody(int status, std::string_view piece)
{
    _taken += int64_t(piece.size());
    if (_taken > _request._mostBytes) {
        _answer._error = "the answer is too long";
        return false;
    }
    if (!_request._answerFile.empty() && status < 400)
        return WriteToFile(piece.data(), piece.size());
    _answer._body += piece;
    return true;
}

bool Transfer::WriteToFile(const char* data, size_t size)
{
    if (!_to) {
        _unfinished = Files::UnfinishedPath(_request._answerFile);
        _to = std::fopen(_unfinished.c_str(), "wb");
    }
    return _to && std::fwrite(data, 1, size, _to) == size;
}

/// Gives the file of a complete answer its real name. An empty answer gets an empty file, too.
void Transfer::KeepFile()
{
    const bool isWritten = WriteToFile(_answer._body.data(), _answer._body.size()) && std::fclose(_to) == 0;
    _to = nullptr;
    if (isWritten && Files::Move(_unfinished, _request._answerFile))
        return;
    _answer._outcome = HttpOutcome::HttpError;
    _answer._error = "the file " + _request._answerFile + " can't be written";
}

void Transfer::End()
{
    _isDone = true;
    _answer._wasSent = _line && _line->Sent() > 0;
    if (_answer.IsGood() && !_request._answerFile.empty())
        KeepFile();
}

// ---- once a frame ----

void FailOffline(Transfer& transfer)
{
    transfer._isDone = true;
    transfer._answer._wasSent = transfer._line && transfer._line->Sent() > 0;
    transfer._answer._error = "offline";
}

void GoOn()
{
    NetLine::GoOn();
    for (const auto& transfer : transfers)
        if (!transfer->_isDone && transfer->IsLocal())
            transfer->AnswerLocally();
        else if (!transfer->_isDone && Http::PretendOffline)
            FailOffline(*transfer);
}

/// Returns true while a request waits for its answer. Tests call this again and again before they run the next frame,
/// so it must also carry on with the requests.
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
        if (transfer->_isDone && transfer->_sentInFrame < Time::FrameNumber() &&
            transfer->_notBefore <= Time::UnscaledNow())
            ended.push_back(std::move(transfer));
    std::erase(transfers, nullptr);
    // A listener may send, cancel or destroy whatever it likes.
    for (auto& transfer : ended)
        if (transfer->IsWanted() && transfer->_listener)
            Guarded(transfer->_owner.Get(), [&] { transfer->_listener(transfer->_answer); });
}

const FramePart reporting{Phase::Due, 0, &ReportAnswers};
const Outside awaited{&AreAwaited};
}

bool IsOutage(const HttpAnswer& answer)
{
    constexpr int Busy[] = {408, 429, 502, 503, 504};
    return answer._outcome == HttpOutcome::NoNetwork || std::ranges::count(Busy, answer._status) > 0;
}

bool IsSendingFile()
{
    return std::ranges::any_of(transfers, [](const auto& transfer) { return !transfer->_request._bodyFile.empty(); });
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
    const auto& transfer = *static_cast<const Transfer*>(this);
    return transfer._line && !transfer._isDone ? transfer._line->Sent() : transfer._isDone;
}
float HttpTransfer::Received() const
{
    const auto& transfer = *static_cast<const Transfer*>(this);
    return transfer._line && !transfer._isDone ? transfer._line->Received() : transfer._isDone;
}
void HttpTransfer::Cancel() { static_cast<Transfer*>(this)->_isCancelled = true; }

Ref<HttpTransfer> Http::Send(const Component* owner, HttpRequest request, Listener listener)
{
    auto& transfer = transfers.emplace_back(new Transfer(owner, std::move(request), std::move(listener)));
    if (!transfer->IsLocal() && PretendOffline)
        FailOffline(*transfer); // even if the network is back before the next frame
    else if (!transfer->IsLocal())
        transfer->Begin();
    return transfer.get();
}

Ref<HttpTransfer> Http::Get(const Component* owner, std::string_view address, Listener listener)
{
    return Send(owner, {._address = std::string(address)}, std::move(listener));
}

namespace {
/// What a routine waits for. It ends with the routine, and cancels the request then.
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

void Http::BreakOff()
{
    for (const auto& transfer : transfers)
        if (!transfer->_isDone && !transfer->IsLocal())
            FailOffline(*transfer);
}

void Http::GiveUp() { std::exchange(transfers, {}); }

int Http::UnderWay()
{
    return int(std::count_if(transfers.begin(), transfers.end(), [](const auto& t) { return t->IsWanted(); }));
}

}
