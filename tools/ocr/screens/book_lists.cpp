#include "core/extensions/strings.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/typing/input_field.h"
#include "tools/ocr/book/messages.h"
#include "tools/ocr/exchange/book_downloader.h"
#include "tools/ocr/screens/load_pdf.h"
#include <algorithm>

namespace ocr {

/// When its object is hidden, this destroys the object's children, except for those in mainObjs.
class ContentCleaner final : public Component {
    void OnDisable() override
    {
        for (size_t n = Owner().ChildCount(); n--;)
            if (Object& child = Owner().Child(n); !std::ranges::count(mainObjs, &child, &Ref<Object>::Get))
                child.Destroy();
    }

    std::vector<Ref<Object>> mainObjs;

    DESCRIBE(ContentCleaner, Component, mainObjs)
};
COMPONENT(ContentCleaner);

/// A button for each book, and a field to search among their names. It is filled each time it is shown.
class BookList : public Component {
protected:
    Button& AddEntry(const std::string& name, std::string_view note)
    {
        Object& entry = Copy(*booksButt, _entries.Get());
        entry._name = Name(name);
        entry.Find<Text>("TextName")->SetText(name);
        entry.Find<Text>("TextID")->SetText(note);
        entry.Show();
        return *entry.Get<Button>();
    }

    void OnDisable() override { searchInput->SetSilently(""); }

private:
    void UpdateSearchedBooks()
    {
        const std::string_view wanted = Trimmed(searchInput->Value());
        for (size_t n = 0; n < _entries->ChildCount(); ++n)
            _entries->Child(n).SetShown(_entries->Child(n).NameText().find(wanted) != wanted.npos);
    }

    Needed<Object> booksButt, _entries;
    Needed<InputField> searchInput;

    DESCRIBE(BookList, Component, booksButt, _entries, searchInput, UpdateSearchedBooks)
};

class UI_BookListLocal final : public BookList {
    void OnEnable() override
    {
        for (const std::string& name : LocalBooks())
            AddEntry(name, "")._click.Add(this, [this, name] { Open(name); });
    }

    void Open(std::string name)
    {
        Hide();
        LoadPDF& loader = *Owner().GetAbove<LoadPDF>();
        loader.Start(loader.OpenBook(name));
    }

    DESCRIBE(UI_BookListLocal, BookList)
};
COMPONENT(UI_BookListLocal);

class UI_BookListServer final : public BookList {
    void OnEnable() override { Start(Fill()); }

    Routine Fill()
    {
        for (const BookDownloader::ServerBook& listed : co_await BookDownloader::GetNewBooksOnServer()) {
            Button& entry = AddEntry(listed.book._name, listed.id);
            entry.SetUsable(!listed.isLocal);
            entry._click.Add(this, [this, listed, button = &entry] { Start(Download(listed, button)); });
        }
    }

    Routine Download(BookDownloader::ServerBook listed, Ref<Button> entry)
    {
        entry->SetUsable(false);
        const bool isHere = co_await BookDownloader::DownloadBook(listed);
        entry->SetUsable(!isHere);
        if (isHere)
            Tell(listed.book._name + ": you find it under \"My books\" now.", "Success");
    }

    DESCRIBE(UI_BookListServer, BookList)
};
COMPONENT(UI_BookListServer);

}
