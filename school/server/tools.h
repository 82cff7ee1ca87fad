#pragma once
#include <mutex>

namespace httplib {
struct Request;
struct Response;
class Server;
}

namespace school {

class School;

/// Makes the server answer the requests of the authoring tools, which read and change contents. `lock` guards the
/// school's files.
void ServeTools(httplib::Server& server, School& school, std::mutex& lock);

/// If the request is for a file that the authoring tools have published, this function answers it and returns true. For
/// all other files it returns false, and the server reads them from the disk.
bool GivesPublished(const School& school, std::mutex& lock, const httplib::Request& request,
                    httplib::Response& response);

}
