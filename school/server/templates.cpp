#include "engine/net/address.h"
#include "engine/storage/digests.h"
#include "school/server/school.h"

// The content management: files of records by id, which the authoring tools read and write.
namespace school {

struct Ids { // the tools use one or the other
    std::string id, _id;
    DESCRIBE_RECORD(Ids, id, _id)
};

static std::string IdOf(const OpaqueJson& record)
{
    Ids ids;
    if (!FromJson(record._text, ids))
        return {};
    return ids.id.empty() ? ids._id : ids.id;
}

/// Reads a list of records, a single record, or an object of records by id. In the first two, each record contains its
/// own id.
static bool ReadRecords(const std::string& body, Records& records)
{
    std::vector<OpaqueJson> list;
    if (!FromJson(body, list)) {
        if (IdOf({body}).empty())
            return FromJson(body, records);
        list = {{body}};
    }
    for (const OpaqueJson& record : list) {
        const std::string id = IdOf(record);
        if (id.empty())
            return false;
        records[id] = record;
    }
    return true;
}

Records School::MadeRecords(const std::string& name) const
{
    Records records;
    return FromJson(File("files/templates/JSONs/" + name + ".txt"), records) ? records : Records();
}

Records School::KeptRecords(const std::string& file) const
{
    return ReadKept<Records>(_ownFolder + "/" + file + ".txt");
}

std::string School::Templates(const std::string& name) const
{
    Records records = MadeRecords(name);
    for (const auto& [id, record] : KeptRecords("templates/" + name))
        records[id] = record;
    return ToJson(records);
}

bool School::ChangeTemplates(const std::string& name, const std::string& body) const
{
    Records records = KeptRecords("templates/" + name), changed;
    if (!ReadRecords(body, changed))
        return false;
    for (const auto& [id, record] : changed)
        records[id] = record;
    WriteFile(_ownFolder + "/templates/" + name + ".txt", ToJson(records));
    return true;
}

static std::string DigestOf(std::string_view text) { return engine::HexText(engine::Sha256(text)); }

/// Returns true if `sent`, an id from the header "If-Record", stands for `id`. The id in the header can be escaped
/// twice, once or not at all: that depends on the version of the authoring tool and on the server.
static bool Names(std::string_view sent, std::string id)
{
    constexpr int MostTimes = 2;
    for (int times = 0; times < MostTimes && sent != id; ++times)
        id = engine::EscapedValue(id);
    return sent == id;
}

bool School::IsUnchanged(std::string_view seen) const
{
    const size_t slash = seen.find('/'), blank = seen.rfind(' '); // an id may have both
    Records records;
    if (blank == seen.npos || slash > blank || !FromJson(Templates(std::string(seen.substr(0, slash))), records))
        return false;
    const std::string_view sent = seen.substr(slash + 1, blank - slash - 1);
    const auto record = std::ranges::find_if(records, [sent](const auto& entry) { return Names(sent, entry._key); });
    return DigestOf(record == records.end() ? "" : record->_value._text) == seen.substr(blank + 1);
}

}
