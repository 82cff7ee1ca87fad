// The header and the question around the pages of an activity.
#include "backend/services/metadata_service.h"
#include "content/activity/activity_base.h"
#include "content/activity/activity_option.h"
#include "content/activity/hud_instruction.h"
#include "content/activity/question_text.h"
#include "content/activity/template_canvases.h"
#include "content/activity/templates_common_data.h"
#include "content/activity/touch_shield.h"
#include "content/feedback/reading_popup_component.h"
#include "content/hints/choices.h"
#include "engine/ui/canvas.h"

static std::string PageId(const BaseTemplate& input, std::string_view kind, int pageIndex)
{
    return input._id + std::string(kind) + std::to_string(pageIndex);
}
std::string ActivityBase::QuestionStatementIdFromPageIndex(int pageIndex) const
{
    return PageId(Input(), "_", pageIndex);
}
std::string ActivityBase::InstructionIdFromPageIndex(int pageIndex) const
{
    return pageIndex ? PageId(Input(), "_i_", pageIndex) : Input()._id;
}
std::string ActivityBase::CurrentQuestionStatementId() const
{
    return QuestionStatementIdFromPageIndex(_templateProgress.ActivePage);
}
std::string ActivityBase::CurrentInstructionId() const { return PageId(Input(), "_i_", _templateProgress.ActivePage); }

// ---- header and question ----

IHud* ActivityBase::LoadHeader(HudType hudType)
{
    IHud* header = TemplatesCommonData().InstantiateHud(LayerOr(&TemplateCanvases::_headerCanvas), hudType);
    if (header)
        header->OnHudEvent.Add(this, [this](HudEvent event) { OnHudEvent(event); });
    return header;
}

void ActivityBase::ShowHeader()
{
    if (!_configParams.IsHeaderAllowed())
        return;
    const ActivityInstruction* instruction = Metadata().GetActivityInstruction(_contentMetadata._id);
    Header = LoadHeader(instruction ? HudType::INSTRUCTION_BASE : HudType::DEFAULT);
    if (!Header)
        return;
    if (!instruction)
        return Header->Initialize(std::make_shared<BaseHudModel>());
    const auto model = std::make_shared<InstructionalHudModel>();
    SetInstruction(*model, *instruction);
    Header->Initialize(model);
}

ReadingPopupComponent& ActivityBase::ReadingComponent()
{
    auto reading = Get<ReadingPopupComponent>();
    return reading ? *reading : Owner().Add<ReadingPopupComponent>();
}

void ActivityBase::OnHudEvent(HudEvent event)
{
    if (event == HudEvent::INSTRUCTION_BUTTON_CLICK) {
        const std::string id = InstructionIdFromPageIndex(_pageOfInstruction);
        if (const ActivityInstruction* instruction = Metadata().GetActivityInstruction(id))
            ReadingComponent().ShowReading(instruction->readingId, LayerOr(&TemplateCanvases::_overlayCanvas));
    }
    if (event == HudEvent::BACK)
        Leave();
}

void ActivityBase::ShowQuestionTxt()
{
    if (!_configParams.IsQuestionTxtAllowed())
        return;
    const ActivityInstruction* question = Metadata().GetActivityInstruction(CurrentQuestionStatementId());
    if (!question) {
        if (_questionText)
            _questionText->Disable();
        return;
    }
    if (!_questionText)
        _questionText = TemplatesCommonData().InstantiateQuestion(LayerOr(&TemplateCanvases::_headerCanvas));
    if (!_questionText)
        return;
    _questionText->Show();
    _questionText->ShowQuestion(*question);
}

void ActivityBase::UpdateUI()
{
    const int page = _templateProgress.ActivePage;
    if (page == 0 && !_hasLeftFirstPage)
        return; // loading has shown the first page's instruction and question
    _hasLeftFirstPage = page != 0;
    const ActivityInstruction* instruction = Metadata().GetActivityInstruction(InstructionIdFromPageIndex(page));
    auto* model = Header ? dynamic_cast<InstructionalHudModel*>(Header->Model()) : nullptr;
    if (instruction && model) {
        SetInstruction(*model, *instruction);
        _pageOfInstruction = page;
        Header->Refresh();
    }
    ShowQuestionTxt();
    ApplyTheme(0.1f); // for the objects of the new page
}

// ---- for a child who doesn't know what to do ----

void ActivityBase::SayTask()
{
    for (QuestionText& text : All<QuestionText>())
        text.SayAgain();
}

bool ActivityBase::IsWaitingForChild() const
{
    if (IsSolved() || !CanvasGroup::TakesTouches(Owner()) || All<TouchShield>().Count() > 0)
        return false;
    for (const QuestionText& text : All<QuestionText>())
        if (text.MaySpeak())
            return true;
    return false;
}

HintSequence ActivityBase::GetHints() { return PointAtChoices(Owner()); }

// ---- touches ----

CanvasGroup& ActivityBase::TemplateCanvasGroup()
{
    auto group = Get<CanvasGroup>();
    return group ? *group : Owner().Add<CanvasGroup>();
}

void ActivityBase::SetUIInteractivity(bool value)
{
    TemplateCanvasGroup().SetTakesTouches(value);
    if (_touchShield && value)
        _touchShield->Destroy();
    if (!_touchShield && !value && _configParams.learningType != LearningType::ACTIVITY)
        _touchShield = &TouchShield::PutOver(Owner()); // or touches would reach the activity around this question
    for (const Ref<IActivityOption>& option : _activityOptions)
        if (option)
            option->SetInteractivity(value);
    if (_configParams.canvases)
        _configParams.canvases->SetInteractivity(value);
    OnUiInteractivityChange.Raise(value);
}
