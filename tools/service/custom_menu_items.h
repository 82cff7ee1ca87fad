#pragma once
#include "engine/core.h"
#include "engine/storage/opaque_json.h"
#include "engine/storage/text_map.h"
#include "tools/service/book_info_object.h"

/// The client of the content management, the school's service that keeps the authors' records. Callers start each call
/// on a component of their own: `Start(CustomMenuItems::GetToolsIds(listener))`. Each call sends one request. Answers
/// aren't cached, and a request that fails isn't repeated.
namespace CustomMenuItems {

/// Listeners get null if the service can't be reached or understood. What they get is only valid during the call.
using IdsListener = Function<void(const std::vector<std::string>*)>;
using RecordsListener = Function<void(const TextMap<OpaqueJson>*)>;
using BooksListener = Function<void(const TextMap<BookInfoObject>*)>;

/// Names a record, and the version of it on which an author's change is based.
struct SeenRecord {
    std::string _file, _id;
    std::string _text; // as the service sent or accepted it; empty if there was none
    /// The value of the header "If-Record". The service then refuses the change if it has another version by now. A
    /// service that doesn't know the header accepts every change.
    std::string Condition() const;
};
inline constexpr const char *ToolsData = "ProductionToolsData", *BooksInfo = "Interactive3DBooksInfo";

struct Reception { // the answer to a change
    bool _isTaken = false;
    bool _isLate = false; // somebody else's change came first
    operator bool() const { return _isTaken; }
};
inline constexpr int LateStatus = 412;
using Outcome = Function<void(Reception)>; // may be empty

/// Without records the service answers "", "[]" or "null".
inline bool HasRecords(std::string_view answer) { return answer.size() > 4; }

Routine GetToolsIds(IdsListener listener);
Routine GetToolsRecords(RecordsListener listener); // by their ids
Routine GetInteractive3DBooksInfo(BooksListener listener);
Routine GetInteractive3DBooksIds(IdsListener listener);

Routine PostDataToLCMSDb(std::string data, Outcome callback, SeenRecord seen = {});
Routine PostBookInfoToLCMSDb(std::string data, Outcome callback, SeenRecord seen = {});
Routine PostBookOCRDataToLCMSDb(std::string data, Outcome callback, SeenRecord seen = {});

/// Does nothing yet, and never calls back, because the service can't copy records.
Routine DuplicateContent(std::string templateName, std::string contentId, std::string newContentId, Outcome callback);

Routine PostDataToGoogleSheet(std::string id, std::string data, std::string sheetName, Outcome callback);

}
