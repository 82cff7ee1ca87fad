#include "content/inputs/reading_books_inputs.h"
#include "backend/client/qirel_client.h"
#include "content/inputs/ocr_book.h"
#include "core/vocabulary/storage_addresses.h"
#include <fmt/format.h>

static std::string NoPages(bool areNone) { return areNone ? "there are no pages" : ""; }

std::string ReadingTemplateInput::Fault() const { return NoPages(_readingInputs.empty()); }
std::string StaticTemplateInput::Fault() const { return NoPages(_paragraphs.empty()); }
std::string StaticToolTemplateInput::Fault() const { return NoPages(_staticPages.empty()); }

std::string ListeningTemplateInput::GetAudioUrl() const { return StorageAddresses::OfFile(_audioFileName); }
std::string ListeningTemplateInput::Fault() const { return _activityIds.empty() ? "nothing is asked" : ""; }

std::string InteractiveVideoInput::Fault() const
{
    const size_t count = _contentIds.size();
    if (_iconText.size() == count && _positions.size() == count && _triggerTime.size() == count)
        return {};
    return fmt::format("{} activities have {} texts, {} places and {} times", count, _iconText.size(),
                       _positions.size(), _triggerTime.size());
}

// ---- phonic books ----

engine::Point RichTextPosition::Anchors() const
{
    constexpr engine::Point Places[] = {{1, 1},    {0, 1},    {1, 0},    {0, 0},   {0.5f, 0.5f},
                                        {0, 0.5f}, {1, 0.5f}, {0.5f, 1}, {0.5f, 0}};
    const auto type = size_t(_anchorType);
    return type < std::size(Places) ? Places[type] : engine::Point{0.5f, 0.5f};
}

std::string PhonicBookPage::ImageUrl() const
{
    return StorageAddresses::OfFile(_imageFileName.empty() ? "Content_Thumbnails/Books/Ebook_01.jpg" : _imageFileName);
}

std::string PhonicBookData::Fault() const { return NoPages(_phonicBookPages.empty()); }
std::string PBookQuestionsInput::Fault() const { return NoPages(_questionsKeys.empty()); }
std::string PBookWordsInput::Fault() const
{
    return NoPages(_shortSoundKeys.empty() && _longSoundKeys.empty() && _wordsKeys.empty());
}

// ---- printed books ----

static std::string SharedFolder(std::string_view name)
{
    return QirelClient::GetBucketUrl(BuildType::Development) + "OCRToolData/" + std::string(name);
}

std::string ocr_book::PagesFolder() { return SharedFolder("books_pages"); }
std::string ocr_book::AudiosFolder() { return SharedFolder("books_audios"); }

std::string Interactive3DBooksOCRDataInput::Fault() const { return NoPages(pages.empty()); }
