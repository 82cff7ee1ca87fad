#include "tools/service/custom_menu_items.h"
#include "core/extensions/strings.h"
#include "engine/net/address.h"
#include "engine/net/http.h"
#include "engine/storage/digests.h"
#include "engine/storage/json.h"
#include "tools/service/school_key.h"
#include "tools/service/tool_settings.h"

namespace CustomMenuItems {

static constexpr const char* BooksOCRData = "Interactive3DBooksOCRData";

/// FromJson alone would take "null" for an empty object.
template <class T>
static bool ReadObject(std::string_view body, T& object)
{
    return Trimmed(body).starts_with('{') && FromJson(body, object);
}

// ---- reading ----

using Records = TextMap<OpaqueJson>;

static bool ReadRecords(std::string_view body, Records& records)
{
    return !HasRecords(body) || ReadObject(body, records);
}

/// A save waits for these records, so a service that has fallen silent counts as unreachable sooner than elsewhere.
static Routine GetRecords(const char* resource, bool (*read)(std::string_view, Records&), RecordsListener listener)
{
    constexpr float LongestSilence = 15;
    const HttpAnswer answer =
        co_await Http::Fetch({._address = ToolSettings::TemplatesAddress(resource), ._longestSilence = LongestSilence});
    Records records;
    const bool isRead = answer.IsGood() && read(answer._body, records);
    listener(isRead ? &records : nullptr);
}

static Routine GetIds(const char* resource, IdsListener listener)
{
    return GetRecords(resource, ReadObject<Records>, [listener](const Records* records) {
        if (!records)
            return listener(nullptr);
        std::vector<std::string> ids;
        for (const auto& record : *records)
            ids.push_back(record._key);
        listener(&ids);
    });
}

Routine GetToolsRecords(RecordsListener listener) { return GetRecords(ToolsData, ReadRecords, std::move(listener)); }
Routine GetToolsIds(IdsListener listener) { return GetIds(ToolsData, std::move(listener)); }
Routine GetInteractive3DBooksIds(IdsListener listener) { return GetIds(BooksInfo, std::move(listener)); }

static bool ReadBooks(std::string_view body, TextMap<BookInfoObject>& books)
{
    Records records;
    if (!ReadRecords(body, records))
        return false;
    for (const auto& [id, record] : records) {
        BookInfoObject& book = books[id];
        if (!record._text.empty() && !FromJson(record._text, book))
            return false;
        book._id = id;
        book._text = record._text;
    }
    return true;
}

Routine GetInteractive3DBooksInfo(BooksListener listener)
{
    const HttpAnswer answer = co_await Http::Fetch({._address = ToolSettings::TemplatesAddress(BooksInfo)});
    if (answer.IsGood())
        Log("{}", answer._body);
    TextMap<BookInfoObject> books;
    listener(answer.IsGood() && ReadBooks(answer._body, books) ? &books : nullptr);
}

// ---- writing ----

/// Escapes the id twice: a server may unescape the header when it reads it, and then a blank would end the id.
std::string SeenRecord::Condition() const
{
    return _id.empty() ? "" : _file + "/" + EscapedValue(EscapedValue(_id)) + " " + HexText(Sha256(_text));
}

/// A proxy's error page can come with status 200, too.
static bool IsFromService(std::string_view body)
{
    TextMap<OpaqueJson> object;
    return Trimmed(body).empty() || Trimmed(body) == "null" || ReadObject(body, object);
}

static Routine Put(const char* resource, std::string data, Outcome callback, SeenRecord seen)
{
    HttpRequest request{
        ._address = ToolSettings::TemplatesAddress(resource) + "?uploadId=" + MakeUuid(),
        ._method = "PUT",
        ._headers = {{"Content-Type", "application/json"}, {"Authorization", ToolSettings::Secret("Uploads")}},
        ._body = std::move(data)};
    if (const std::string condition = seen.Condition(); !condition.empty())
        request._headers.push_back({"If-Record", condition});
    const HttpAnswer answer = co_await Http::Fetch(std::move(request));
    Log("{}", answer._body);
    SchoolKey::NoteAnswer(answer._status);
    if (callback)
        callback(
            {answer.IsGood() && answer._status == 200 && IsFromService(answer._body), answer._status == LateStatus});
}

Routine PostDataToLCMSDb(std::string data, Outcome callback, SeenRecord seen)
{
    return Put(ToolsData, std::move(data), std::move(callback), std::move(seen));
}

Routine PostBookInfoToLCMSDb(std::string data, Outcome callback, SeenRecord seen)
{
    Log("bookInfo:  {}", data);
    return Put(BooksInfo, std::move(data), std::move(callback), std::move(seen));
}

Routine PostBookOCRDataToLCMSDb(std::string data, Outcome callback, SeenRecord seen)
{
    return Put(BooksOCRData, std::move(data), std::move(callback), std::move(seen));
}

Routine DuplicateContent(std::string, std::string, std::string, Outcome) { co_return; }

// ---- the spreadsheet ----

struct SheetAnswer {
    bool success = false;
    DESCRIBE_RECORD(SheetAnswer, success)
};

Routine PostDataToGoogleSheet(std::string id, std::string data, std::string sheetName, Outcome callback)
{
    const std::string query = "?name=" + EscapedValue(sheetName) + "&key=" + ToolSettings::Secret("Spreadsheet");
    const HttpAnswer answer =
        co_await Http::Fetch({._address = ToolSettings::Address("spreadsheet") + query,
                              ._method = "POST",
                              ._headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                              ._body = "id=" + EscapedValue(id) + "&toolData=" + EscapedValue(data)});
    SheetAnswer sheet;
    if (callback)
        callback({answer.IsGood() && ReadObject(answer._body, sheet) && sheet.success});
}

}
