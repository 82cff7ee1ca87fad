#include "templates/letters_words/masculine_feminine/mas_fem_template_behaviour.h"
#include "content/activity/templates_common_data.h"
#include "content/themes/theme_behavior.h"
#include "core/extensions/collections.h"
#include "core/pictures/image_cache.h"
#include "engine/text/text.h"

namespace masculine_feminine {

COMPONENT(MasFemView);
COMPONENT(MasFemTemplateBehaviour);

void MasFemView::ShowHeading(std::string_view heading) { _cardHeading->SetText(heading); }

void MasFemView::AddConveyorIcon()
{
    Object& icon = Copy(*_conveyorChild, _conveyorParent.Get());
    icon.Show();
    _conveyorBeltIcons.push_back(icon.Get<Graphic>());
    ShowProgress();
}

void MasFemView::ShowProgress()
{
    for (size_t i = 0; i < _conveyorBeltIcons.size(); ++i)
        _conveyorBeltIcons[i]->SetOpacity(i < _received ? 1 : 0.3f);
}

void MasFemView::Receive(Object& picture, float towardsX)
{
    Tween::Punch(_conveyorBeltIcons.at(_received++)->Owner(), 0.4f);
    ShowProgress();
    if (_shown)
        _shown->Destroy(); // the previous picture may still be there if the child is quick
    _shown = &picture;
    picture.SetParent(_imageContainer.Get(), Keep::Local);
    picture.SetPosition({});
    Tween::Punch(picture);
    Tween::MoveX(picture, towardsX, 1).Delay(1.5f).Ease(Ease::BackIn).Then([&picture] { picture.Destroy(); });
}

// ---- the activity ----

void MasFemTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = 1;
    _listOfKeys.clear();
    for (const auto& [key, panel] : ActivityInput()._textPanelMap) {
        AddAudioAndImageFromKey(key);
        _listOfKeys.push_back(key);
    }
    Shuffle(_listOfKeys);
}

void MasFemTemplateBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    if (ThemeBehavior::Instance)
        ThemeBehavior::Instance->OnThemeApplied.Add(this, [this] { OnThemeApplied(); });
    Start(PlayPages());
}

Routine MasFemTemplateBehaviour::PlayPage()
{
    InitializeUI();
    co_await Until([this] { return Progress().CorrectAttempts() == int(_listOfKeys.size()); });
    ClosePage(true);
    co_await Seconds(TemplatesCommonData()._transitionDelay);
    co_await SayFeedback();
}

void MasFemTemplateBehaviour::InitializeUI()
{
    _leftView->ShowHeading(ActivityInput()._leftPanel._headingText);
    _rightView->ShowHeading(ActivityInput()._rightPanel._headingText);
    for (const std::string& key : _listOfKeys) {
        const int panelId = *ActivityInput()._textPanelMap.Find(key);
        (panelId == LeftPanelID() ? _leftView : _rightView)->AddConveyorIcon();
        CreateCard(key, panelId);
    }
}

void MasFemTemplateBehaviour::CreateCard(const std::string& key, int panelId)
{
    Object& card = Copy(*_centerCardPrefab, _parent.Get());
    card.MoveFirst(); // drawn behind the earlier cards
    card.Show();
    card.Get<CenterCardMasFem>()->Populate(key, panelId);
    card.Add<MasFemDrag>().Populate(panelId, Owner(),
                                    [this](MasFemDrag& thrown, DropDirection to) { MasFemOnDropStatus(thrown, to); });
}

/// A theme colours all icons, so that all of them look lit. Afterwards, the icons of cards that the child hasn't sorted
/// yet must be dim again.
void MasFemTemplateBehaviour::OnThemeApplied()
{
    _leftView->ShowProgress();
    _rightView->ShowProgress();
}

void MasFemTemplateBehaviour::MasFemOnDropStatus(MasFemDrag& card, DropDirection direction)
{
    const bool isLeft = direction == DropDirection::Left;
    const bool isRight =
        direction != DropDirection::None && card.PanelId() == (isLeft ? LeftPanelID() : RightPanelID());
    ++Progress().TotalAttempts();
    Start(SayAnswer(isRight, isRight ? TemplatesCommonData().GetChimeSFX() : TemplatesCommonData().GetDingSFX()));
    if (!isRight) {
        _nudge.AfterMistake(ConfigParams(), (card.PanelId() == LeftPanelID() ? _leftView : _rightView)->Owner());
        return card.ResetPosition();
    }
    _nudge.Reset();
    ++Progress().CorrectAttempts();
    const float width = Owner().Size()._x;
    (isLeft ? _leftView : _rightView)
        ->Receive(card.Get<CenterCardMasFem>()->_imageCache->Owner(), isLeft ? -width : width);
    card.Destroy();
}

}
