#pragma once
#include <arpa/inet.h>
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <functional>
#include <mutex>
#include <poll.h>
#include <stdexcept>
#include <string>
#include <strings.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace engine {

/// A web server for tests, on this machine. The test passes a function that returns each answer exactly as it is to be
/// sent, with the HTTP headers. So an answer can also be nonsense, incomplete or empty.
class TestServer {
public:
    struct Request {
        std::string _method, _path, _headers, _body;
    };
    using Handler = std::function<std::string(const Request&)>; // runs on another thread

    explicit TestServer(Handler handler);
    ~TestServer();
    std::string Address(const std::string& path) const;
    void WaitUntilClosed() const; // lets a handler wait until the server is destroyed: the request gets no answer
    std::vector<Request> Requests() const;

    static std::string Answer(int status, const std::string& body, const std::string& headers = "");
    /// Pass this header to Answer() if the connection is to stay open for the client's next request.
    static constexpr const char* Stays = "Connection: keep-alive\r\n";

private:
    void Listen();
    void Serve(int connection);
    bool AnswerOne(int connection); // true: wait for the next one
    ssize_t Receive(int connection, char* to, size_t size) const;

    Handler _handler;
    int _socket = -1, _port = 0;
    std::atomic<bool> _isClosing = false;
    mutable std::mutex _lock;
    std::vector<Request> _requests;
    std::vector<std::thread> _connections;
    std::thread _listening;
};

inline TestServer::TestServer(Handler handler) : _handler(std::move(handler))
{
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* plain = reinterpret_cast<sockaddr*>(&address);
    _socket = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    if (bind(_socket, plain, size) || listen(_socket, 64) || getsockname(_socket, plain, &size))
        throw std::runtime_error("no port for the test server");
    _port = ntohs(address.sin_port);
    _listening = std::thread([this] { Listen(); });
}

inline TestServer::~TestServer()
{
    _isClosing = true;
    shutdown(_socket, SHUT_RDWR);
    _listening.join();
    for (std::thread& connection : _connections)
        connection.join();
    close(_socket);
}

inline std::string TestServer::Address(const std::string& path) const
{
    return "http://127.0.0.1:" + std::to_string(_port) + path;
}

inline void TestServer::WaitUntilClosed() const
{
    while (!_isClosing)
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
}

inline std::vector<TestServer::Request> TestServer::Requests() const
{
    const std::lock_guard guard(_lock);
    return _requests;
}

inline std::string TestServer::Answer(int status, const std::string& body, const std::string& headers)
{
    const std::string ends = headers.find(Stays) == std::string::npos ? "Connection: close\r\n" : "";
    return "HTTP/1.1 " + std::to_string(status) + " Some words\r\nContent-Length: " + std::to_string(body.size()) +
           "\r\n" + ends + headers + "\r\n" + body;
}

inline void TestServer::Listen()
{
    for (int connection; (connection = accept4(_socket, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;)
        _connections.emplace_back([this, connection] { Serve(connection); });
}

inline size_t BodyLength(const std::string& headers)
{
    for (size_t at = 0; (at = headers.find("\r\n", at)) != std::string::npos;)
        if (at += 2; !strncasecmp(headers.c_str() + at, "Content-Length:", 15))
            return std::strtoull(headers.c_str() + at + 15, nullptr, 10);
    return 0;
}

inline void TestServer::Serve(int connection)
{
    while (AnswerOne(connection))
        ;
    close(connection);
}

inline ssize_t TestServer::Receive(int connection, char* to, size_t size) const
{
    pollfd news{connection, POLLIN, 0};
    while (!_isClosing && poll(&news, 1, 20) == 0)
        ;
    return _isClosing ? 0 : recv(connection, to, size, 0);
}

inline bool TestServer::AnswerOne(int connection)
{
    std::string text;
    char piece[65536];
    size_t headEnd = std::string::npos, all = std::string::npos;
    while (text.size() < all) {
        const ssize_t count = Receive(connection, piece, sizeof piece);
        if (count <= 0)
            break;
        text.append(piece, size_t(count));
        if (headEnd == std::string::npos && (headEnd = text.find("\r\n\r\n")) != std::string::npos)
            all = headEnd + 4 + BodyLength(text.substr(0, headEnd));
    }
    if (text.size() < all)
        return false;
    const size_t blank = text.find(' ');
    const size_t second = text.find(' ', blank + 1);
    const Request request{text.substr(0, blank), text.substr(blank + 1, second - blank - 1),
                          text.substr(0, headEnd + 2), text.substr(headEnd + 4)};
    {
        const std::lock_guard guard(_lock);
        _requests.push_back(request);
    }
    const std::string answer = _handler(request);
    for (size_t sent = 0; sent < answer.size();) {
        const ssize_t count = send(connection, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
        if (count <= 0)
            return false;
        sent += size_t(count);
    }
    return answer.find(Stays) != std::string::npos;
}

}
