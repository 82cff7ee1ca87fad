#include "tools/ocr/recognition/cloud_services.h"
#include "engine/net/http.h"
#include "engine/sound/clip.h"
#include "engine/storage/digests.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "tools/ocr/recognition/word_layout.h"
#include "tools/service/tool_settings.h"
#include <charconv>
#include <cmath>
#include <fmt/format.h>

namespace ocr {
namespace {

struct ServiceError {
    std::string message;
    DESCRIBE_RECORD(ServiceError, message)
};
struct AnnotateImageResponse {
    std::vector<EntityAnnotation> textAnnotations;
    std::optional<ServiceError> error; // about this one picture, in an answer that is good otherwise
    DESCRIBE_RECORD(AnnotateImageResponse, textAnnotations, error)
};
struct AnnotateImageResponses {
    std::vector<AnnotateImageResponse> responses;
    DESCRIBE_RECORD(AnnotateImageResponses, responses)
};

struct STTWord {
    std::string endTime; // "1.500s"
    DESCRIBE_RECORD(STTWord, endTime)
};
struct Alternative {
    std::vector<STTWord> words;
    DESCRIBE_RECORD(Alternative, words)
};
struct SpeechResult {
    std::vector<Alternative> alternatives;
    DESCRIBE_RECORD(SpeechResult, alternatives)
};
struct STTResult {
    std::vector<SpeechResult> results;
    std::optional<ServiceError> error;
    DESCRIBE_RECORD(STTResult, results, error)
};

constexpr const char* NotUnderstood = "the service gave no usable answer";

/// Sends a request to a recognition service. The address contains the secret key, so the address is never logged.
/// The text of the answer isn't logged either, because it may repeat the key.
Answer<HttpAnswer> Post(std::string service, std::string type, std::string body)
{
    const std::string apiKey = ToolSettings::Secret("Recognition");
    if (apiKey.empty())
        LogError("No API key. Please set your API key");
    HttpAnswer answer = co_await Http::Fetch({._address = ToolSettings::Address(service) + apiKey,
                                              ._method = "POST",
                                              ._headers = {{"Content-Type", type}},
                                              ._body = std::move(body)});
    if (!answer.IsGood())
        LogError("Error: {}", answer._error);
    co_return std::move(answer);
}

std::string FailureOf(const HttpAnswer& answer)
{
    if (answer._outcome == HttpOutcome::NoNetwork)
        return "there is no connection to the service";
    if (answer._status == 401 || answer._status == 403 || answer._body.find("API key") != std::string::npos)
        return "the service refused the key";
    return "the service answered with " + answer._error;
}

float SecondsIn(std::string_view offset)
{
    float seconds = 0;
    std::from_chars(offset.data(), offset.data() + offset.size(), seconds);
    return std::isfinite(seconds) ? seconds : 0;
}

}

Answer<GoogleVision_Service::Words> GoogleVision_Service::SendToVision(std::string pageBytes)
{
    const HttpAnswer answer = co_await Post("text recognition", "application/json; charset=UTF-8",
                                            R"({"requests":[{"image":{"content":")" + ToBase64(pageBytes) +
                                                R"("},"features":[{"type":"TEXT_DETECTION","maxResults":10}]}]})");
    if (!answer.IsGood())
        co_return Words{{}, FailureOf(answer)};
    AnnotateImageResponses read;
    if (!FromJson(answer._body, read) || (!read.responses.empty() && read.responses[0].error))
        co_return Words{{}, NotUnderstood};
    co_return read.responses.empty() ? Words{} : Words{FitchData(read.responses[0].textAnnotations), ""};
}

Answer<GoogleVision_Service::Words> GoogleVision_Service::SendToVision(Texture tex) { return SendToVision(tex.Png()); }

Answer<std::string> LoadImagAsBytes(std::string pagePath)
{
    const HttpAnswer answer = co_await Http::Fetch({._address = pagePath});
    const Texture picture = answer.IsGood() ? Texture::FromMemory(answer._body) : Texture();
    if (!picture)
        LogError("Faild to load Image: {}", answer._error);
    co_return picture ? picture.Png() : "";
}

Answer<GoogleSTT_Service::Times> GoogleSTT_Service::STTIE(std::string narrationFile)
{
    constexpr float LongestNarration = 60, BeforeItsEnd = 0.5f;
    const Clip narration = Clip::FromFile(Files::SystemPath(narrationFile));
    if (!co_await narration.Loaded())
        co_return Times{{}, "the narration can't be read"};
    if (narration.Seconds() > LongestNarration) {
        Log("Audio Length = {}", narration.Seconds());
        LogError("Audio is longer than the 1 minute limit.");
        co_return Times{{}, "Audio is longer than the 1 minute limit"};
    }
    const HttpAnswer answer =
        co_await Post("speech recognition", "application/json",
                      R"({"config":{"languageCode":"ar-XA","enableWordTimeOffsets":true,"model":"default",)"
                      R"("useEnhanced":true,"enableAutomaticPunctuation":true},"audio":{"content":")" +
                          ToBase64(ToWav(*narration.GetSamples())) + "\"}}");
    if (!answer.IsGood())
        co_return Times{{}, FailureOf(answer)};
    STTResult result;
    if (!FromJson(answer._body, result) || result.error)
        co_return Times{{}, NotUnderstood};
    Times heard;
    if (!result.results.empty() && !result.results[0].alternatives.empty())
        for (const STTWord& word : result.results[0].alternatives[0].words)
            heard.times.push_back(SecondsIn(word.endTime) - BeforeItsEnd);
    if (heard.times.empty())
        heard.failure = "no word was heard";
    co_return std::move(heard);
}

// ---- for a page of a book ----

Answer<Recognised> RecogniseWords(std::shared_ptr<Draft> draft, int page)
{
    std::string picture;
    if (!Files::Read(draft->Picture(page), picture) || picture.empty()) {
        LogError("No Image Data for image num = {}", page);
        co_return Recognised{"No Image Data", ""};
    }
    auto [words, failure] = co_await GoogleVision_Service::SendToVision(std::move(picture));
    if (failure.empty()) {
        draft->book.pages.at(size_t(page)).words = std::move(words);
        draft->SaveData();
    }
    co_return Recognised{failure, ""};
}

Answer<Recognised> RecogniseTimes(std::shared_ptr<Draft> draft, int page)
{
    if (!HasNarration(draft->book.pages.at(size_t(page))))
        co_return Recognised{};
    if (draft->book.pages[size_t(page)].words.empty())
        co_return Recognised{"its words have to be found first", ""};
    const auto [times, failure] = co_await GoogleSTT_Service::STTIE(draft->File(NarrationName(page)));
    if (!failure.empty())
        co_return Recognised{failure, ""};
    std::vector<WordInfo>& words = draft->book.pages.at(size_t(page)).words;
    const std::string heard = fmt::format("{} of {} words were heard", times.size(), words.size());
    const bool isShort = times.size() < words.size();
    // If the words have times already, don't replace only some of them: old and new times don't fit together.
    if (isShort && HasTimes(draft->book.pages[size_t(page)]))
        co_return Recognised{heard, ""};
    for (size_t n = 0; n < std::min(words.size(), times.size()); ++n)
        words[n].t = times[n];
    draft->SaveData();
    co_return Recognised{"", isShort ? heard : ""};
}

}
