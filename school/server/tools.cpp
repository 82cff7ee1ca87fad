#include "school/server/tools.h"
#include "school/server/door.h"
#include "school/server/school.h"
#include <filesystem>
#include <httplib.h>
#include <regex>

namespace school {

using httplib::Request, httplib::Response;

/// "MCQ" for "templates/JSONs/MCQ.txt" and its twin "MCQ.json"; empty for any other file.
static std::string TemplateName(const std::string& path)
{
    static const std::regex form("templates/JSONs/([A-Za-z0-9]+)\\.(txt|json)");
    std::smatch parts;
    return path.size() < 256 && std::regex_match(path, parts, form) ? parts.str(1) : "";
}

bool GivesPublished(const School& school, std::mutex& lock, const Request& request, Response& response)
{
    const bool asksStorage = request.method == "GET" && request.path.starts_with("/bucket/");
    const std::string name = asksStorage ? TemplateName(request.path.substr(strlen("/bucket/"))) : "";
    if (name.empty())
        return false;
    std::lock_guard guard(lock);
    const std::string text = school.Published(name);
    if (text.empty())
        return false;
    response.status = 200;
    response.set_content(text, "application/json");
    return true;
}

/// Refuses a change and returns true if somebody else has changed the record since the author opened it. The header
/// "If-Record" tells which text the author has seen. Requests without this header are never refused.
static bool ComesLate(const School& school, const Request& request, Response& response)
{
    if (!request.has_header("If-Record") || school.IsUnchanged(request.get_header_value("If-Record")))
        return false;
    response.status = 412;
    return true;
}

// ---- the storage ----

/// The path as a plain name in the storage, even if it tries to lead elsewhere.
static std::string WithinStorage(const std::string& path)
{
    std::filesystem::path safe;
    for (const auto& part : std::filesystem::path(path))
        if (!part.empty() && part != ".." && part != "." && part != "/")
            safe /= part;
    return safe.string();
}

/// Saves a file. Returns false if it is a file that apps read when they start, and its text is broken: apps would load
/// it all the same, and then let no child in.
static bool Keep(const School& school, const std::string& path, const std::string& text)
{
    const std::string name = TemplateName(path);
    std::vector<ContentMetadata> contents;
    if (!name.empty() && name != "ContentMetadata")
        return school.Publish(name, text);
    if (!name.empty() && (!FromJson(text, contents) || contents.empty()))
        return false;
    WriteFile(school.UploadFolder() + "/bucket/" + path, text);
    return true;
}

static void TakeFile(const School& school, const Request& request, Response& response)
{
    const auto file = request.get_file_value("file");
    const std::string path = WithinStorage(request.get_param_value("path") + "/" + file.filename);
    if (file.content.size() > LargestUpload)
        response.status = 413;
    else if (file.filename.empty() || !Keep(school, path, file.content))
        response.status = 400;
    else
        response.set_content("Saved " + path, "text/plain");
}

/// The book editor asks for voices as ".wav" files. The small school only has the ".mp3" files that children hear.
static void LeadToMp3(const Request& request, Response& response)
{
    response.set_redirect(request.target.substr(0, request.target.rfind(".wav")) + ".mp3");
}

struct StorageWish {
    std::string _destinationBucketName;
    bool _onlyClearCache = false;
    DESCRIBE_RECORD(StorageWish, _destinationBucketName, _onlyClearCache)
};

/// The small school has one storage without a cache: there is never anything to clear, and nowhere to copy to.
static void SyncStorage(const Request& request, Response& response)
{
    StorageWish wish;
    if (!FromJson(request.body, wish) || wish._destinationBucketName.empty())
        response.status = 400;
    else
        response.status = wish._onlyClearCache ? 200 : 501;
}

// ----

void ServeTools(httplib::Server& server, School& school, std::mutex& lock)
{
    server.Post("/upload-files", [&](const Request& request, Response& response) {
        std::lock_guard guard(lock);
        if (!ComesLate(school, request, response))
            TakeFile(school, request, response);
    });
    server.Get("/bucket/Qirelora-VO/WORDS-MP3/[^/]+\\.wav", &LeadToMp3);
    server.Put("/s3-sync", &SyncStorage);

    server.Get("/api/templates/([A-Za-z0-9]+)", [&school](const Request& request, Response& response) {
        response.set_content(school.Templates(request.matches[1]), "application/json");
    });
    server.Put("/api/templates/([A-Za-z0-9]+)", [&](const Request& request, Response& response) {
        std::lock_guard guard(lock);
        if (!ComesLate(school, request, response))
            response.status = school.ChangeTemplates(request.matches[1], request.body) ? 200 : 400;
    });
}

}
