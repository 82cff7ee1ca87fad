#pragma once
#include <httplib.h>

namespace school {

/// Lets a whole classroom in at once, and sends away whoever takes too long: slow callers hold up nobody.
class Doorkeeper final : public httplib::Server {
public:
    Doorkeeper();
    void ExpectMany(); // once the port is taken; the library lets only five wait at the door

private:
    bool process_and_close_socket(socket_t caller) override;
    template <class Server>
    static bool Answer(Server& server, httplib::Stream& conversation);
};

}
