#include "engine/storage/files.h"
#include "shell/popups/qirel_utility.h"
#include "templates/reading_books/recording/camera_preview.h"
#include "templates/reading_books/recording/unsent_file.h"
#include <gtest/gtest.h>

using namespace recording;

TEST(Recording, PicturesAreSetUpright)
{
    using enum Orientation;
    const struct {
        bool _isFront, _isTurned;
        Orientation _held;
        std::string _pixels; // of "abc" below "def"
    } cases[] = {
        {true, true, Portrait, "defabc"},          {true, false, PortraitTurned, "fedcba"},
        {true, true, LandscapeTurned, "fedcba"},   {true, true, Landscape, "abcdef"},
        {false, false, LandscapeTurned, "fedcba"}, {false, true, Portrait, "fedcba"},
        {false, false, Portrait, "abcdef"},
    };
    const auto bytes = [](std::string_view pixels) {
        std::vector<uint8_t> rgba;
        for (const char pixel : pixels)
            rgba.insert(rgba.end(), {uint8_t(pixel), 1, 2, 3});
        return rgba;
    };
    for (const auto& row : cases) {
        PixelBox picture{3, 2, bytes("abcdef")};
        Flip(picture, FilmCorrection(row._isFront, row._isTurned, row._held));
        EXPECT_EQ(picture._rgba, bytes(row._pixels)) << "case " << &row - cases;
    }
}

TEST(Recording, NothingUnsentOutlivesTheAppOrTheChildsStay)
{
    for (const Action& end : {Action([] { Make("Before", nullptr).Add<UnsentFilesBefore>(); }),
                              Action([] { QirelUtility::_studentForgotten.Raise(); })}) {
        for (const char* file :
             {"AudioCache/1_Reading_1_5.mp3", "AudioCache/1_Reading_1_5.wav", "AudioCache/httpschoolcatmp3",
              "Speaking/7.mp4", "ImgCache/STD_1.jpg", "ImgCache/cat.png"})
            ASSERT_TRUE(Files::Write(file, "x"));
        end();
        for (const char* file :
             {"AudioCache/1_Reading_1_5.mp3", "AudioCache/1_Reading_1_5.wav", "Speaking", "ImgCache/STD_1.jpg"})
            EXPECT_FALSE(Files::Exists(file)) << file;
        EXPECT_TRUE(Files::Exists("AudioCache/httpschoolcatmp3") && Files::Exists("ImgCache/cat.png"));
    }
}

TEST(Recording, AnIdCantLeadOutOfItsFolder) { EXPECT_EQ(ForFileName("../R-1_a/\u00e9 .x"), "R-1_ax"); }
