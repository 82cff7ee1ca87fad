#include "school/server/doorkeeper.h"
#include <arpa/inet.h>
#include <chrono>
#include <poll.h>
#include <utility>

namespace school {

namespace {

using Seconds = std::chrono::duration<double>;

/// One request and its answer. Waiting for the caller uses up patience, and every byte gives some back: a big film may
/// take its time, a byte now and then may not.
class Conversation final : public httplib::Stream {
public:
    explicit Conversation(socket_t caller) : _caller(caller) {}

    bool is_readable() const override { return _read < _heard || IsReady(POLLIN); }
    bool is_writable() const override { return IsReady(POLLOUT); }
    ssize_t read(char* to, size_t size) override;
    ssize_t write(const char* bytes, size_t size) override;
    socket_t socket() const override { return _caller; }
    void get_remote_ip_and_port(std::string& ip, int& port) const override { Tell(&getpeername, ip, port); }
    void get_local_ip_and_port(std::string& ip, int& port) const override { Tell(&getsockname, ip, port); }

private:
    bool IsReady(short what) const;
    void Reward(ssize_t bytes) { _patience += Seconds(double(bytes) / SlowestPace); }
    void Tell(int (*ask)(int, sockaddr*, socklen_t*), std::string& ip, int& port) const;

    static constexpr double SlowestPace = 20'000; // bytes a second
    mutable Seconds _patience{10};
    const socket_t _caller;
    char _buffer[4096]; // the library reads letter by letter
    ssize_t _read = 0, _heard = 0;
};

bool Conversation::IsReady(short what) const
{
    const auto begun = std::chrono::steady_clock::now();
    pollfd caller{_caller, what, 0};
    const bool isReady = poll(&caller, 1, int(_patience.count() * 1000)) > 0;
    _patience -= std::chrono::steady_clock::now() - begun;
    return isReady && _patience.count() > 0;
}

ssize_t Conversation::read(char* to, size_t size)
{
    if (_read == _heard) {
        _read = 0;
        _heard = IsReady(POLLIN) ? recv(_caller, _buffer, sizeof _buffer, 0) : -1;
        if (_heard <= 0)
            return std::exchange(_heard, 0);
        Reward(_heard);
    }
    const size_t given = std::min(size, size_t(_heard - _read));
    memcpy(to, _buffer + _read, given);
    _read += ssize_t(given);
    return ssize_t(given);
}

ssize_t Conversation::write(const char* bytes, size_t size)
{
    for (size_t sent = 0; sent < size;) {
        if (!IsReady(POLLOUT))
            return -1;
        const ssize_t taken = send(_caller, bytes + sent, size - sent, MSG_NOSIGNAL | MSG_DONTWAIT);
        if (taken < 0 && errno != EAGAIN)
            return -1;
        sent += size_t(std::max<ssize_t>(taken, 0));
        Reward(std::max<ssize_t>(taken, 0));
    }
    return ssize_t(size);
}

void Conversation::Tell(int (*ask)(int, sockaddr*, socklen_t*), std::string& ip, int& port) const
{
    sockaddr_in address{};
    socklen_t size = sizeof address;
    char text[INET_ADDRSTRLEN] = "";
    if (ask(_caller, reinterpret_cast<sockaddr*>(&address), &size) || address.sin_family != AF_INET)
        return;
    ip = inet_ntop(AF_INET, &address.sin_addr, text, sizeof text);
    port = ntohs(address.sin_port);
}

}

Doorkeeper::Doorkeeper()
{
    constexpr size_t AtOnce = 200; // thirty tablets with six connections each
    new_task_queue = [] { return new httplib::ThreadPool(AtOnce); };
}

void Doorkeeper::ExpectMany() { ::listen(svr_sock_, 512); }

/// Later versions of the library want to be told who talks to whom.
template <class Server>
bool Doorkeeper::Answer(Server& server, httplib::Stream& conversation)
{
    bool isClosed = false;
    if constexpr (requires { server.process_request(conversation, true, isClosed, nullptr); })
        return server.process_request(conversation, true, isClosed, nullptr);
    else {
        std::string caller, door;
        int callersPort = 0, port = 0;
        conversation.get_remote_ip_and_port(caller, callersPort);
        conversation.get_local_ip_and_port(door, port);
        return server.process_request(conversation, caller, callersPort, door, port, true, isClosed, nullptr);
    }
}

bool Doorkeeper::process_and_close_socket(socket_t caller)
{
    Conversation conversation(caller);
    const bool isAnswered = Answer(*this, conversation);
    shutdown(caller, SHUT_RDWR);
    close(caller);
    return isAnswered;
}

}
