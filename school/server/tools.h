#pragma once
#include <mutex>

namespace httplib {
struct Request;
struct Response;
class Server;
}

namespace school {

class School;

/// Answers what the authoring tools ask of the storage and the content management. `lock` guards the school's files.
void ServeTools(httplib::Server& server, School& school, std::mutex& lock);

/// Answers a request for a file that the tools have published. False for all other files, which the server reads from
/// the disk.
bool GivesPublished(const School& school, std::mutex& lock, const httplib::Request& request,
                    httplib::Response& response);

}
