#include "templates/reading_books/recording/tests/playing_recording.h"

namespace {

class ScanPhoto : public PlayingRecording {
protected:
    void Shoot(uint8_t red, std::string_view leaveBy = "Tick") const
    {
        ShowToCamera(red);
        Press("TakePhoto");
        PressAsLed("Shutter");
        leaveBy == "Tick" ? PressAsLed(leaveBy) : Press(leaveBy);
    }
    std::vector<int> RedsAtTheSchool() const // rounded to tens
    {
        std::vector<int> reds;
        for (const std::string& path : AtTheSchool("ScanPhoto_1", "IMAGE")) {
            std::string bytes;
            PixelBox photo;
            if (Files::Read(path, bytes) && ReadPicture(bytes, photo))
                reds.push_back((photo._rgba.end()[-4] + 5) / 10 * 10);
        }
        return reds;
    }
};

}

TEST_F(ScanPhoto, ThreePhotosArriveInTheirOrderAfterTheNetworkWasCut)
{
    Open("ScanPhoto_1");
    EXPECT_FALSE(Seen("Back"));
    EXPECT_FALSE(CanPress("Send"));
    Shoot(100);
    Shoot(150);
    Shoot(50, "Close");
    EXPECT_FALSE(Seen("2")) << "the cross forgets what is new";
    Shoot(200);
    Press("TakePhoto");
    Press("Shutter");
    Confirm("KEY_MAX_THREE_PIC_MESSAGE");
    Press("Close");

    Http::PretendOffline = true;
    Press("Send");
    BringNetworkBack();
    ExpectCompletion();
    EXPECT_EQ(RedsAtTheSchool(), (std::vector{100, 150, 200}));
    EXPECT_EQ(FilesOnDevice("ImgCache", "STD_"), 0u);
}

TEST_F(ScanPhoto, APhotoDeletedAfterAFailedTryIsNotSent)
{
    Open("ScanPhoto_1");
    Shoot(100);
    Shoot(200);
    _door.Say("student/asset", R"({"_statusCode": 500})");
    Press("Send");
    Confirm("KEY_SOMETHING_WRONG");
    EXPECT_TRUE(CanPress("Back"));

    Press("0");
    const Object& photo = *Seen("Photo");
    Hand::Pinch(Hand::Middle(photo), 200, 700);
    EXPECT_GT(photo.Scale()._x, 1.8f);
    Hand::Drag({900, 700}, {1300, 900});
    EXPECT_GT(Hand::Middle(photo)._y, 830);
    Press("Delete");
    EXPECT_FALSE(Input::AllowsSeveralTouches());
    EXPECT_FALSE(Seen("1"));
    Press("Send");
    ExpectCompletion();
    EXPECT_EQ(RedsAtTheSchool(), std::vector{200});
}

TEST_F(ScanPhoto, AChildWhoCantTakeAPhotoCanLeave)
{
    ShowToCamera(0);
    Open("ScanPhoto_1");
    Press("TakePhoto");
    Run(6);
    EXPECT_FALSE(CanPress("Shutter")) << "it sees only black";
    Press("Close");
    Press("Back");
    EXPECT_EQ(_reports, 1);

    DeviceCamera::UseFiles({Files::SystemPath("tone.wav")}); // never gives a picture
    Open("ScanPhoto_1");
    Press("TakePhoto");
    Confirm("KEY_NO_CAMERA_FOUND");
    Press("Back");
    EXPECT_EQ(_reports, 2);

    Permissions::SetAnswer(Permission::Camera, PermissionAnswer::Refused);
    Open("ScanPhoto_1");
    Press("TakePhoto");
    Press("Back");
    EXPECT_EQ(_reports, 3);
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
}
