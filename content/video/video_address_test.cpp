#include "content/video/vimeo_adapter.h"
#include "content/video/youtube_link.h"
#include <gtest/gtest.h>

TEST(VideoAddressTest, EveryFormOfAYoutubeLink)
{
    const std::pair<const char*, const char*> cases[] = {
        {"https://youtu.be/aB3-x_9", "aB3-x_9"},
        {"https://youtu.be/aB3-x_9?t=12", "aB3-x_9"},
        {"https://www.youtube.com/watch?v=aB3-x_9", "aB3-x_9"},
        {" https://www.youtube.com/watch?list=7&v=aB3-x_9&t=1\n", "aB3-x_9"},
        {"http://youtube.com/watch#v=aB3-x_9", "aB3-x_9"},
        {"https://www.youtube.com/embed/aB3-x_9", "aB3-x_9"},
        {"https://www.youtube.com/v/aB3-x_9?version=3", "aB3-x_9"},
        {"https://www.youtube.com/channel/12", ""},
        {"https://storage.school.test/videos/cow.mp4?v=2", ""},
        {"", ""},
    };
    for (const auto& [url, id] : cases) {
        std::string normalized;
        EXPECT_EQ(TryNormalizeYoutubeUrlLocal(url, normalized), *id != 0) << url;
        EXPECT_EQ(normalized, *id ? std::string("https://youtube.com/watch?v=") + id : "");
    }
}

TEST(VideoAddressTest, AnAdaptiveFilmIsKnownByItsNumber)
{
    for (const char* url : {"https://vimeo.com/channels/lessons/123456", "https://vimeo.com/123456", "123456"})
        EXPECT_EQ(VimeoAdapter::IdOf(url), "123456") << url;
    EXPECT_EQ(VimeoAdapter::IdOf("https://vimeo.com/lessons"), "");
}
