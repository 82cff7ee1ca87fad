#pragma once
#include "engine/storage/text_map.h"
#include "tools/ocr/book/draft.h"
#include "tools/service/book_info_object.h"
#include <memory>

namespace ocr {

/// One more than the highest "IB" number there is.
std::string NextBookId(const TextMap<BookInfoObject>& books);

/// Publishes a book: its pictures, then its narrations, and only when all have arrived its two records.
class BookExport final : public Component {
public:
    /// With `settingsExport`, the pages and narrations of a book that the service has stay as they are there.
    void ExportData(std::shared_ptr<Draft> draft, bool settingsExport);

private:
    struct Edition { // at the service
        std::string _id;
        int32_t _version = 0;
        bool _isFirst = true;
    };

    Routine Export(std::shared_ptr<Draft> draft, bool settingsExport);
    Answer<std::optional<Edition>> GetThisBookId(std::shared_ptr<Draft> draft); // none: the export ends here
    Answer<bool> UploadDataToS3(std::shared_ptr<Draft> draft, std::string bookId, bool settingsExport);
    Answer<bool> PostRecords(std::shared_ptr<Draft> draft, Edition edition);

    Ref<Job> _export;

    DESCRIBE(BookExport, Component)
};

}
