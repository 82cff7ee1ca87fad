#include "engine/net/line.h"
#include "engine/net/address.h"
#include "engine/scene/web/browser.h"
#include "engine/storage/files.h"

namespace engine {

namespace {

class BrowserLine;
std::vector<BrowserLine*> lines;

class BrowserLine final : public NetLine {
public:
    BrowserLine(const HttpRequest& request, HttpAnswer& answer, Receiver& receiver);
    ~BrowserLine() override
    {
        _request.call<void>("cancel");
        std::erase(lines, this);
    }
    float Sent() const override { return _request["sent"].as<float>(); }
    float Received() const override { return _request["received"].as<float>(); }
    bool EndIfOver();

private:
    void TakeAnswer();

    Js _request;
    HttpAnswer& _answer;
    Receiver& _receiver;
};

BrowserLine::BrowserLine(const HttpRequest& request, HttpAnswer& answer, Receiver& receiver)
    : _request(Script("Request").new_(request._method, EscapedAddress(request._address), double(request._mostBytes))),
      _answer(answer), _receiver(receiver)
{
    for (const auto& [name, value] : request._headers)
        _request.call<void>("addHeader", name, value);
    for (const HttpField& field : request._form) {
        // Create the texts before ViewOf(): each new text can enlarge the memory, and that makes older views invalid.
        const Js name(field._name), fileName(field._fileName), type(field._type);
        _request.call<void>("addField", name, ViewOf(field._content), fileName, type);
    }
    if (!request._bodyFile.empty())
        _request.call<void>("setBodyFile", Files::SystemPath(request._bodyFile));
    else if (!request._body.empty())
        _request.call<void>("setBody", ViewOf(request._body));
    _request.call<void>("send", request._longestSilence, request._timeOut);
    lines.push_back(this);
}

void BrowserLine::TakeAnswer()
{
    _answer._status = _request["status"].as<int>();
    _answer._address = _request["address"].as<std::string>();
    for (const Js& header : ItemsOf(_request["headers"]))
        _answer._headers.push_back({header[0].as<std::string>(), header[1].as<std::string>()});
    JudgeByStatus(_answer);
    if (_receiver.TakeBody(_answer._status, CopyOf<std::string>(_request["body"])))
        return;
    _answer._outcome = HttpOutcome::HttpError;
    _answer._error = "the answer can't be kept";
}

bool BrowserLine::EndIfOver()
{
    if (!_request["isOver"].as<bool>())
        return false;
    _answer._error = _request["error"].as<std::string>();
    if (_answer._error.empty())
        TakeAnswer();
    else
        _answer._outcome = _request["isWrong"].as<bool>() ? HttpOutcome::HttpError : HttpOutcome::NoNetwork;
    _receiver.End();
    return true;
}

}

std::unique_ptr<NetLine> NetLine::Open(const HttpRequest& request, HttpAnswer& answer, Receiver& receiver)
{
    return std::make_unique<BrowserLine>(request, answer, receiver);
}

void NetLine::GoOn()
{
    std::erase_if(lines, [](BrowserLine* line) { return line->EndIfOver(); });
}

void Http::WaitForNews(float) {} // does nothing: a web page receives nothing while its code waits

}
