#pragma once
#include "engine/core.h"
#include "engine/storage/opaque_json.h"
#include "engine/storage/text_map.h"
#include "tools/service/book_info_object.h"

/// Sends requests to the content management, the school's service that keeps the authors' records. In spite of the
/// name, this has nothing to do with menus. Start these functions as routines of your own component:
/// `Start(CustomMenuItems::GetToolsIds(listener))`. Each function sends one request. Answers aren't cached, and a
/// request that fails isn't repeated.
namespace CustomMenuItems {

/// Listeners get null if the service can't be reached or its answer can't be read. Otherwise they get a pointer that is
/// only valid during the call.
using IdsListener = Function<void(const std::vector<std::string>*)>;
using RecordsListener = Function<void(const TextMap<OpaqueJson>*)>;
using BooksListener = Function<void(const TextMap<BookInfoObject>*)>;

/// The record that an author has changed, as it was before the change.
struct SeenRecord {
    std::string _file, _id;
    std::string _text; // as the service last sent or accepted it; empty for a new record
    /// Returns the value for the header "If-Record". With this header, the service refuses the change if somebody else
    /// has changed the record in the meantime. Services that don't know the header accept every change.
    std::string Condition() const;
};
inline constexpr const char *ToolsData = "ProductionToolsData", *BooksInfo = "Interactive3DBooksInfo";

/// The service's answer to a change.
struct Reception {
    bool _isTaken = false; // the service has accepted the change
    bool _isLate = false;  // the service has refused the change, as somebody else's came first
    operator bool() const { return _isTaken; }
};
inline constexpr int LateStatus = 412;
using Outcome = Function<void(Reception)>; // may be empty

/// Returns true if an answer of the service contains records. If there are none, the service answers "", "[]" or
/// "null".
inline bool HasRecords(std::string_view answer) { return answer.size() > 4; }

Routine GetToolsIds(IdsListener listener);
Routine GetToolsRecords(RecordsListener listener); // the listener gets the records by id
Routine GetInteractive3DBooksInfo(BooksListener listener);
Routine GetInteractive3DBooksIds(IdsListener listener);

Routine PostDataToLCMSDb(std::string data, Outcome callback, SeenRecord seen = {});
Routine PostBookInfoToLCMSDb(std::string data, Outcome callback, SeenRecord seen = {});
Routine PostBookOCRDataToLCMSDb(std::string data, Outcome callback, SeenRecord seen = {});

/// Does nothing yet, and never calls back, because the service can't copy records.
Routine DuplicateContent(std::string templateName, std::string contentId, std::string newContentId, Outcome callback);

Routine PostDataToGoogleSheet(std::string id, std::string data, std::string sheetName, Outcome callback);

}
