#pragma once

namespace httplib {
class Server;
}

namespace school {

class School;

/// Serves the app's web page at the addresses that start with "/app/". The script web/build makes the page's files. The
/// school itself adds the file servers.json, which tells the app the school's address.
void ServePage(httplib::Server& server, const School& school);

}
