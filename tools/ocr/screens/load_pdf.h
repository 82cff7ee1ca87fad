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

/// Makes a book from a PDF, opens books, and replaces the open book's PDF or deletes the book.
class LoadPDF final : public Component {
public:
    Routine OpenBook(std::string name);
    void Propose(std::string pdf); // opens the form for a new book, in which the maker can change its name
    /// Returns the number of pages. After an error it returns 0, and has told the maker.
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
    std::string PathPDF;  // empty until the maker has chosen a PDF
    std::string bookname; // as it was typed last

    DESCRIBE(LoadPDF, Component, AddBookUI, sameBookAlert, preOpenedBookAlert, pdfName, _name, _insert, portrait,
             togLandscape, togLandscapeOnePage, ShowAddBook, PDF_Select, PDF_Insert, OpenSelectedPreopenedBook,
             ReplacePDF, DeletePDF)
};

}
