#pragma once
#include "engine/storage/files.h"
#include "tools/ocr/editor/page_loader.h"
#include "tools/tests/at_desk.h"

/// The book tool, freshly opened and without books.
class BookTool : public AtDesk {
protected:
    void SetUp() override;

    static ocr::PageLoader& Editor() { return *FindObject("OCRTool")->Get<ocr::PageLoader>(); }
    static ocr::Book Saved(std::string name); // as stored in its file
    static std::string Content(const std::string& file);
    // These return the text of the popup, and close the popup.
    static std::string Message();
    static std::string Question(std::string_view answer); // answer: the button to press, "First" or "Second"

    static std::string Duck(std::string name); // a PDF of the first three pages of the school's sample book
    static void OpenScans();                   // opens the book "duck", whose folder has these pages, but no record
    static std::string Voice(int page);        // the file of a sample narration
    static std::string MakePdf(std::string name, std::vector<std::string> pages);  // each page an SVG
    static std::string Plain(int width, int height, std::string_view inside = ""); // an SVG for MakePdf

    static void Choose(const std::string& file, std::string_view button); // presses the button that asks for a file
    static void Import(const std::string& pdf, std::string_view layout = "Portrait");
    static void Work(std::string_view button); // presses the button, and waits until the progress bar is gone
    static void Narrate(int page);
    static void NameBook(std::string_view name); // renames the open book, under "Settings"
};
