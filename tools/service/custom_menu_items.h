#pragma once
#include "engine/core.h"
#include "engine/storage/opaque_json.h"
#include "engine/storage/text_map.h"
#include "tools/service/book_info_object.h"

/// The client of the content management. Callers start each call on a component of their own:
/// `Start(CustomMenuItems::GetToolsIds(listener))`. One request, one answer; nothing is kept or tried again.
namespace CustomMenuItems {

/// Get none if the service can't be reached or understood. What they get lives as long as the call.
using IdsListener = Function<void(const std::vector<std::string>*)>;
using RecordsListener = Function<void(const TextMap<OpaqueJson>*)>;
using BooksListener = Function<void(const TextMap<BookInfoObject>*)>;

/// A record as somebody has seen it before changing it, or something that belongs to it.
struct SeenRecord {
    std::string _file, _id;
    std::string _text; // as the service gave it, or took it; empty: there was none
    /// The value of "If-Record". The service then refuses a change once another record stands there; one that doesn't
    /// know the header takes each.
    std::string Condition() const;
};
inline constexpr const char *ToolsData = "ProductionToolsData", *BooksInfo = "Interactive3DBooksInfo";

struct Reception { // of a change
    bool _isTaken = false;
    bool _isLate = false; // somebody else's came first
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

/// Reserved until the service can copy: sends nothing and never calls back.
Routine DuplicateContent(std::string templateName, std::string contentId, std::string newContentId, Outcome callback);

Routine PostDataToGoogleSheet(std::string id, std::string data, std::string sheetName, Outcome callback);

}
