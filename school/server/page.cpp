#include "school/server/page.h"
#include "core/extensions/strings.h"
#include "engine/scene/data.h"
#include "engine/storage/json.h"
#include "school/server/school.h"
#include <filesystem>
#include <httplib.h>

namespace school {

using httplib::Request, httplib::Response;

static const std::string Folder = engine::OwnPath("build-web/page/");

/// Returns the MIME type of a file. Scripts get the old type "application/x-javascript". The library httplib would
/// compress the usual type, but some scripts are compressed already.
static std::string TypeOf(std::string_view name)
{
    constexpr std::pair<std::string_view, const char*> Types[] = {{".html", "text/html; charset=utf-8"},
                                                                  {".js", "application/x-javascript"},
                                                                  {".svg", "image/svg+xml"},
                                                                  {".wasm", "application/wasm"}};
    for (const auto& [ending, type] : Types)
        if (name.ends_with(ending))
            return type;
    return "application/octet-stream";
}

static void Send(const std::string& file, const std::string& type, Response& response)
{
    if (std::filesystem::is_regular_file(Folder + file))
        response.set_content(ReadFile(Folder + file), type);
    else
        response.status = 404;
}

/// Sends a file whose name is a hash of its content. Browsers can keep the file forever, because a changed file gets a
/// new name. The compressed versions of the file are in the same folder.
static void SendForGood(const Request& request, Response& response)
{
    constexpr std::pair<const char*, const char*> Encodings[] = {{"br", ".br"}, {"gzip", ".gz"}};
    const std::string name = request.matches[1];
    std::string file = name;
    for (const auto& [encoding, ending] : Encodings)
        if (request.get_header_value("Accept-Encoding").find(encoding) != name.npos && !request.has_header("Range") &&
            std::filesystem::exists(Folder + name + ending)) {
            response.set_header("Content-Encoding", encoding);
            file += ending;
            break;
        }
    Send(file, TypeOf(name), response);
    response.set_header("Vary", "Accept-Encoding");
    if (response.status != 404)
        response.set_header("Cache-Control", "public, max-age=31536000, immutable");
}

/// Every visitor can read this file, so keys that only the tools need are left out.
static std::string ForChildren(const std::string& file)
{
    TextMap<OpaqueJson> servers;
    TextMap<std::string> all, kept;
    if (!FromJson(file, servers))
        return "{}";
    if (FromJson(servers["_tokens"]._text, all))
        for (const char* name : {"Development", "Staging", "Production", "Vimeo"})
            if (const std::string* token = all.Find(name))
                kept[name] = *token;
    servers["_tokens"]._text = ToJson(kept);
    return ToJson(servers);
}

static std::string ServersOf(const School& school)
{
    return Replaced(ForChildren(school.File("servers.json")), "http://127.0.0.1:8085/", school._address);
}

void ServePage(httplib::Server& server, const School& school)
{
    server.Get("/app/(files/[0-9a-f]+(\\.js|\\.wasm)?)", &SendForGood);
    server.Get("/app/servers.json", [&school](const Request&, Response& response) {
        response.set_header("Cache-Control", "no-cache");
        response.set_content(ServersOf(school), "application/octet-stream");
    });
    server.Get("/app(/([a-z]+\\.(html|js|svg))?)?", [&school](const Request& request, Response& response) {
        const std::string name = request.matches[2].length() ? request.matches[2].str() : "index.html";
        // Browsers only let a page talk to the address from which the page was loaded. If somebody has used another
        // name of this server, such as localhost, redirect the browser to the school's own address.
        const bool isOwnName = school._address.ends_with("//" + request.get_header_value("Host") + "/");
        if (!request.matches[1].length() || !isOwnName)
            return response.set_redirect(school._address + "app/" + request.matches[2].str());
        // The address of a link contains a child's code, so no browser may keep it.
        response.set_header("Cache-Control", request.has_param("link") ? "no-store" : "no-cache");
        Send(name, TypeOf(name), response);
    });
}

}
