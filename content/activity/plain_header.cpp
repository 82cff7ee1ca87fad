#include "content/activity/plain_header.h"

COMPONENT(PlainHeader);

void PlainHeader::Initialize(std::shared_ptr<BaseHudModel> model)
{
    _model = std::move(model);
    Refresh();
}

void PlainHeader::Refresh()
{
    const auto* model = dynamic_cast<InstructionalHudModel*>(_model.get());
    _instruction->SetShown(model);
    if (model)
        _instruction->ShowQuestion({"", model->text, model->audioFile, ""});
}
