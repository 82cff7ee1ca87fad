#include "tools/synchronising/media_validation.h"
#include "core/vocabulary/spoken_texts.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/storage/text_map.h"
#include "shell/boot/app_launcher.h"
#include "tools/service/tool_settings.h"
#include "tools/synchronising/sync_report.h"
#include "tools/synchronising/template_sync.h"

namespace CustomMenuItems {

std::string BucketUrl() { return ToolSettings::Address("media bucket"); }

Routine CheckFileAvailability(std::string address, Function<void(bool)> callback)
{
    const HttpAnswer answer = co_await Http::Fetch({._address = address, ._method = "HEAD"});
    if (answer.IsGood())
        Log("file is available : {}", address);
    else
        LogError("Error While Getting file: {}", address);
    if (callback)
        callback(answer.IsGood());
}

/// Describes a member of `Record` that contains the path of a sound or picture, and collects the missing files.
template <class Record>
struct Medium {
    std::string Record::* _path;
    std::string _listLabel;
    std::string _reportLabel{}; // empty: a missing one is only listed at the end
    std::vector<std::string> _missing{};
};

template <class Record>
static Routine Validate(std::string name, std::vector<Medium<Record>> media)
{
    std::string text;
    if (!Files::Read(SeedPath(name), text))
        Log("File does not exist {}.txt at path {}", name, SeedPath(name));
    TextMap<Record> records;
    if (!FromJson(text, records))
        co_return;

    for (const auto& entry : records)
        for (Medium<Record>& medium : media) {
            const std::string& path = entry._value.*medium._path;
            bool isThere = true;
            if (!path.empty())
                co_await CheckFileAvailability(ToolSettings::InBucket(path), [&isThere](bool is) { isThere = is; });
            if (isThere)
                continue;
            medium._missing.push_back(path.substr(path.rfind('/') + 1));
            if (!medium._reportLabel.empty())
                SyncReport::Add(medium._reportLabel + medium._missing.back());
        }
    for (const Medium<Record>& medium : media)
        if (!medium._missing.empty())
            LogError("{}{}", medium._listLabel, ToJson(medium._missing, {._compact = true}));
}

static Routine Audibles()
{
    return Validate<AudibleTextInfo>("Audibles",
                                     {{&AudibleTextInfo::_audioUrl, "Missing Audios : ", "Missing audio : "},
                                      {&AudibleTextInfo::_imageUrl, "Missing Images : ", "Missing image : "}});
}

static Routine AssessmentQuestions()
{
    return Validate<AssessmentQuestion>("AssessmentQuestion",
                                        {{&AssessmentQuestion::_audioUrl, "Missing AssessmentQuestions Audios : "}});
}

static Routine Instructions()
{
    return Validate<ActivityInstruction>("Instructions",
                                         {{&ActivityInstruction::fileName, "Missing Instructions Audios : "}});
}

void ValidateAudibles() { AppLauncher::instance()->Start(Audibles()); }
void ValidateAssessmentQuestions() { AppLauncher::instance()->Start(AssessmentQuestions()); }
void ValidateInstructions() { AppLauncher::instance()->Start(Instructions()); }

Routine ValidateAll()
{
    co_await Audibles();
    co_await AssessmentQuestions();
    co_await Instructions();
    SyncReport::Add(" ---- End of report ---- ");
    _validationCompleteListener.Raise();
}

}
