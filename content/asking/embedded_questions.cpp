#include "content/asking/embedded_questions.h"
#include "content/activity/template_canvases.h"
#include "content/hints/choices.h"
#include "content/inputs/template_progress.h"
#include "core/vocabulary/content_metadata.h"
#include "engine/scene/data.h"

COMPONENT(EmbeddedQuestions);

void EmbeddedQuestions::AssignCanvases(TemplateCanvases& ofHost)
{
    Object& layers = Copy(*Packed("Prefabs/Templates/TemplateCanvases"), &ofHost.Owner());
    layers.SetIndex(ofHost._backgroundCanvas->Index() + 1);
    _canvases = layers.Get<TemplateCanvases>();
    _canvases->_loadingLook = &Get<IActivityTemplate>()->TemplatesCommonData();

    TemplateCanvases* outermost = &ofHost; // the host may be a question itself
    for (Object* around = ofHost.Owner().Parent(); around; around = around->Parent())
        if (auto canvases = around->Get<TemplateCanvases>())
            outermost = canvases;
    outermost->UpdateSortOrder();
}

bool EmbeddedQuestions::Load(ContentType type, const ContentMetadata* content, TemplateConfigParams settings,
                             TemplatesProgressDelegate listener)
{
    const Object* packed = Packed("Prefabs/Templates/" + std::string(NameOfType(type)));
    if (!content || !packed || !packed->Get<IActivityTemplate>()) {
        LogError("a question of type {} can't be played", NameOfType(type));
        return false;
    }
    _canvases->SetInteractivity(true);
    _activeContent = Copy(*packed, _canvases->_contentCanvas.Get()).Get<IActivityTemplate>();
    _activeContent->OnUiInteractivityChange.Add(
        this, [this](bool value) { Get<IActivityTemplate>()->SetUIInteractivity(value); });
    _activeContent->OnLoaded.Add(this, [this] { OnLoaded.Raise(); });
    _activeContent->OnAnswered.Add(this, [this] { OnAnswered.Raise(); });
    settings.canvases = _canvases;
    _activeContent->Load(*content, std::move(settings), std::move(listener));
    return true;
}

void EmbeddedQuestions::Unload()
{
    if (_activeContent) {
        _activeContent->OnUiInteractivityChange.RemoveAll();
        _activeContent->Unload();
    }
    Get<IActivityTemplate>()->SetUIInteractivity(true);
}

HintSequence EmbeddedQuestions::HowToAnswer() const
{
    auto* question = dynamic_cast<HintProvider*>(_activeContent.Get());
    HintSequence own = question ? question->GetHints() : HintSequence();
    const bool showsStep = !own._hints.empty() && !own._hints[0]._isPointing;
    return showsStep ? PointAtChoices(*_canvases->_contentCanvas) : own;
}

bool EmbeddedQuestions::IsAnswered() const
{
    return _activeContent && _activeContent->Progress().PlayStatus == GameplayProgress::Complete;
}

void EmbeddedQuestions::OnDestroy()
{
    if (_canvases)
        _canvases->Destroy();
}
