#pragma once
#include "backend/client/request_message.h"
#include "engine/core.h"
#include <map>
#include <memory>

class QirelClient;
struct QirelResponse;

/// Keeps reports of what a child has done until the school has accepted them, even if the child signs out or the app
/// ends. Each report is stored before it is sent, together with its child's authorization.
class Outbox {
public:
    using Listener = Function<void(QirelResponse&)>;
    /// Refers to one report. As long as any copy of this exists, the outbox doesn't send the report by itself, so that
    /// other code can change the report and send it. If the school hasn't accepted the report by then, the outbox sends
    /// it before the next request.
    using Held = std::shared_ptr<const int64_t>;

    explicit Outbox(QirelClient& client) : _client(client) {}

    Held Keep(const RequestMessage& report); // stores the same report only once
    void Change(const Held& held, const RequestMessage& report);
    Held Latest() const { return _latest.lock(); }                // the report that was kept last
    std::vector<std::string> Bodies(std::string_view path) const; // of all reports whose path begins with `path`

    // ---- for the client ----
    void Send(const Held& held, Listener listener);
    void SendWaiting(Action then); // sends the reports that have no Held, then calls `then`, even if sending fails
    void OnGotThrough();           // call this when the school has answered a request

private:
    struct Report;
    using Reports = std::vector<Report>;
    static Reports Load();
    static void Store(const Reports& reports);
    Held Hold(int64_t number);
    bool IsWaiting(const Report& report) const;
    void SendNext();
    void LetRest(const std::vector<int64_t>& numbers);
    void LetOthersGo();
    void SendTimed(const Report& report, const Held& held, const Listener& listener);
    void Post(const Report& report, const Held& held, const Listener& listener);

    QirelClient& _client;
    std::map<int64_t, std::weak_ptr<const int64_t>> _holders;
    std::map<int64_t, double> _restsUntil; // when to send a report again that has failed
    std::vector<int64_t> _brokenOff;       // reports whose connection broke; emptied when another request gets through
    std::weak_ptr<const int64_t> _latest;
    int64_t _latestNumber = 0;
    std::vector<Action> _afterwards;
    bool _isSending = false;
};
