#pragma once
#include <httplib.h>

struct ssl_ctx_st;

namespace school {

/// An HTTP server for a whole classroom at once. It drops callers that take too long, so that others needn't wait.
class Doorkeeper final : public httplib::Server {
public:
    Doorkeeper();
    /// Makes room for hundreds of callers in the queue. By default, the library httplib has room for only five. Call
    /// this after the server has opened its port.
    void ExpectMany();
    /// From now on this server answers only https. `other` answers callers who use the same port without https.
    void UseHttps(ssl_ctx_st* secrecy, Doorkeeper& other);

private:
    bool process_and_close_socket(socket_t caller) override;
    template <class Server>
    static bool Answer(Server& server, httplib::Stream& conversation);

    ssl_ctx_st* _secrecy = nullptr;
    Doorkeeper* _other = nullptr;
};

}
