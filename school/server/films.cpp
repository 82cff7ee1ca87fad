#include "school/server/films.h"
#include "school/server/school.h"

namespace school {

std::string LookUpFilm(const School& school, const std::string& service, const std::string& id)
{
    TextMap<std::string> films;
    const std::string* address = FromJson(school.File("films.json"), films) ? films.Find(service + "/" + id) : nullptr;
    if (!address)
        return R"({"error":"there is no such film"})";
    if (service == "vimeo")
        return R"({"files":[{"quality":"hls","link":)" + ToJson(*address) + "}]}";
    return R"({"url":)" + ToJson(*address) + "}";
}

}
