#pragma once
#include "content/inputs/reading_books_inputs.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/static_pages/page_by_page.h"

class RtlText;

namespace static_pages {

/// Shows one paragraph on each page, and a button that reads it aloud.
class StaticTemplateBehaviour final : public AbstractActivity<StaticTemplateInput, PageByPage> {
    using Activity = AbstractActivity<StaticTemplateInput, PageByPage>;

    void PrepareDownloadables() override;
    void OnDataResolved() override;
    void PopulateInput(size_t page) override;
    void OnClickSoundButton();

    Needed<RtlText> _paragraphTxt;
    Needed<Object> _paragraphSoundButton;

    DESCRIBE(StaticTemplateBehaviour, Activity, _paragraphTxt, _paragraphSoundButton, OnClickSoundButton)
};

}
