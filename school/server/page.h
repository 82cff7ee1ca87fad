#pragma once

namespace httplib {
class Server;
}

namespace school {

class School;

/// Serves the app as a web page, below "app/": what web/build has made, and how the app finds this school.
void ServePage(httplib::Server& server, const School& school);

}
