#include "core/vocabulary/storage_addresses.h"
#include "engine/storage/files.h"
#include "shell/popups/qirel_utility.h"
#include "templates/reading_books/recording/camera_preview.h"
#include "templates/reading_books/recording/unsent_file.h"
#include <algorithm>
#include <gtest/gtest.h>

using namespace recording;

TEST(Recording, PicturesAreSetUpright)
{
    using enum Orientation;
    const struct {
        bool _isFront, _isTurned;
        Orientation _held;
        std::string _pixels; // the result for a picture with "abc" in the lower row and "def" in the upper row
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
    const std::string fetched[] = {"AudioCache/" + NoCrap("https://school/cat.mp3"),
                                   "ImgCache/" + NoCrap("https://school/cat.png")};
    const std::string others[] = {"AudioCache/1_Reading_1_5.mp3", "AudioCache/1_Reading_1_5.wav", "Speaking/7.mp4",
                                  // The last name is the one that an older version of the app gave to cat.png.
                                  "ImgCache/STD_1.jpg", "ImgCache/httpsschoolcatpng"};
    for (const Action& end : {Action([] { Make("Before", nullptr).Add<UnsentFilesBefore>(); }),
                              Action([] { QirelUtility::_studentForgotten.Raise(); })}) {
        for (const auto& file : fetched)
            ASSERT_TRUE(Files::Write(file, "x"));
        for (const auto& file : others)
            ASSERT_TRUE(Files::Write(file, "x"));
        end();
        EXPECT_TRUE(std::ranges::all_of(fetched, &Files::Exists));
        EXPECT_TRUE(std::ranges::none_of(others, &Files::Exists));
    }
}

TEST(Recording, AnIdCantLeadOutOfItsFolder) { EXPECT_EQ(ForFileName("../R-1_a/\u00e9 .x"), "R-1_ax"); }
