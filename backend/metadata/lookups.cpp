#include "backend/metadata/metadata_files.h"
#include "backend/metadata/metadata_service_impl.h"
#include "backend/requests/dispatch.h"
#include "backend/requests/requests.h"
#include "backend/services/student_service.h"
#include "core/extensions/strings.h"
#include "core/vocabulary/storage_addresses.h"
#include <algorithm>
#include <charconv>

using namespace MetadataFiles;

// ---- content ----

std::vector<const ContentMetadata*> MetadataServiceImpl::GetContentMetadata(Function<bool(const ContentMetadata&)> test)
{
    std::vector<const ContentMetadata*> found;
    for (const ContentMetadata& content : _allContentList())
        if (test(content))
            found.push_back(&content);
    return found;
}

std::vector<const ContentMetadata*> MetadataServiceImpl::GetContentMetadata(const std::vector<std::string>& contentIds)
{
    std::vector<const ContentMetadata*> found;
    for (const std::string& id : contentIds)
        if (const auto entry = _contentMetadataMap.find(Trimmed(id)); entry != _contentMetadataMap.end())
            found.push_back(entry->second);
    return found;
}

ContentMetadata* MetadataServiceImpl::GetContentMetadata(std::string_view contentId)
{
    if (contentId.empty())
        Log("Null content ID passed!");
    const auto entry = _contentMetadataMap.find(Trimmed(contentId));
    return contentId.empty() || entry == _contentMetadataMap.end() ? nullptr : entry->second;
}

const std::vector<ContentMetadata>& MetadataServiceImpl::_allContentList()
{
    static const std::vector<ContentMetadata> none;
    return _contentsMetadata.empty() ? none : _contentsMetadata.back();
}

// ---- inputs of templates ----

TemplateInputs* MetadataServiceImpl::Inputs(ContentType type, TemplateInputs* (*make)())
{
    if (const auto kept = _templateCache.find(type); kept != _templateCache.end())
        return kept->second.get();
    const std::string name(NameOfType(type));
    const std::string text = ReadCopy(name);
    std::unique_ptr<TemplateInputs> inputs(make());
    std::string error;
    if (!inputs->Read(text, &error)) {
        LogError("{}: {}", name, error);
        // If the file is valid, the caller has asked for the wrong type of record. Only a broken file is restored.
        if (IsValid(name, text) || !(inputs.reset(make()), inputs->Read(Restore(name), nullptr)))
            return nullptr;
    }
    return (_templateCache[type] = std::move(inputs)).get();
}

/// Returns the child's number for the request in GetTemplateMetadata(): the profile's `_id` or, if that isn't a number,
/// the student number.
static int64_t NumberOf(const Profile& profile)
{
    int64_t number = 0;
    const char* end = profile._id.data() + profile._id.size();
    const auto [last, error] = std::from_chars(profile._id.data(), end, number);
    return error == std::errc() && last == end ? number : profile._studentId;
}

void MetadataServiceImpl::GetTemplateMetadata(const BackendResponse::Assessment* assessment,
                                              Function<void(const AssessmentInput*)> listener)
{
    const std::optional<Profile>& student = School()._currentStudent;
    if (!assessment || !student) {
        LogError("No assessment of the bank is open");
        return listener(nullptr);
    }
    AssessmentInput input;
    input._id = assessment->_assessmentId;
    input._learningType = LearningType::ACTIVITY;
    input._assessmentType = AssessmentType::ASSESSMENT_BANK;
    input._difficultyLevel = int32_t(assessment->_difficultyLevel);
    input._grade = std::to_string(assessment->_gradeId);

    const auto hear = [input, listener](const ResponseMessage<BackendResponse::AssessmentEntity>& answer) {
        if (!answer.IsGood() || !answer._entity)
            return listener(nullptr);
        AssessmentInput complete = input;
        for (const auto& question : answer._entity->_questions)
            complete._assesmentQuestions.push_back(
                {question._questionAssociationId, question._questionId, question._status, question._contentTypeId});
        listener(&complete);
    };
    Backend::Dispatch(Requests::AssessmentQuestions::GetABAssessmentQuestions(NumberOf(*student), input._id), hear);
}

// ---- words, texts and themes ----

template <class T>
static TextMap<T>& Loaded(std::unique_ptr<TextMap<T>>& table, STANDALONE_METAFILES file)
{
    if (!table)
        table = std::make_unique<TextMap<T>>(Read<TextMap<T>>(EnumName(file)));
    return *table;
}

/// Whether this is a key, such as LTRS0401. Any other id may itself be the text to show.
static bool IsKey(std::string_view id)
{
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    const auto isCapital = [](char c) { return c >= 'A' && c <= 'Z'; };
    return std::ranges::count_if(id, isDigit) > 1 && std::ranges::count_if(id, isCapital) > 1 &&
           std::ranges::all_of(id, [&](char c) { return isDigit(c) || isCapital(c) || c == '_'; });
}

static AudibleTextInfo WordOf(const TextMap<AudibleTextInfo>& words, std::string_view id)
{
    id = Trimmed(id); // ids are typed by hand
    if (const AudibleTextInfo* word = words.Find(id))
        return *word;
    AudibleTextInfo missing = AudibleTextInfo::DEFAULT_AUDIBLE();
    if (IsKey(id))
        LogError("there is no word {}", id); // a child shouldn't see the key
    else
        missing._letters = id;
    return missing;
}

AudibleTextInfo MetadataServiceImpl::GetAudible(std::string_view id)
{
    return WordOf(Loaded(_audibles, STANDALONE_METAFILES::Audibles), id);
}

AudibleTextInfo MetadataServiceImpl::GetPBAudible(std::string_view id)
{
    return WordOf(Loaded(_pbAudibles, STANDALONE_METAFILES::PBAudibles), id);
}

const ActivityInstruction* MetadataServiceImpl::GetActivityInstruction(std::string_view id)
{
    return Loaded(_activityInstructions, STANDALONE_METAFILES::Instructions).Find(id);
}

const ActivityFeedback* MetadataServiceImpl::GetFeedback(std::string_view id)
{
    ActivityFeedback* feedback = Loaded(_feedbacks, STANDALONE_METAFILES::Feedbacks).Find(id);
    if (!feedback || feedback->IsFormatted)
        return feedback;
    if (feedback->feedbackObjType == FeedbackObjType::AUDIBLE) {
        const AudibleTextInfo word = GetAudible(feedback->_text);
        feedback->_text = word._letters;
        feedback->_audioName = word._audioUrl;
        feedback->_imageName = word._imageUrl;
    }
    feedback->IsFormatted = true;
    return feedback;
}

AssessmentQuestion MetadataServiceImpl::GetAssessmentQuestion(std::string_view id)
{
    const auto& questions = Loaded(_assessmentQuestions, STANDALONE_METAFILES::AssessmentQuestion);
    if (const AssessmentQuestion* question = questions.Find(id))
        return *question;
    return {"question data is missing", "Qirelora-VO/WORDS-MP3/Letter01Alef.mp3", "", "", ""};
}

const ThemeData* MetadataServiceImpl::GetTheme(std::string_view id)
{
    return Loaded(_themes, STANDALONE_METAFILES::TemplatesThemes).Find(id);
}

// ---- what the authoring tools made ----

static TextMap<ToolsRecord> ReadToolsData()
{
    const std::string_view name = EnumName(STANDALONE_METAFILES::ProductionToolsData);
    auto records = Read<TextMap<ToolsRecord>>(name);
    for (const auto& [id, record] : Read<TextMap<FilesOfRecord>>(name))
        for (const auto& [file, version] : record._fileVersions)
            StorageAddresses::FileVersions[file] = version;
    return records;
}

TextMap<ToolsRecord>& MetadataServiceImpl::GetProductionToolsData()
{
    if (!_productionToolsData)
        _productionToolsData = std::make_unique<TextMap<ToolsRecord>>(ReadToolsData());
    return *_productionToolsData;
}

const ToolsBaseData* MetadataServiceImpl::GetProductionToolsData(std::string_view id)
{
    const ToolsRecord* record = GetProductionToolsData().Find(id);
    return record ? record->Get() : nullptr;
}

void MetadataServiceImpl::RefreshToolsData()
{
    if (!_productionToolsData)
        return;
    _formerToolsData.push_back(std::move(*_productionToolsData));
    *_productionToolsData = ReadToolsData();
}
