#include "templates/reading_books/static_pages/static_template_behaviour.h"
#include "backend/services/metadata_service.h"
#include "core/arabic/rtl_text.h"

namespace static_pages {

COMPONENT(StaticTemplateBehaviour);

void StaticTemplateBehaviour::PrepareDownloadables()
{
    Activity::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._paragraphs.size());
    for (const std::string& key : ActivityInput()._paragraphs)
        AddAudioFromKey(key);
}

void StaticTemplateBehaviour::OnDataResolved()
{
    Activity::OnDataResolved();
    ShowActivePage();
}

void StaticTemplateBehaviour::PopulateInput(size_t page)
{
    const std::string& key = ActivityInput()._paragraphs[page];
    _paragraphTxt->SetText(Metadata().GetAudible(key)._letters);
    _paragraphSoundButton->SetShown(!GetAudioUrl(key, false).empty());
}

void StaticTemplateBehaviour::OnClickSoundButton() { PlayWordAudio(ActivityInput()._paragraphs.at(PageIndex()), true); }
}
