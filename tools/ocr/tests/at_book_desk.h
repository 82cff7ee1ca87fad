#pragma once
#include "engine/storage/files.h"
#include "tools/ocr/editor/page_loader.h"
#include "tools/tests/at_desk.h"

/// Base of tests of the book tool. At the start of each test, the tool has just been opened, and there are no books.
class BookTool : public AtDesk {
protected:
    void SetUp() override;

    static ocr::PageLoader& Editor() { return *FindObject("OCRTool")->Get<ocr::PageLoader>(); }
    static ocr::Book Saved(std::string name); // the record in the book's file
    static std::string Content(const std::string& file);
    // These two functions return the text of the open popup, and close it.
    static std::string Message();
    static std::string Question(std::string_view answer); // answer: the button to press, "First" or "Second"

    /// Makes a PDF of the first three pages of the school's sample book, which is about a duck.
    static std::string Duck(std::string name);
    /// Opens the book "duck", whose folder has pictures of its pages, but no record.
    static void OpenScans();
    static std::string Voice(int page);                                            // the file of a sample narration
    static std::string MakePdf(std::string name, std::vector<std::string> pages);  // pages: an SVG for each page
    static std::string Plain(int width, int height, std::string_view inside = ""); // an SVG for MakePdf

    /// Presses a button that asks for a file, and chooses this file.
    static void Choose(const std::string& file, std::string_view button);
    static void Import(const std::string& pdf, std::string_view layout = "Portrait");
    static void Work(std::string_view button); // presses the button, and waits until the progress bar is gone
    static void Narrate(int page);
    static void NameBook(std::string_view name); // renames the open book, under "Settings"
};
