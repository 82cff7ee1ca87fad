#include "backend/requests/response_cache.h"
#include "backend/services/metadata_service.h"
#include "shell/boot/app_launcher.h"
#include "tests/real_names.h"
#include "tools/ocr/tests/at_book_desk.h"
#include "tools/synchronising/template_sync.h"

static constexpr const char* BooksFile = "JSONs/Interactive3DBooksOCRData.txt";

/// This test has to run after the book tool's other tests, because it leaves a child signed in.
class WithChild : public BookTool {};

TEST_F(WithChild, APublishedBookIsReadWithItsWordsLit)
{
    Choose(Duck("story"), "OneRun");
    Do("until Thumbnail1 showing");
    Narrate(1);
    Work("FindTimes/ThisPage");
    Do("tap Export");
    Message();
    NameBook(RealNames::TwoWords); // the maker corrects the name after the first export
    Do("tap Export");
    Question("First");
    Message();

    const std::string versions = Content("JSONs/TemplatesConfigV2.txt"), books = Content(BooksFile);
    CustomMenuItems::SeedFolder = DataFolder() + "Seeds";
    Do("scene ContentTester\nuntil ChooseFiles showing\ntap ChooseFiles\n"
       "tap Interactive3DBooksOCRData/Box\ntap Files/Top/Go\nwait 2\ntap Bar/Back\nwait 0.5");

    // A child's app still has the old files.
    Files::Write("JSONs/TemplatesConfigV2.txt", versions);
    Files::Write(BooksFile, books);
    QirelPromiseResolver::ClearData();
    Metadata().Initialize(*AppLauncher::instance()); // as at the app's next start
    Do("wait 2\nscene StartScene\nwait 3\nplay " + Saved(RealNames::TwoWords)._id);
    Do("until Listen showing\nwait 2\ntap Listen\nstroke 500 700 1800 700\nuntil WordBox showing\nwait 2.5\nexpect "
       "sound");
    EXPECT_GT(Seen("RightPage/Words").ChildCount(), 1u);
    Picture("child");
}
