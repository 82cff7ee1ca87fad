#include "backend/pdf/pdf_download_handler.h"
#include "engine/net/http.h"
#include "engine/net/test_server.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include <gtest/gtest.h>

TEST(Pdf, IsKeptOnceAndOnlyIfItIsOne)
{
    std::string folder = testing::TempDir() + "pdfXXXXXX";
    SetDataFolder(mkdtemp(folder.data()));
    std::string body = "<html>sorry</html>";
    TestServer school([&](const TestServer::Request&) { return TestServer::Answer(200, body); });
    auto& worksheets = Make("Worksheets", nullptr).Add<PdfDownloadHandler>();
    std::string heard;
    const auto get = [&](const std::string& path) {
        worksheets.GetPdf(school.Address(path), [&](bool isHere) { heard += isHere ? "here " : "failed "; });
        while (Http::UnderWay()) {
            Http::WaitForNews(0.01f);
            World::Frame(1 / 60.0);
        }
    };
    get("/worksheets/01.pdf");
    EXPECT_TRUE(Files::List(PdfDownloadHandler::PdfDirectory()).empty());
    body = "%PDF-1.4 and so on";
    for (const char* path : {"/worksheets/01.pdf", "/worksheets/01.pdf", "/worksheets/02.PDF", "/worksheets/02.PDF"})
        get(path);
    EXPECT_EQ(heard, "failed here here ");
    EXPECT_EQ(Files::List(PdfDownloadHandler::PdfDirectory()), (std::vector<std::string>{"01.pdf", "02.pdf"}));
    worksheets.Owner().DestroyNow();
    Files::Delete(DataFolder());
}
