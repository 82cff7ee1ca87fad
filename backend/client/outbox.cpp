#include "backend/client/outbox.h"
#include "backend/client/crypto_utils.h"
#include "backend/client/qirel_client.h"
#include "backend/services/environment_service.h"
#include "backend/services/login_service.h"
#include "backend/services/service_factory.h"
#include "core/dates/dates.h"
#include "core/vocabulary/verdict.h"
#include "engine/storage/settings.h"
#include "engine/storage/traces.h"
#include <algorithm>
#include <cmath>
#include <utility>

struct Outbox::Report {
    int64_t _number = 0;
    int64_t _account = 0;
    RequestMessage::Texts _authorization;
    RequestType _type{};
    std::string _path; // without the school's address, as that address may change
    std::string _body;

    // These members are only for reports that say how long a child has played: see RequestMessage.
    std::string _bodyWithoutTime, _timePath;
    /// How much playing time was left before the last attempt to send this report, as the school answered. Empty if
    /// there is nothing to compare with.
    std::string _timeBefore;
    int32_t _day = 0;         // when the child played, as a number such as 20261230
    bool _isTimeTold = false; // true: the school may already have received the playing time

    // The school was reached, but couldn't take the report.
    int32_t _failures = 0;
    /// The account that was signed in at the last failure. Once another account is signed in, the outbox tries again
    /// without waiting.
    int64_t _failedBeside = 0;

    void Take(const RequestMessage& request);
    RequestMessage WithAuthorization(RequestMessage request) const;
    const std::string& BodyToSend() const;
    void ForgetTime();
    Report& OfToday(); // drops minutes of an earlier day: the school counts them for the day on which they arrive
    double RestAfterFailure();
    static bool NoteTimeTold(int64_t number, bool isTold); // returns what was noted before

    DESCRIBE_RECORD(Report, _number, _account, _authorization, _type, _path, _body, _bodyWithoutTime, _timePath,
                    _timeBefore, _day, _isTimeTold, _failures, _failedBeside)
};

static int32_t Today()
{
    const DateTime now = DateTime::Now();
    return (now._year * 100 + now._month) * 100 + now._day;
}

static const std::optional<User>& SignedIn() { return ServiceFactory::instance().LoginService()._user; }

static int64_t AccountNow() { return SignedIn() ? SignedIn()->_id : 0; }

static std::string PathOf(const RequestMessage& request)
{
    const std::string& school = ServiceFactory::instance().EnvironmentService()._client->_hostUrl();
    return request._requestPath.substr(school.size());
}

void Outbox::Report::Take(const RequestMessage& request)
{
    _type = request._requestType;
    _path = PathOf(request);
    _body = request._body;
    _bodyWithoutTime = request._bodyWithoutTime;
    _timePath = request._timePath;
    _day = Today();
}

bool Outbox::Report::NoteTimeTold(int64_t number, bool isTold)
{
    Reports reports = Load();
    const auto report = std::ranges::find(reports, number, &Report::_number);
    if (report == reports.end() || report->_bodyWithoutTime.empty())
        return false;
    const bool before = std::exchange(report->_isTimeTold, isTold);
    if (before != isTold)
        Store(reports);
    return before;
}

/// Leaves out the playing time if the school may already have received it, and there is no _timePath to check this. It
/// is better to lose the time than to count it twice.
const std::string& Outbox::Report::BodyToSend() const
{
    return _isTimeTold && _timePath.empty() && !_bodyWithoutTime.empty() ? _bodyWithoutTime : _body;
}

void Outbox::Report::ForgetTime()
{
    if (!_timePath.empty())
        _body = _bodyWithoutTime;
    _timePath.clear();
}

Outbox::Report& Outbox::Report::OfToday()
{
    if (_day != Today())
        ForgetTime();
    return *this;
}

/// Returns how many seconds to wait before the report is sent again. After the first failure it goes out with the next
/// request; then after one minute, two, four, and so on, up to an hour.
double Outbox::Report::RestAfterFailure()
{
    constexpr double Minute = 60, Hour = 3600;
    _failures = _failedBeside == AccountNow() ? _failures + 1 : 1;
    _failedBeside = AccountNow();
    return _failures == 1 ? 0 : std::min(std::ldexp(Minute, _failures - 2), Hour);
}

RequestMessage Outbox::Report::WithAuthorization(RequestMessage request) const
{
    if (SignedIn() && SignedIn()->_id == _account) // the authorization may have been renewed
        CryptoUtils::PopulateWithAuthKey(request._headers);
    else
        for (const auto& [name, value] : _authorization)
            request._headers[name] = value;
    return request;
}

// ---- on the disk ----

static constexpr const char* Key = "Outbox"; // among the secrets: it holds authorizations

Outbox::Reports Outbox::Load()
{
    Reports reports;
    const std::string stored = SecretSettings::GetText(Key);
    if (!stored.empty() && !FromJson(stored, reports))
        LogError("what waits for the school can't be read");
    return reports;
}

void Outbox::Store(const Reports& reports)
{
    if (reports.empty())
        SecretSettings::Delete(Key);
    else
        SecretSettings::Set(Key, ToJson(reports, {._compact = true}));
    (void)SaveSettings(); // at once: the app may end in this very frame
}

// ---- keeping ----

Outbox::Held Outbox::Keep(const RequestMessage& request)
{
    Reports reports = Load();
    const int64_t account = AccountNow();
    auto kept = std::ranges::find_if(reports, [&](const Report& each) {
        return each._account == account && each._path == PathOf(request) && each._body == request._body;
    });
    if (kept == reports.end()) {
        kept = reports.emplace(kept);
        for (const Report& each : reports)
            _latestNumber = std::max(_latestNumber, each._number);
        kept->_number = ++_latestNumber;
        kept->_account = account;
        CryptoUtils::PopulateWithAuthKey(kept->_authorization);
        kept->Take(request);
        Store(reports);
    }
    const Held held = Hold(kept->_number);
    _latest = held;
    return held;
}

void Outbox::Change(const Held& held, const RequestMessage& request)
{
    Reports reports = Load();
    for (Report& report : reports)
        if (report._number == *held)
            report.Take(request);
    Store(reports);
}

std::vector<std::string> Outbox::Bodies(std::string_view path) const
{
    std::vector<std::string> bodies;
    for (Report& report : Load())
        if (report._path.starts_with(path))
            bodies.push_back(report.OfToday()._body);
    return bodies;
}

Outbox::Held Outbox::Hold(int64_t number)
{
    auto& holder = _holders[number];
    Held held = holder.lock();
    if (!held)
        holder = held = std::make_shared<const int64_t>(number);
    return held;
}

// ---- sending ----

static bool IsTaken(const QirelResponse& answer)
{
    const StatusCodes::Verdict verdict = StatusCodes::VerdictOf(answer._statusCode);
    return verdict == StatusCodes::Verdict::Good || verdict == StatusCodes::Verdict::Refused;
}

bool Outbox::IsWaiting(const Report& report) const
{
    const auto holder = _holders.find(report._number);
    const auto rest = _restsUntil.find(report._number);
    return (holder == _holders.end() || holder->second.expired()) &&
           (rest == _restsUntil.end() || rest->second < Time::Real() || report._failedBeside != AccountNow());
}

void Outbox::SendWaiting(Action then)
{
    _afterwards.push_back(std::move(then));
    if (!_isSending)
        SendNext();
}

void Outbox::LetOthersGo()
{
    _isSending = false;
    for (const Action& then : std::exchange(_afterwards, {}))
        then();
}

void Outbox::SendNext()
{
    const Reports reports = Load();
    const auto next = std::ranges::find_if(reports, [this](const Report& each) { return IsWaiting(each); });
    if (next == reports.end())
        return LetOthersGo();

    _isSending = true;
    const Ref<Job> patience = _client.After(10, [this] { LetOthersGo(); }); // a silent school mustn't hold up others
    Send(Hold(next->_number), [this, patience, number = next->_number](QirelResponse& answer) {
        Component::Stop(patience);
        if (IsErrorNetwork(answer._errorType)) {
            _brokenOff.push_back(number);
            return LetOthersGo();
        }
        LetRest({number});
        SendNext();
    });
}

void Outbox::LetRest(const std::vector<int64_t>& numbers)
{
    if (numbers.empty())
        return;
    Reports reports = Load();
    for (Report& report : reports)
        if (std::ranges::count(numbers, report._number))
            _restsUntil[report._number] = Time::Real() + report.RestAfterFailure();
    Store(reports);
}

/// The school has answered another request, so the network works. Reports whose connection broke must have another
/// problem. They have to wait before the next attempt, as other failed reports do.
void Outbox::OnGotThrough()
{
    LetRest(std::exchange(_brokenOff, {}));
    SendWaiting([] {});
}

void Outbox::Send(const Held& held, Listener listener)
{
    Reports reports = Load();
    const auto report = std::ranges::find(reports, *held, &Report::_number);
    if (report == reports.end()) { // the same report was sent twice, and the first answer has removed it
        QirelResponse answer;
        answer._statusCode = StatusCodes::SUCCESS;
        return listener(answer);
    }
    if (report->OfToday()._timePath.empty())
        Post(*report, held, listener);
    else
        SendTimed(*report, held, listener);
}

/// Sends a report that contains playing time. The school must not count this time twice, so the app first asks how much
/// time the child has left. If the answer has changed since the last attempt, the school has already counted the time.
void Outbox::SendTimed(const Report& report, const Held& held, const Listener& listener)
{
    const RequestMessage question = RequestBuilder(RequestType::GET, report._timePath).Build();
    const auto goOn = [this, held, listener, path = report._timePath](QirelResponse& left) {
        if (!IsTaken(left))
            return listener(left);
        Reports reports = Load();
        for (Report& each : reports) {
            if (each._timePath != path)
                continue;
            if (!each._timeBefore.empty() && each._timeBefore != left._entity._text)
                each.ForgetTime();
            each._timeBefore = each._number == *held ? left._entity._text : "";
        }
        Store(reports);
        const auto next = std::ranges::find(reports, *held, &Report::_number);
        if (next == reports.end()) // another answer has removed the report, so Send() reports success
            return Send(held, listener);
        Post(*next, held, listener);
    };
    _client.Exchange(report.WithAuthorization(question), goOn, !_isSending);
}

void Outbox::Post(const Report& report, const Held& held, const Listener& listener)
{
    RequestMessage request = RequestBuilder(report._type, report._path).AddBody(report.BodyToSend()).Build();
    request._isReport = true;
    const bool wasTold = Report::NoteTimeTold(*held, true); // stored now, as the app may end before the answer comes
    const auto hear = [held, listener, wasTold, account = report._account](QirelResponse& answer) {
        if (IsTaken(answer)) {
            Reports reports = Load();
            std::erase_if(reports, [&](const Report& each) { return each._number == *held; });
            Store(reports);
            // If the child has signed out, its authorization must not stay on the disk.
            if (account != AccountNow())
                WipeTracesOfSettings();
        } else if (IsErrorNone(answer._errorType) || !answer._wasSent)
            Report::NoteTimeTold(*held, wasTold);
        listener(answer);
    };
    // While waiting reports are sent, don't sign in again: that request would have to wait for them.
    _client.Exchange(report.WithAuthorization(request), hear, !_isSending);
}
