#pragma once
#include "engine/storage/text_map.h"
#include "tools/ocr/book/draft.h"
#include "tools/service/custom_menu_items.h"
#include <memory>

namespace ocr {

/// Returns the id for a new book, such as "IB013" if "IB012" is the highest id so far.
std::string NextBookId(const TextMap<BookInfoObject>& books);

/// Publishes a book. First it reserves the book's next edition, a new version number, at the school's content
/// management service. Then it uploads the pictures and the narrations. Only when all of them have arrived, it posts
/// the book's record.
class BookExport final : public Component {
public:
    /// If `settingsExport` is true, exports only the book's settings and covers. But if the school doesn't have this
    /// book's pages yet, exports everything.
    void ExportData(std::shared_ptr<Draft> draft, bool settingsExport);

private:
    /// One version of a book at the service.
    struct Edition {
        BookInfoObject _info;
        std::string _replaced; // the record that this version replaces; empty if there was none
        bool _isFirst = true;
        static Edition After(const BookInfoObject& present, const Book& book, std::string newId);
        bool Stands(const TextMap<BookInfoObject>& books) const; // false if somebody else has taken the id meanwhile
        /// Returns a condition to send with the book's files and record. The service then refuses them if somebody else
        /// has reserved a later edition.
        CustomMenuItems::SeenRecord AsSeen() const;
    };

    Routine Export(std::shared_ptr<Draft> draft, bool settingsExport);
    // The next two functions return nothing if the export must end here.

    /// Reserves the book's next edition at the service. A new book gets its id in this way.
    Answer<std::optional<Edition>> GetThisBookId(std::shared_ptr<Draft> draft);
    /// Returns the edition that can be reserved. If that edition replaces a record at the service, asks the user first.
    /// `agreed` is the JSON of a record that may be replaced without asking the user.
    Answer<std::optional<Edition>> Agree(std::shared_ptr<Draft> draft, std::string agreed);
    Answer<CustomMenuItems::Reception> Take(std::shared_ptr<Draft> draft, Edition edition);
    Answer<bool> UploadDataToS3(std::shared_ptr<Draft> draft, Edition edition, bool settingsExport);
    Answer<bool> PostBook(std::shared_ptr<Draft> draft, Edition edition);

    Ref<Job> _export;

    DESCRIBE(BookExport, Component)
};

}
