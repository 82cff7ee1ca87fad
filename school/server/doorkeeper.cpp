#include "school/server/doorkeeper.h"
#include <arpa/inet.h>
#include <chrono>
#include <fcntl.h>
#include <memory>
#include <openssl/err.h>
#include <openssl/ssl.h>
#include <poll.h>
#include <utility>

namespace school {

namespace {

using Seconds = std::chrono::duration<double>;

/// One request and its answer. Waiting for the caller uses up patience, and every byte gives some back. So a big film
/// may take its time, but a caller that sends a byte now and then may not.
class Conversation final : public httplib::Stream {
public:
    explicit Conversation(socket_t caller) : _caller(caller) { fcntl(caller, F_SETFL, O_NONBLOCK); }
    ~Conversation() override;
    bool BeginsWithSecrecy() const; // whether the caller begins with TLS
    [[nodiscard]] bool AgreeOn(SSL_CTX* secrecy);

    bool is_readable() const override
    {
        return _read < _heard || (_secret && SSL_pending(_secret.get())) || IsReady(POLLIN);
    }
    bool is_writable() const override { return IsReady(POLLOUT); }
    ssize_t read(char* to, size_t size) override;
    ssize_t write(const char* bytes, size_t size) override;
    socket_t socket() const override { return _caller; }
    void get_remote_ip_and_port(std::string& ip, int& port) const override { Tell(&getpeername, ip, port); }
    void get_local_ip_and_port(std::string& ip, int& port) const override { Tell(&getsockname, ip, port); }

private:
    bool IsReady(short what) const;
    template <class Step>
    ssize_t InPrivate(Step step);
    ssize_t Hear();
    ssize_t Say(const char* bytes, size_t size);
    void Reward(ssize_t bytes) { _patience += Seconds(double(bytes) / SlowestPace); }
    void Tell(int (*ask)(int, sockaddr*, socklen_t*), std::string& ip, int& port) const;

    static constexpr double SlowestPace = 20'000; // bytes a second
    mutable Seconds _patience{10};
    const socket_t _caller;
    char _buffer[4096]; // the library reads byte by byte
    ssize_t _read = 0, _heard = 0;
    std::unique_ptr<SSL, decltype(&SSL_free)> _secret{nullptr, &SSL_free};
};

bool Conversation::IsReady(short what) const
{
    const auto begun = std::chrono::steady_clock::now();
    pollfd caller{_caller, what, 0};
    const bool isReady = poll(&caller, 1, int(_patience.count() * 1000)) > 0;
    _patience -= std::chrono::steady_clock::now() - begun;
    return isReady && _patience.count() > 0;
}

bool Conversation::BeginsWithSecrecy() const
{
    constexpr char Greeting = 22; // begins a TLS handshake; the name of an HTTP method begins with a letter
    char first = 0;
    return IsReady(POLLIN) && recv(_caller, &first, 1, MSG_PEEK) == 1 && first == Greeting;
}

/// Repeats a step of TLS until it succeeds. Returns -1 if the caller has gone, or has used up the patience.
template <class Step>
ssize_t Conversation::InPrivate(Step step)
{
    for (;;) {
        ERR_clear_error();
        const int done = step(_secret.get());
        if (done > 0)
            return done;
        const int wish = SSL_get_error(_secret.get(), done);
        const short what = wish == SSL_ERROR_WANT_READ ? POLLIN : wish == SSL_ERROR_WANT_WRITE ? POLLOUT : 0;
        if (!what || !IsReady(what))
            return -1;
    }
}

bool Conversation::AgreeOn(SSL_CTX* secrecy)
{
    _secret.reset(SSL_new(secrecy));
    if (_secret) // SSL_write then returns after each part that the caller has taken, and a slow caller gets more time
        SSL_set_mode(_secret.get(), SSL_MODE_ENABLE_PARTIAL_WRITE);
    return _secret && SSL_set_fd(_secret.get(), _caller) == 1 && InPrivate(&SSL_accept) > 0;
}

Conversation::~Conversation()
{
    if (_secret && SSL_is_init_finished(_secret.get()))
        SSL_shutdown(_secret.get()); // otherwise the caller might think that the answer was cut off
}

ssize_t Conversation::Hear()
{
    if (_secret)
        return InPrivate([this](SSL* secret) { return SSL_read(secret, _buffer, sizeof _buffer); });
    return IsReady(POLLIN) ? recv(_caller, _buffer, sizeof _buffer, 0) : -1;
}

ssize_t Conversation::Say(const char* bytes, size_t size)
{
    if (_secret)
        return InPrivate([&](SSL* secret) { return SSL_write(secret, bytes, int(std::min<size_t>(size, INT_MAX))); });
    if (!IsReady(POLLOUT))
        return -1;
    const ssize_t taken = send(_caller, bytes, size, MSG_NOSIGNAL);
    return taken < 0 && errno == EAGAIN ? 0 : taken;
}

ssize_t Conversation::read(char* to, size_t size)
{
    if (_read == _heard) {
        _read = 0;
        _heard = Hear();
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
        const ssize_t taken = Say(bytes + sent, size - sent);
        if (taken < 0)
            return -1;
        sent += size_t(taken);
        Reward(taken);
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

void Doorkeeper::UseHttps(SSL_CTX* secrecy, Doorkeeper& other)
{
    _secrecy = secrecy;
    _other = &other;
}

/// Later versions of the library want the addresses of both sides.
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
    bool isAnswered = false;
    {
        Conversation conversation(caller);
        if (!_secrecy)
            isAnswered = Answer(*this, conversation);
        else if (!conversation.BeginsWithSecrecy())
            isAnswered = Answer(*_other, conversation);
        else if (conversation.AgreeOn(_secrecy))
            isAnswered = Answer(*this, conversation);
    }
    shutdown(caller, SHUT_RDWR);
    close(caller);
    return isAnswered;
}

}
