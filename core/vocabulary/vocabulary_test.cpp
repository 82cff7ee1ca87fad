#include "core/vocabulary/bundle_request.h"
#include "core/vocabulary/content_metadata.h"
#include "core/vocabulary/error_type.h"
#include "core/vocabulary/new_types.h"
#include "core/vocabulary/storage_addresses.h"
#include <algorithm>
#include <cctype>
#include <gtest/gtest.h>
#include <set>

using enum ContentType;

TEST(Vocabulary, EveryTypeOfContentIsKnownForWhatItIs)
{
    const std::set<int> needBundle{1, 3, 4, 5, 6, 7, 8, 9, 10, 12, 55};
    const std::set<int> cardless{7, 10, 17, 29, 30, 33, 35, 40, 46, 47, 48, 51, 53, 54, 55, 56, 57};
    int files = 0;
    for (int number = 1; number <= 57; ++number) {
        const ContentType type{number};
        SCOPED_TRACE(number);
        EXPECT_EQ(NeedsBundle(type), needBundle.contains(number));
        EXPECT_EQ(PlaysInTemplateScene(type), number >= 14 && number != 55);
        EXPECT_EQ(NameOfType(type).empty(), number == 17 || number == 56);
        const int cards = isContentTypeVideo(type) + isContentTypeBook(type) + isContentTypePractice(type) +
                          isContentTypeLesson(type);
        EXPECT_EQ(cards, cardless.contains(number) ? 0 : 1);
        files += HasTemplateFile(type);
    }
    EXPECT_EQ(files, 39);
    EXPECT_EQ(TypesWithTemplateFile().size(), 39u);
    EXPECT_EQ(NameOfType(TypesWithTemplateFile().back()), "Interactive3DBooksOCRData");
    EXPECT_FALSE(HasTemplateFile(EnE) || HasTemplateFile(GRBook) || HasTemplateFile(MiniGames));
    EXPECT_TRUE(NeedsBundle(ContentType(0)) && NeedsBundle(ContentType(100)));

    constexpr ContentType New{58};
    EXPECT_FALSE(HasTemplateFile(New));
    AddType(New, "Rhymes");
    EXPECT_TRUE(HasTemplateFile(New));
    EXPECT_EQ(NameOfType(New), "Rhymes");
}

TEST(Vocabulary, BundleIsNamedByPictureOrAddress)
{
    const struct {
        ContentType type;
        const char *url, *thumb, *bundle;
    } cases[] = {
        {MCQ, "https://s/a/file", "https://s/t/mcq_b", "mcq_b"},
        {EnE, "https://s/a/file", "https://s/t/x", "file"},
        {MCQ, "https://s/a/file", "", "file"},
        {Ebook, "", "https://s/t/x", ""},
        {Ebook, "plain", "", "plain"},
        {Ebook, "https://s/a/", "", ""},
    };
    for (const auto& c : cases) {
        ContentMetadata item("id", c.type, c.url);
        item._thumbUrl = c.thumb;
        EXPECT_EQ(item.getBundleName(), c.bundle) << c.url;
    }
    StorageAddresses::BundlesUrl = "http://here/bundles/";
    ContentMetadata item("id", Ebook, "https://s/a/file");
    EXPECT_EQ(GetABRequest(item).ToString(),
              "_id = file\t_url = http://here/bundles/file\t_hash = 00000000000000000000000000000000");
    item._androidHash = "0f";
    EXPECT_EQ(GetABRequest(item)._hash, "0f");
    EXPECT_TRUE(GetABRequest(item) == GetABRequest({"other", Ebook, "https://t/file"}));
}

TEST(Vocabulary, ItemsAreEqualByTheirId)
{
    const ContentMetadata a("one", Ebook, "x"), b("one", Video, "y");
    ContentMetadata none;
    none._id.clear();
    EXPECT_TRUE(a == b);
    EXPECT_FALSE(none == none);
}

TEST(Vocabulary, AddressesMoveToTheBucketInUse)
{
    StorageAddresses::BucketUrl = "http://here/bucket/";
    EXPECT_EQ(ToCloudFrontURL("https://old/a.png"), "https://old/a.png");
    StorageAddresses::FormerBucketUrl = "https://old/";
    EXPECT_EQ(ToCloudFrontURL("https://old/a.png"), "http://here/bucket/a.png");
    EXPECT_EQ(StorageAddresses::OfFile("a/b.png"), "http://here/bucket/a/b.png");
    EXPECT_EQ(StorageAddresses::OfFile(""), "");
    StorageAddresses::FileVersions["a/b.png"] = "2";
    EXPECT_EQ(StorageAddresses::OfFile(" a/b.png "), "http://here/bucket/a/b.png?v=2");

    static int asked = 0;
    StorageAddresses::TransformUrlToActiveBucket = [](std::string_view url) {
        return ++asked, "moved " + std::string(url);
    };
    ContentMetadata item;
    item._thumbUrl = "t.png";
    EXPECT_EQ(item.RelativeThumbUrl(), "moved t.png");
    EXPECT_EQ(item.RelativeThumbUrl(), "moved t.png");
    EXPECT_EQ(asked, 1);
}

TEST(Vocabulary, ErrorsAreFlags)
{
    const ErrorType both = ErrorType::NoNetwork | ErrorType::HttpError;
    EXPECT_TRUE(IsErrorNetwork(both) && IsErrorHttp(both) && !IsErrorNone(both));
}

/// If you ever find two addresses that get the same file name, add them to this list.
TEST(Vocabulary, EachAddressIsKeptInAFileOfItsOwn)
{
    const std::string addresses[] = {
        "https://a.b/\u0639\u064e\u0644\u064e\u0645.png", // picture of a flag; the next name has other vowel marks
        "https://a.b/\u0639\u0650\u0644\u0652\u0645.png", // a microscope
        "https://a.b/book-1-11.mp3",
        "https://a.b/book-11-1.mp3",
        "https://a.b/Cat.png",
        "https://a.b/cat.png",
        "https://a.b/cat-v2.png",
        "https://a.b/" + std::string(300, 'a') + "1.png",
        "https://a.b/" + std::string(300, 'a') + "2.png",
    };
    std::set<std::string> files;
    for (const std::string& address : addresses) {
        std::string name = NoCrap(address);
        EXPECT_LT(name.size(), 100u);
        std::ranges::transform(name, name.begin(), [](char letter) { return char(std::tolower(letter)); });
        EXPECT_TRUE(files.insert(name).second) << address;
    }
    EXPECT_EQ(NoCrap(""), "");
}
