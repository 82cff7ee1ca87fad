#include "tools/ocr/screens/load_pdf.h"
#include "core/extensions/strings.h"
#include "engine/device/pdf.h"
#include "engine/draw/texture.h"
#include "engine/storage/files.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "engine/ui/typing/input_field.h"
#include "tools/ocr/book/messages.h"
#include "tools/ocr/editor/page_loader.h"
#include "tools/ocr/editor/ui_manager.h"
#include "tools/ocr/exchange/book_downloader.h"
#include <fmt/format.h>

namespace ocr {

COMPONENT(LoadPDF);

// ---- a new book ----

void LoadPDF::ShowAddBook() { Propose(""); }

void LoadPDF::Propose(std::string pdf)
{
    AddBookUI->Show();
    portrait->Set(true);
    Accept(std::move(pdf));
}

/// Proposes the PDF's name for the book. The maker can change it, because many scanners give all PDFs the same name.
void LoadPDF::Accept(std::string pdf)
{
    PathPDF = std::move(pdf);
    pdfName->SetText(PathPDF.empty() ? "Select PDF" : PathPDF.substr(PathPDF.find_last_of("/\\") + 1));
    _name->SetSilently(ReturnBookNameFromPath(PathPDF));
    _insert->SetUsable(!PathPDF.empty());
}

Routine LoadPDF::PDF_Select()
{
    const std::string chosen = co_await ChooseFile("Open File", {"pdf"});
    if (!chosen.empty())
        Accept(chosen);
}

/// Whether a new book may have this name. If not, the maker is back at the form and can type another.
Answer<bool> LoadPDF::MayBeginAs(std::string name)
{
    if (Utf16(name).size() < 2 || !IsBookName(name))
        TellBadName();
    else if (name == PageLoader::Of(*this).BookName())
        sameBookAlert->Show();
    else if (Files::Exists(Draft{name}.Folder()))
        preOpenedBookAlert->Show();
    else if (!co_await BookDownloader::CheckBookExistOnServer(name))
        co_return true;
    else
        _name->Focus();
    co_return false;
}

Routine LoadPDF::PDF_Insert()
{
    bookname = Trimmed(_name->Value());
    if (PathPDF.empty() || !co_await MayBeginAs(bookname) || !co_await PageLoader::Of(*this).MayLeave())
        co_return;
    const PdfLayout layout = togLandscape->Value()          ? PdfLayout::Spreads
                             : togLandscapeOnePage->Value() ? PdfLayout::LandscapeOnePage
                                                            : PdfLayout::Portrait;
    const auto draft = std::make_shared<Draft>(bookname);
    AddBookUI->Hide();
    const int pages = co_await PDF_ReadFile_IE(PathPDF, bookname, layout);
    if (!pages)
        co_return;
    draft->book._name = draft->bookName;
    draft->book._onePage = layout == PdfLayout::LandscapeOnePage;
    draft->book.SetPageCount(pages);
    draft->book.UsePagesAsCovers();
    PageLoader::Of(*this).Open(draft);
}

Answer<int> LoadPDF::PDF_ReadFile_IE(std::string pdf, std::string name, PdfLayout layout)
{
    UI_Manager& screen = *Get<UI_Manager>();
    const int pages =
        co_await RenderPdf(pdf, name, layout, [&](float part) { screen.ShowProgress("Converting PDF", part); });
    screen.HideProgress();
    if (!pages)
        TellUnreadablePdf();
    co_return pages;
}

// ---- a book that exists ----

Routine LoadPDF::OpenSelectedPreopenedBook()
{
    preOpenedBookAlert->Hide();
    AddBookUI->Hide();
    return OpenBook(bookname);
}

/// A folder of pictures without a record gets a new record. A record that can't be read is never overwritten.
Routine LoadPDF::OpenBook(std::string name)
{
    PageLoader& editor = PageLoader::Of(*this);
    if (!co_await editor.MayLeave())
        co_return;
    const auto draft = std::make_shared<Draft>(name);
    if (Files::Size(draft->RecordFile()) <= 0) {
        draft->book._name = name;
        draft->book.SetPageCount(draft->CountPictures());
        draft->book.UsePagesAsCovers();
    } else if (!draft->Load())
        co_return Tell("No data can be read from Text file");
    editor.Open(draft);
    if (!editor.HasPages())
        Tell("This book has no pages");
}

/// Guesses whether the new PDF has spreads, which are sheets with two facing pages. It has spreads if the old PDF had
/// them: then the book's second page is half as wide as the old PDF's second sheet. If the old PDF has only one or two
/// sheets, the new one has spreads if its second sheet is much wider than its cover.
static Answer<PdfLayout> LayoutOf(std::shared_ptr<Draft> draft, std::string newPdf)
{
    constexpr float Wider = 1.5f;
    const auto shape = [](Point size) { return size._x / size._y; };
    const std::vector<Point> sheets = co_await Pdf::PageSizes(newPdf);
    std::vector<Point> before = sheets;
    if (Files::Exists(draft->PdfFile()))
        before = co_await Pdf::PageSizes(draft->PdfFile());
    const Texture page = Texture::FromFile(Files::SystemPath(draft->Picture(1)));
    bool hasSpreads = false;
    if (before.size() > 2 && page)
        hasSpreads = shape(before[1]) > Wider * shape({float(page.Width()), float(page.Height())});
    else if (sheets.size() > 2 && draft->book._onePage == 0)
        hasSpreads = shape(sheets[1]) > Wider * shape(sheets[0]);
    co_return hasSpreads ? PdfLayout::Spreads : PdfLayout::Portrait;
}

/// Asks first if the new PDF has more or fewer pages than the book. The book keeps its number of pages, so it would
/// lack pages of the new PDF, or keep some of the old one.
static Answer<bool> MayReplacePages(int pages, std::string newPdf, PdfLayout layout)
{
    const int sheets = int((co_await Pdf::PageSizes(newPdf)).size());
    const int coming = layout == PdfLayout::Spreads && sheets > 1 ? 2 * sheets - 2 : sheets;
    if (sheets == 0 || coming == pages) // an unreadable PDF is reported later
        co_return true;
    const std::string last =
        coming > pages ? "The PDF's last pages won't be in it." : "The book's last pages keep their old pictures.";
    co_return co_await Ask(fmt::format("This PDF gives {} pages, and the book has {}. {} To have a book of just its "
                                       "pages, answer No, and take \"Add PDF\". Go on?",
                                       coming, pages, last),
                           "Another number of pages");
}

Routine LoadPDF::ReplacePDF()
{
    PageLoader& editor = PageLoader::Of(*this);
    const std::shared_ptr<Draft> draft = editor.OpenDraft();
    const int selectedPage = editor.PageNum();
    const std::string chosen = co_await ChooseFile("Open File", {"pdf"});
    if (chosen.empty())
        co_return;
    const PdfLayout layout = co_await LayoutOf(draft, chosen);
    if (!co_await MayReplacePages(draft->book.PageCount(), chosen, layout) ||
        !co_await PDF_ReadFile_IE(chosen, draft->bookName, layout))
        co_return;
    editor.Open(draft);
    editor.LoadPage(selectedPage);
}

Routine LoadPDF::DeletePDF()
{
    PageLoader& editor = PageLoader::Of(*this);
    const std::string folder = editor.OpenDraft() ? editor.OpenDraft()->Folder() : "";
    if (folder.empty() || !co_await Ask("Delete this book with its words and narrations from this computer", "Delete"))
        co_return;
    editor.Open(nullptr);
    if (!Files::Delete(folder) && Files::Exists(folder))
        Tell("The book can't be deleted, or not all of it. What is left is in " + Files::SystemPath(folder));
}

}
