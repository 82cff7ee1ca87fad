#pragma once
#include "engine/scene/needed.h"
#include "tools/ocr/book/pdf_pages.h"

namespace engine {
class Button;
class InputField;
class Text;
class Toggle;
}

namespace ocr {

/// Makes a new book from a PDF, and opens books. It can also delete the open book, or replace its PDF.
class LoadPDF final : public Component {
public:
    Routine OpenBook(std::string name);
    void Propose(std::string pdf); // opens the form for a new book, with this PDF and its name filled in
    /// Makes the book's pages from a PDF. Returns the number of pages. If this fails, shows a message and returns 0.
    Answer<int> PDF_ReadFile_IE(std::string pdf, std::string name, PdfLayout layout);

private:
    void ShowAddBook();
    Routine PDF_Select();
    void Accept(std::string pdf);
    Answer<bool> MayBeginAs(std::string name);
    Routine PDF_Insert();
    Routine OpenSelectedPreopenedBook();
    Routine ReplacePDF();
    Routine DeletePDF();

    Needed<Object> AddBookUI, sameBookAlert, preOpenedBookAlert;
    Needed<Text> pdfName;
    Needed<InputField> _name;
    Needed<Button> _insert;
    Needed<Toggle> portrait, togLandscape, togLandscapeOnePage;
    std::string PathPDF;  // empty until the user has chosen a PDF
    std::string bookname; // the name that was typed last

    DESCRIBE(LoadPDF, Component, AddBookUI, sameBookAlert, preOpenedBookAlert, pdfName, _name, _insert, portrait,
             togLandscape, togLandscapeOnePage, ShowAddBook, PDF_Select, PDF_Insert, OpenSelectedPreopenedBook,
             ReplacePDF, DeletePDF)
};

}
