#pragma once
#include "content/designed_page/popup_static_element.h"
#include "content/inputs/reading_books_inputs.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/static_pages/page_by_page.h"

class InteractiveVideoContainer;
class LoadingProgress;
class StaticPage;

namespace static_pages {

/// Shows pages that authors have designed. A page can have icons that open activities in a window over the page. If the
/// input names a page that doesn't exist, that page is left out.
class StaticToolTemplateBehavior final : public AbstractActivity<StaticToolTemplateInput, PageByPage>,
                                         public IEmbeddedContentHost {
public:
    void ShowEmbeddedContent(std::string_view contentId) override;

private:
    using Activity = AbstractActivity<StaticToolTemplateInput, PageByPage>;

    void PrepareDownloadables() override;
    void OnDataResolved() override;
    bool CanMissFiles() const override; // true if at least one page can be shown without the missing files
    void OnDestroy() override;
    void PopulateInput(size_t page) override;
    Routine BuildPages();

    Ref<Object> _sheet; // holds the pages
    Ref<InteractiveVideoContainer> _popupWindow;
    Needed<LoadingProgress> loadingProgress;
    std::vector<StaticPageData> _records;
    std::vector<Ref<StaticPage>> _staticPages;

    DESCRIBE(StaticToolTemplateBehavior, Activity, _sheet, _popupWindow, loadingProgress)
};

}
