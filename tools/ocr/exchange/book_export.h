#pragma once
#include "engine/storage/text_map.h"
#include "tools/ocr/book/draft.h"
#include "tools/service/custom_menu_items.h"
#include <memory>

namespace ocr {

/// One more than the highest "IB" number there is.
std::string NextBookId(const TextMap<BookInfoObject>& books);

/// Publishes a book: reserves its next edition (version number) at the service, uploads its pictures, then its
/// narrations, and posts the book itself only when all have arrived.
class BookExport final : public Component {
public:
    /// With `settingsExport`, the book's pages and narrations aren't uploaded again, if the service has them.
    void ExportData(std::shared_ptr<Draft> draft, bool settingsExport);

private:
    struct Edition { // a version of a book at the service
        BookInfoObject _info;
        std::string _replaced; // the record that it replaces; empty if there was none
        bool _isFirst = true;
        static Edition After(const BookInfoObject& present, const Book& book, std::string newId);
        bool Stands(const TextMap<BookInfoObject>& books) const; // false if somebody else has taken its id meanwhile
        /// Sent with each upload: the service refuses the upload if somebody else has reserved a later edition.
        CustomMenuItems::SeenRecord AsSeen() const;
    };

    Routine Export(std::shared_ptr<Draft> draft, bool settingsExport);
    // These return nothing if the export must end here.
    Answer<std::optional<Edition>> GetThisBookId(std::shared_ptr<Draft> draft); // reserves the next edition
    /// `agreed` is the record at the service that the maker has already agreed to replace.
    Answer<std::optional<Edition>> Agree(std::shared_ptr<Draft> draft, std::string agreed);
    Answer<CustomMenuItems::Reception> Take(std::shared_ptr<Draft> draft, Edition edition);
    Answer<bool> UploadDataToS3(std::shared_ptr<Draft> draft, Edition edition, bool settingsExport);
    Answer<bool> PostBook(std::shared_ptr<Draft> draft, Edition edition);

    Ref<Job> _export;

    DESCRIBE(BookExport, Component)
};

}
