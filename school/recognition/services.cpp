#include "school/recognition/services.h"
#include "engine/core.h"
#include "engine/storage/digests.h"
#include "engine/storage/json.h"
#include "school/recognition/reading.h"
#include "school/recognition/spoken_words.h"
#include <fmt/format.h>
#include <fmt/ranges.h>

namespace school {
namespace {

struct Attachment {
    std::string content; // in Base64
    DESCRIBE_RECORD(Attachment, content)
};
struct Wish {
    Attachment image, audio;
    DESCRIBE_RECORD(Wish, image, audio)
};
struct Wishes {
    std::vector<Wish> requests;
    DESCRIBE_RECORD(Wishes, requests)
};

constexpr std::string_view Unknown = "???"; // a word that wasn't recognised; clients would ignore a single "?"

ServiceAnswer Error(int status, std::string_view message)
{
    return {status, fmt::format(R"({{"error":{{"code":{},"message":"{}"}}}})", status, message)};
}

std::string Annotation(const std::string& text, const Area& area)
{
    return fmt::format(R"({{"description":{0},"boundingPoly":{{"vertices":)"
                       R"([{{"x":{1},"y":{2}}},{{"x":{3},"y":{2}}},{{"x":{3},"y":{4}}},{{"x":{1},"y":{4}}}]}}}})",
                       ToJson(text), area._left, area._top, area._right, area._bottom);
}

/// Returns the words in the cloud service's format, which begins with the whole text. Clients ignore words of one
/// letter. Therefore, a recognised text that is too short is replaced with `Unknown`.
std::string Annotations(const std::vector<Area>& words, std::vector<std::string> texts, const Area& page)
{
    constexpr size_t TwoLetters = 4; // bytes
    for (std::string& text : texts)
        if (text.size() < TwoLetters)
            text = Unknown;
    std::string all = Annotation(fmt::format("{}", fmt::join(texts, " ")), page);
    for (size_t n = 0; n < words.size(); ++n)
        all += "," + Annotation(texts[n], words[n]);
    return words.empty() ? "{}" : R"({"textAnnotations":[)" + all + "]}";
}

}

ServiceAnswer AnnotateImages(const std::string& request)
{
    Wishes wishes;
    if (!FromJson(request, wishes))
        return Error(400, "Invalid JSON payload.");
    std::vector<std::string> responses;
    for (const Wish& wish : wishes.requests) {
        std::string png;
        const std::optional<GreyPage> page = FromBase64(wish.image.content, png) ? ReadGreyPage(png) : std::nullopt;
        if (!page)
            return Error(400, "Bad image data.");
        const std::vector<Area> words = FindWords(*page);
        const auto texts = ReadWords(*page, words);
        if (!texts)
            return Error(503, "Tesseract with its Arabic data can't be run.");
        responses.push_back(Annotations(words, *texts, {0, 0, page->_width, page->_height}));
    }
    return {200, fmt::format(R"({{"responses":[{}]}})", fmt::join(responses, ","))};
}

ServiceAnswer RecognizeSpeech(const std::string& request)
{
    Wish wish;
    std::string wav;
    const auto words =
        FromJson(request, wish) && FromBase64(wish.audio.content, wav) ? FindSpokenWords(wav) : std::nullopt;
    if (!words)
        return Error(400, "Bad audio data.");
    if (words->empty())
        return {200, "{}"};
    std::vector<std::string> entries;
    for (const SpokenWord& word : *words)
        entries.push_back(fmt::format(R"({{"startTime":"{:.3f}s","endTime":"{:.3f}s","word":"{}"}})", word._start,
                                      word._end, Unknown));
    return {200, fmt::format(R"({{"results":[{{"alternatives":[{{"words":[{}]}}]}}]}})", fmt::join(entries, ","))};
}

ServiceAnswer RefuseKey() { return Error(403, "API key not valid."); }

}
