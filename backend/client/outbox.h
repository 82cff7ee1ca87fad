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
    /// A reference to a stored report. While you keep this reference, you "hold" the report: you can still change it,
    /// and the outbox doesn't send it by itself. Once nobody holds the report, the outbox sends it the next time that
    /// the app contacts the school.
    using Held = std::shared_ptr<const int64_t>;

    explicit Outbox(QirelClient& client) : _client(client) {}

    Held Keep(const RequestMessage& report); // stores the report, unless it is stored already
    void Change(const Held& held, const RequestMessage& report);
    Held Latest() const { return _latest.lock(); } // the report that was kept last; null if nobody holds it
    /// Returns the bodies of the stored reports whose path begins with `path`, such as "play/7/". Paths don't include
    /// the address of the school's server.
    std::vector<std::string> Bodies(std::string_view path) const;

    // ---- called by QirelClient ----
    void Send(const Held& held, Listener listener);
    /// Sends all reports that nobody holds any more. Then calls `then`, even if sending has failed.
    void SendWaiting(Action then);
    /// Call this when the school has answered a request. As the network works then, the outbox sends the reports that
    /// nobody holds.
    void OnGotThrough();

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
    std::map<int64_t, double> _restsUntil; // key: a failed report's number; value: when the report may be sent again
    std::vector<int64_t> _brokenOff;       // numbers of reports that failed because the connection broke
    std::weak_ptr<const int64_t> _latest;
    int64_t _latestNumber = 0;
    std::vector<Action> _afterwards;
    bool _isSending = false;
};
