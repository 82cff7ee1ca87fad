#include "tools/ocr/tests/at_book_desk.h"
#include "engine/device/dialogs.h"
#include "engine/storage/digests.h"
#include "shell/screens/ui_manager.h"
#include <filesystem>
#include <fmt/format.h>

void BookTool::SetUp()
{
    if (UIManager::instance())
        UIManager::DestroyAllUIs();
    Do("scene OCRStart\nuntil AddPdf showing\nwait 0.1");
    Files::Delete("Books");
}

ocr::Book BookTool::Saved(std::string name)
{
    ocr::Draft draft{name};
    EXPECT_TRUE(draft.Load()) << name;
    return draft.book;
}

std::string BookTool::Content(const std::string& file)
{
    std::string bytes;
    EXPECT_TRUE(Files::Read(file, bytes)) << file;
    return bytes;
}

std::string BookTool::Message()
{
    Do("until Popup/Panel/Ok showing\nwait 0.6");
    const std::string message = TextOf("Popup/Panel/Message");
    Picture("message");
    Do("tap Popup/Panel/Ok\nwait 0.6");
    return message;
}

std::string BookTool::Question(std::string_view answer)
{
    Do("until ToolsQuitPopup showing\nwait 0.6");
    const std::string question = TextOf("ToolsQuitPopup/Popup/Panel/Message");
    Picture("question");
    Do(fmt::format("tap ToolsQuitPopup/Popup/Panel/{}\nwait 0.6", answer));
    return question;
}

static std::string OfSchool(const std::string& file) { return std::filesystem::absolute("school/" + file).string(); }

std::string BookTool::Duck(std::string name)
{
    std::vector<std::string> pages;
    for (int page = 0; page < 3; ++page) {
        const std::string png = Content(OfSchool(fmt::format("content/scanned/page-{}.png", page)));
        pages.push_back(Plain(
            576, 768, R"(<image width="576" height="768" href="data:image/png;base64,)" + ToBase64(png) + "\"/>"));
    }
    return MakePdf(name, pages);
}

void BookTool::OpenScans()
{
    for (int page = 0; page < 3; ++page)
        Files::Write(ocr::Draft{"duck"}.Picture(page), Content(OfSchool("content/scanned/" + ocr::PictureName(page))));
    Do("tap MyBooks\ntap Items/duck");
}

std::string BookTool::Voice(int page) { return OfSchool(fmt::format("files/worksheets/shy_duck/page-{}.mp3", page)); }

std::string BookTool::Plain(int width, int height, std::string_view inside)
{
    return fmt::format(
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="{0}pt" height="{1}pt" viewBox="0 0 {0} {1}">{2}</svg>)",
        width, height, inside);
}

std::string BookTool::MakePdf(std::string name, std::vector<std::string> pages)
{
    const std::string pdf = DataFolder() + name + ".pdf";
    std::string command = fmt::format("rsvg-convert -f pdf -o '{}'", pdf);
    for (size_t n = 0; n < pages.size(); ++n) {
        Files::Write(fmt::format("sheet{}.svg", n), pages[n]);
        command += fmt::format(" '{}sheet{}.svg'", DataFolder(), n);
    }
    EXPECT_EQ(std::system(command.c_str()), 0);
    return pdf;
}

void BookTool::Choose(const std::string& file, std::string_view button)
{
    Dialogs::AnswerNext({file});
    Do(fmt::format("tap {}\nwait 0.3", button));
}

void BookTool::Work(std::string_view button)
{
    Do(fmt::format("tap {}\nwait 0.1\nuntil Progress gone\nwait 0.1", button));
}

void BookTool::Import(const std::string& pdf, std::string_view layout)
{
    Do("tap AddPdf");
    Choose(pdf, "Browse");
    Do(fmt::format("tap Layout/{}", layout));
    Picture("add");
    Do("tap AddBook/Panel/Apply\nwait 0.1\nuntil LoadingUI gone\nuntil Progress gone\nwait 0.1");
}

void BookTool::Narrate(int page)
{
    Editor().LoadPage(page);
    Choose(Voice(page), "Attach");
    Do("until Timeline showing");
}

void BookTool::NameBook(std::string_view name)
{
    Do("tap ShowSettings");
    Fill("BookTitle/Control", name);
    Do("tap Settings/Panel/Apply\nuntil Settings gone\nwait 0.3");
}
