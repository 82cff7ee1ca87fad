#pragma once
#include "backend/services/template_inputs.h"
#include "core/vocabulary/content_metadata.h"
#include "core/vocabulary/spoken_texts.h"
#include "engine/core.h"
#include "engine/storage/one_of.h"

namespace BackendResponse {
struct Assessment;
}
struct ThemeData;
struct ToolsBaseData;
struct StaticPageData;
struct InteractiveEbooksEditorData;
using ToolsRecord = engine::OneOf<ToolsBaseData, ToolsBaseData, StaticPageData, InteractiveEbooksEditorData>;

/// All that is known about content: what exists, what templates read, words, instructions, themes.
/// What it hands out stays in place for the whole run, unless said otherwise; none means that there is no such thing.
class IMetadataService {
public:
    virtual ~IMetadataService() = default;
    Event<> _initializationEvent; // ready
    Event<int> _onDownloadableCountUpdate;
    Event<int> _onDownloadedCountUpdate;
    virtual void Initialize(Component& context) = 0; // a component that lives for the whole run

    /// The school may have published one of these since the app started: then all that is known is brought up to date,
    /// and `learned` is called. Nobody hears of a failure, and nothing is asked about twice.
    virtual void LearnAbout(const std::vector<std::string>& contentIds, Action learned) = 0;

    virtual std::vector<const ContentMetadata*> GetContentMetadata(Function<bool(const ContentMetadata&)> test) = 0;
    virtual std::vector<const ContentMetadata*> GetContentMetadata(const std::vector<std::string>& contentIds) = 0;
    /// The service's own record: what is changed in it stays, for all. A play takes a copy.
    virtual ContentMetadata* GetContentMetadata(std::string_view contentId) = 0;
    ContentMetadata* GetContentMetadata(const char* contentId)
    {
        return GetContentMetadata(std::string_view(contentId));
    }
    virtual const std::vector<ContentMetadata>& _allContentList() = 0;

    /// The input of a template: GetTemplateMetadata<DashInput>(item). Templates may write into it.
    template <class T>
    T* GetTemplateMetadata(const ContentMetadata& item)
    {
        TemplateInputs* inputs = Inputs(item._contentType, []() -> TemplateInputs* { return new TemplateInputsOf<T>; });
        return inputs && &inputs->_record == &KindOf<T> ? static_cast<T*>(inputs->Find(item._id)) : nullptr;
    }
    template <class T>
    T* GetTemplateMetadata(std::string_view contentId)
    {
        const ContentMetadata* item = GetContentMetadata(contentId);
        return item ? GetTemplateMetadata<T>(*item) : nullptr;
    }
    /// Of an assessment of the assessment bank. None when there is none, or its questions can't be had.
    virtual void GetTemplateMetadata(const BackendResponse::Assessment* assessment,
                                     Function<void(const AssessmentInput*)> listener) = 0;

    virtual const std::vector<std::string>& _avatars() = 0;
    virtual AudibleTextInfo GetAudible(std::string_view id) = 0; // a placeholder with the id as its text
    virtual AudibleTextInfo GetPBAudible(std::string_view id) = 0;
    virtual const ActivityInstruction* GetActivityInstruction(std::string_view id) = 0;
    virtual const ActivityFeedback* GetFeedback(std::string_view id) = 0;
    virtual AssessmentQuestion GetAssessmentQuestion(std::string_view id) = 0;
    virtual const ThemeData* GetTheme(std::string_view id) = 0;
    virtual const ToolsBaseData* GetProductionToolsData(std::string_view id) = 0;
    virtual TextMap<ToolsRecord>& GetProductionToolsData() = 0; // the tools may write into it
    virtual void RefreshToolsData() = 0; // the same table holds what its file says again; old records stay readable

protected:
    /// The type's file, read at its first use; `make` gives the table to read it into.
    virtual TemplateInputs* Inputs(ContentType type, TemplateInputs* (*make)()) = 0;
};

IMetadataService& Metadata(); // the service that the app uses
