#include "templates/reading_books/embedded/interactive_video_container.h"
#include "backend/services/metadata_service.h"
#include "content/activity/activity_template.h"
#include "content/activity/hud_instruction.h"
#include "content/activity/question_text.h"
#include "content/feedback/reading_popup_component.h"
#include "content/header/hud_behaviors.h"
#include "content/inputs/template_config_params.h"
#include "content/play/item_done.h"
#include "content/themes/theme_behavior.h"
#include "core/audio/audio_manager.h"
#include "core/extensions/strings.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "shell/header/back_key.h"
#include <algorithm>
#include <utility>

COMPONENT(InteractiveVideoContainer);

const ContentMetadata* FindTypedContent(std::string_view contentId)
{
    // Older ids may contain invisible characters, so the id is first looked up with them, then without.
    for (std::string id : {std::string(Trimmed(contentId)), AsMeant(std::string(contentId))}) {
        if (id.empty())
            return nullptr;
        if (const ContentMetadata* content = Metadata().GetContentMetadata(std::string_view(id)))
            return content;
        std::ranges::transform(id, id.begin(), [](unsigned char letter) { return char(std::toupper(letter)); });
        if (const ContentMetadata* content = Metadata().GetContentMetadata(std::string_view(id)))
            return content;
    }
    return nullptr;
}

static const Object* TemplateOf(const ContentMetadata& content)
{
    if (!HasTemplateFile(content._contentType) || IsLesson(content._contentType))
        return nullptr;
    const Object* packed = Packed("Prefabs/Templates/" + std::string(NameOfType(content._contentType)));
    return packed && packed->Get<IActivityTemplate>() ? packed : nullptr;
}

bool InteractiveVideoContainer::CanOpen(std::string_view contentId)
{
    const ContentMetadata* content = FindTypedContent(contentId);
    return content && TemplateOf(*content);
}

void InteractiveVideoContainer::OnCreate()
{
    _header->OnHudEvent.Add(this, [this](HudEvent event) { OnHudEvent(event); });
}

bool InteractiveVideoContainer::Open(std::string_view contentId, Action closed)
{
    const ContentMetadata* content = IsOpen() ? nullptr : FindTypedContent(contentId);
    const Object* packed = content ? TemplateOf(*content) : nullptr;
    if (!packed)
        return false;

    _closed = std::move(closed);
    Show();
    Owner().MoveLast();
    AdjustScale(Screen::Height() / Screen::Width(), 0.7f);
    if (ThemeBehavior::Instance)
        ThemeBehavior::Instance->ClearThemeTargetsForEmbeddedTemplate();
    IActivityTemplate& activity = *Copy(*packed, _container.Get()).Get<IActivityTemplate>();
    PopulateHUD(content->_id, activity);

    TemplateConfigParams settings;
    settings.allowedAttempts = 1;
    settings.learningType = LearningType::EMBEDDED_ACTIVITY;
    const auto close = [this](const ContentMetadata&, GameplayProgress, int, const GamePlayParams*) { Close(); };
    activity.Load(*content, settings, ContentProgressDelegate(While(this, close)));
    return true;
}

void InteractiveVideoContainer::Close()
{
    if (const Ref<IActivityTemplate> activity = std::exchange(_activityTemplate, {}))
        activity->Unload();
    if (AudioManager* audio = IsOpen() ? AudioManager::instance() : nullptr) {
        audio->StopFeedbackSfx();
        audio->StopVoSound();
    }
    Hide();
    if (const Action closed = std::exchange(_closed, nullptr)) {
        ContentPlayer::TroubleIsOver.Raise(); // even if this activity failed, the child can go on with the book or film
        closed();
    }
}

// ---- header ----

void InteractiveVideoContainer::PopulateHUD(std::string_view instructionId, IActivityTemplate& activity)
{
    _activityTemplate = &activity;
    activity.OnUiInteractivityChange.Add(this, [this](bool state) { OnUIInteractivityChange(state); });
    _header->Owner().Show();
    activity.OnLoaded.Add(this, [this] { Start(ShowOneWayOut()); });
    OnUIInteractivityChange(true);

    const ActivityInstruction* instruction = Metadata().GetActivityInstruction(instructionId);
    const auto model = std::make_shared<InstructionalHudModel>();
    _readingId = instruction ? instruction->readingId : "";
    if (instruction)
        SetInstruction(*model, *instruction);
    _header->Initialize(model);
    _header->instruction->SetShown(instruction);
}

/// Makes sure that the child always sees exactly one button for leaving. Hides this window's header while the activity
/// shows such a button itself, as books do, and the screen for taking photos.
Routine InteractiveVideoContainer::ShowOneWayOut()
{
    for (;; co_await Seconds(0.1f))
        _header->Owner().SetShown(!_container->GetBelow<BackKey>());
}

void InteractiveVideoContainer::OnUIInteractivityChange(bool state)
{
    _header->Do(state ? HudCommand::ENABLE_SOUND_BUTTON : HudCommand::DISABLE_SOUND_BUTTON);
}

void InteractiveVideoContainer::OnHudEvent(HudEvent event)
{
    if (event == HudEvent::INSTRUCTION_BUTTON_CLICK)
        Get<ReadingPopupComponent>()->ShowReading(_readingId, Owner());
    if (event == HudEvent::BACK)
        Close();
}

// ---- size ----

void InteractiveVideoContainer::AdjustScale(Point displaySize)
{
    constexpr float Margin = 50;
    _frame->SetScale((displaySize._y - Margin) / Screen::Height());
}

void InteractiveVideoContainer::AdjustScale(float heightToWidth, float minimum)
{
    _frame->SetScale(fixScale > 0.01f ? fixScale : std::max(heightToWidth * 1.1333333f, minimum));
}
