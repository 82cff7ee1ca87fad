#pragma once
#include <mutex>

namespace httplib {
struct Request;
struct Response;
class Server;
}

namespace school {

class School;

/// What the authoring tools ask of the storage and the content management. The lock is of the school's files.
void ServeTools(httplib::Server& server, School& school, std::mutex& lock);

/// Answers requests for what the tools have published; the rest of the storage is files.
bool GivesPublished(const School& school, std::mutex& lock, const httplib::Request& request,
                    httplib::Response& response);

}
