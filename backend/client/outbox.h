#pragma once
#include "backend/client/request_message.h"
#include "engine/core.h"
#include <map>
#include <memory>

class QirelClient;
struct QirelResponse;

/// What a child has done and the school doesn't know yet. It is stored before it is sent, with the authorization of its
/// child, and leaves once the school has taken it: whoever signs in or out meanwhile, whenever the app ends.
class Outbox {
public:
    using Listener = Function<void(QirelResponse&)>;
    /// One report. While somebody holds it, it is his to change and to send; then it goes before the next request.
    using Held = std::shared_ptr<const int64_t>;

    explicit Outbox(QirelClient& client) : _client(client) {}

    Held Keep(const RequestMessage& report); // the same one only once
    void Change(const Held& held, const RequestMessage& report);
    Held Latest() const { return _latest.lock(); }                // that was kept
    std::vector<std::string> Bodies(std::string_view path) const; // of all whose path begins so

    // ---- for the client ----
    void Send(const Held& held, Listener listener);
    void SendWaiting(Action then); // what nobody holds, as far as it gets through
    void OnGotThrough();           // something else did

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
    std::map<int64_t, double> _restsUntil; // the school was there, but didn't take it
    std::vector<int64_t> _brokenOff;       // since something got through
    std::weak_ptr<const int64_t> _latest;
    int64_t _latestNumber = 0;
    std::vector<Action> _afterwards;
    bool _isSending = false;
};
