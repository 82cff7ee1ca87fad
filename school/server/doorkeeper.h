#pragma once
#include <httplib.h>

struct ssl_ctx_st;

namespace school {

/// Lets a whole classroom in at once, and sends away whoever takes too long: slow callers hold up nobody.
class Doorkeeper final : public httplib::Server {
public:
    Doorkeeper();
    void ExpectMany(); // once the port is taken; the library lets only five wait at the door
    /// From now on this one answers https only. At the same port, the other one answers who comes without it.
    void SpeakInPrivate(ssl_ctx_st* secrecy, Doorkeeper& other);

private:
    bool process_and_close_socket(socket_t caller) override;
    template <class Server>
    static bool Answer(Server& server, httplib::Stream& conversation);

    ssl_ctx_st* _secrecy = nullptr;
    Doorkeeper* _other = nullptr;
};

}
