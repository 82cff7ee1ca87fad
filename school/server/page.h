#pragma once

namespace httplib {
class Server;
}

namespace school {

class School;

/// Serves the app's web page below "app/": the files that web/build has made, and the file servers.json, from which the
/// app knows this school's address.
void ServePage(httplib::Server& server, const School& school);

}
