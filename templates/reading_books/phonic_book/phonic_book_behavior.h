#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/reading_books_inputs.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace phonic_book {

class EBookBehavior;

/// Fetches a book's pictures and voices, opens the book, and reports whether the child has read it to the end. The
/// template has no header.
class PhonicBookBehavior final : public AbstractTemplateBehaviour<PhonicBookData> {
    using Activity = AbstractTemplateBehaviour<PhonicBookData>;

    void Load(const ContentMetadata& content, TemplateConfigParams settings, ContentProgressDelegate listener) override;
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    bool CanMissFiles() const override { return true; }
    void ShowHeader() override {}
    void SayTask() override;
    bool IsWaitingForChild() const override;
    float Patience() const override;
    int CurrentStep() const override;
    bool IsReadAlone() const override;
    HintSequence GetHints() override;

    Needed<Object> _bookTemplate;
    Clip _turnCall;
    Ref<EBookBehavior> _book;

    DESCRIBE(PhonicBookBehavior, Activity, _bookTemplate, _turnCall)
};

}
