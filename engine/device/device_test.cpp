#include "engine/core.h"
#include "engine/scene/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "pdf.h"
#include "program.h"
#include <gtest/gtest.h>
#include <unistd.h>

namespace {

/// Runs the test's routines.
class Teacher : public Component {
public:
    bool _isDone = false;
    Routine ReadBook(std::string file, std::vector<Point>* sizes, bool* isDrawn)
    {
        *sizes = co_await Pdf::PageSizes(file);
        *isDrawn = co_await Pdf::PageToPng(file, 1, 300, 400, "pages/page-1.png");
        _isDone = true;
    }
    Routine Wait(ProgramEnd* end, float mostSeconds)
    {
        std::vector<std::string> words{"sleep", "5"};
        *end = co_await RunProgram(std::move(words), mostSeconds);
        _isDone = true;
    }
    DESCRIBE(Teacher, Component, _isDone)
};
COMPONENT(Teacher);

class Device : public testing::Test {
protected:
    void SetUp() override
    {
        std::string folder = testing::TempDir() + "deviceXXXXXX";
        ASSERT_TRUE(mkdtemp(folder.data()));
        SetDataFolder(folder);
        World::Root();
        _teacher = &Make("Teacher", nullptr).Add<Teacher>();
    }
    void TearDown() override
    {
        if (_teacher)
            _teacher->Destroy();
        World::Frame(0);
        Files::Delete(DataFolder());
    }
    static void Frame()
    {
        while (Outside::IsUnderWay())
            usleep(1000);
        World::Frame(1 / 60.0);
    }
    void RunUntilDone()
    {
        for (int frame = 0; frame < 100 && !_teacher->_isDone; ++frame)
            Frame();
    }
    Ref<Teacher> _teacher;
};

/// Two pages, the second one with a black square.
std::string SmallPdf()
{
    const std::string objects[] = {
        "<</Type/Catalog/Pages 2 0 R>>",
        "<</Type/Pages/Count 2/Kids[3 0 R 4 0 R]/MediaBox[0 0 595 842]>>",
        "<</Type/Page/Parent 2 0 R>>",
        "<</Type/Page/Parent 2 0 R/MediaBox[0 0 300 400]/Contents 5 0 R>>",
        "<</Length 18>>stream\n50 50 200 200 re f\nendstream",
    };
    std::string text = "%PDF-1.4\n", places;
    int number = 0;
    for (const std::string& object : objects) {
        char place[24];
        std::snprintf(place, sizeof place, "%010zu 00000 n \n", text.size());
        places += place;
        text += std::to_string(++number) + " 0 obj" + object + "endobj\n";
    }
    const std::string start = std::to_string(text.size());
    return text + "xref\n0 6\n0000000000 65535 f \n" + places + "trailer<</Size 6/Root 1 0 R>>\nstartxref\n" + start +
           "\n%%EOF";
}

TEST_F(Device, PdfPagesBecomePictures)
{
    std::vector<Point> sizes;
    bool isDrawn = false;
    Files::Write("book.pdf", SmallPdf());
    _teacher->Start(_teacher->ReadBook("book.pdf", &sizes, &isDrawn));
    RunUntilDone();
    ASSERT_EQ(sizes.size(), 2u);
    EXPECT_EQ(sizes[0]._x, 595);
    EXPECT_TRUE(isDrawn);
    EXPECT_GT(Files::Size("pages/page-1.png"), 100);

    _teacher->_isDone = false;
    Files::Write("book.pdf", "%PDF-1.4\nthis is none");
    _teacher->Start(_teacher->ReadBook("book.pdf", &sizes, &isDrawn));
    RunUntilDone();
    EXPECT_TRUE(_teacher->_isDone);
    EXPECT_TRUE(sizes.empty());
    EXPECT_FALSE(isDrawn);
}

TEST_F(Device, ProgramsEndInTimeAndWithTheirOwner)
{
    ProgramEnd end;
    _teacher->Start(_teacher->Wait(&end, 0.1f));
    RunUntilDone();
    EXPECT_EQ(end._status, -1);
    _teacher->Start(_teacher->Wait(&end, 100));
    EXPECT_TRUE(Outside::IsUnderWay());
    _teacher->Destroy();
    EXPECT_FALSE(Outside::IsUnderWay());
}

}
