#include "backend/client/servers.h"
#include "backend/tests/at_school.h"
#include "engine/net/http.h"
#include "engine/scene/data.h"
#include "engine/storage/files.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/screens/ui_manager.h"
#include "shell/uploads/file_uploader.h"

class UploadsTest : public AtSchool {
protected:
    Ref<Object> _ui = &Copy(*Packed("Prefabs/UIManager"), nullptr);
    FileUploader::Callback Hear()
    {
        return [this](const FileUploadResponse& response) {
            _heard += (response.success ? "yes: " : "no: ") + response.message + "\n";
        };
    }
    std::string _heard;
    ~UploadsTest() override { _ui->DestroyNow(); }
};

TEST_F(UploadsTest, APageOfABookReachesTheSchoolAtTheSecondTry)
{
    Servers servers = Servers::Current();
    servers._addresses["content management"] = _school._address;
    Servers::Use(servers);

    const std::string picture(300'000, 'p');
    Files::Write("Books/my%20tale/page-1.png", picture);
    Http::PretendOffline = true;
    FileUploader::ReadAndUploadFile(
        *_client, {"page-1.png", FileType::IMAGE, "", "OCRToolData/books_pages", "Books/my%20tale"}, "7", Hear());
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    EXPECT_EQ(_heard, "");
    Http::PretendOffline = false;
    UIManager::GetUI<NoInternetPopup>()->OnRetryPopup();
    RunUntil([this] { return !_heard.empty(); });
    EXPECT_EQ(_heard, "yes: Saved OCRToolData/books_pages/7_page-1.png\n");
    std::string sent;
    EXPECT_TRUE(Files::Read(_school.UploadFolder() + "/bucket/OCRToolData/books_pages/7_page-1.png", sent));
    EXPECT_EQ(sent.size(), picture.size());

    _heard.clear();
    FileUploader::ReadAndUploadFile(*_client, {"lost.png", FileType::IMAGE, "", "OCRToolData", "Books"}, Hear());
    RunUntil([this] { return !_heard.empty(); });
    EXPECT_EQ(_heard, "no: failed to read file data\n");
}
