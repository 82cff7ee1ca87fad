#include "templates/letters_words/drop_in_box/drop_in_box_template_behaviour.h"
#include "backend/services/metadata_service.h"
#include "content/activity/question_text.h"
#include "content/dragging/t_drag.h"
#include "content/dragging/t_drop.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/groups.h"
#include "templates/letters_words/drop_in_box/cards.h"
#include <utility>

namespace drop_in_box {

COMPONENT(DropInBoxTemplateBehaviour);

void DropInBoxTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = 1;
    for (const DropTemplateOption& box : ActivityInput()._droptemplateOptions)
        for (const std::string& word : box._words)
            AddAudioFromKey(word);
}

void DropInBoxTemplateBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    MakeBoxes();
    Start(PlayPages(1));
}

Routine DropInBoxTemplateBehaviour::PlayPage()
{
    MakeCards();
    DealCards();
    co_await Until([this] { return IsDone(); });
    ClosePage(true);
    co_await Seconds(2);
    co_await SayFeedback();
}

void DropInBoxTemplateBehaviour::MakeBoxes()
{
    const std::vector<DropTemplateOption>& boxes = ActivityInput()._droptemplateOptions;
    for (size_t i = 0; i < boxes.size(); ++i) {
        Object& made = Copy(*_dropOptionPrefab, _dropOptionContainer.Get());
        made._name = boxes[i]._audioKey.c_str();
        made.Get<TDrop>()->Populate(int(i),
                                    [this](bool status, TDrag& card, TDrop& box) { OnCardDropped(status, card, box); });
        auto box = made.Get<ContainerHandlerDropInBox>();
        box->Populate(boxes[i]._optiontext, InTurn(_boxColours, i));
        made.Show();
        _containerHandlerDropInBoxes.push_back(box);
    }
}

// These ids belong to no box. A card gets the id InItsBox when the child has put it into the right box. Cards that
// belong in no box have the ids from NowhereAtHome on.
static constexpr int InItsBox = 99, NowhereAtHome = 100;

void DropInBoxTemplateBehaviour::MakeCards()
{
    const DropInBoxInput& input = ActivityInput();
    for (size_t i = 0; i < input._droptemplateOptions.size(); ++i)
        for (const std::string& word : input._droptemplateOptions[i]._words)
            MakeCard(int(i), word);
    for (size_t i = 0; i < input._extraWords.size(); ++i)
        MakeCard(NowhereAtHome + int(i), input._extraWords[i]);
}

void DropInBoxTemplateBehaviour::MakeCard(int id, const std::string& wordKey)
{
    Object& made = Copy(*_draggablePrefab, &_cardsParent->Owner());
    made._name = wordKey.c_str();
    made.Get<TDrag>()->Populate(id, _dragZone.Get(), true);
    auto card = made.Get<CardForDropInBox>();
    card->Populate(Metadata().GetAudible(wordKey)._letters);
    made.Show();
    _listOfOptionsCreated.push_back(card);
}

/// Lays the cards out in two rows, closer together if there are many. From then on each keeps its place while others
/// are dragged away.
void DropInBoxTemplateBehaviour::DealCards()
{
    constexpr int Few = 10;
    constexpr float Wide = 300, Narrower = 50, Narrowest = 100;
    const int count = int(_listOfOptionsCreated.size());
    _cardsParent->_cell._x = std::max(Wide - Narrower * float(std::max(count - Few, 0) / 2), Narrowest);
    _cardsParent->_columns = (count + 1) / 2;
    Shuffle(_listOfOptionsCreated);
    for (const Ref<CardForDropInBox>& card : _listOfOptionsCreated)
        card->Owner().MoveLast();
    LayoutGroup::LayOutNow(_cardsParent->Owner());
    _cardsParent->SwitchOn(false);
}

/// Two cards with the same word may belong in different boxes, but a child can't tell them apart. So if the other card
/// belongs in this box, the two swap their boxes.
bool DropInBoxTemplateBehaviour::TradesWithTwin(TDrag& card, int box) const
{
    for (const Ref<CardForDropInBox>& other : _listOfOptionsCreated)
        if (TDrag& twin = *other->Get<TDrag>(); twin._id == box && other->Owner()._name == card.Owner()._name) {
            std::swap(twin._id, card._id);
            return true;
        }
    return false;
}

void DropInBoxTemplateBehaviour::OnCardDropped(bool status, TDrag& card, TDrop& box)
{
    ++Progress().TotalAttempts();
    if (!status && !TradesWithTwin(card, box._id)) {
        Start(SayWrong());
        if (size_t(card._id) < _containerHandlerDropInBoxes.size()) // it has a box
            _nudge.AfterMistake(ConfigParams(), _containerHandlerDropInBoxes[size_t(card._id)]->Owner());
        return card.GlideBack();
    }
    _nudge.Reset();
    card._id = InItsBox;
    ++Progress().CorrectAttempts();
    ++_currentPageMatchedCount;
    Start(SayRight());
    Tween::Punch(box.Owner(), 0.1f, 0.5f, 1);
    card.Get<CardForDropInBox>()->FallInto(box.Owner());
}

bool DropInBoxTemplateBehaviour::IsDone() const
{
    return _currentPageMatchedCount == int(_listOfOptionsCreated.size() - ActivityInput()._extraWords.size());
}

void DropInBoxTemplateBehaviour::OnPressCard(Ref<Button> box)
{
    box->SetUsable(false);
    Tween::Punch(box->Owner(), 0.1f, 0.5f, 1);
    QuestionText::SayAfterTask(*this, [this, box] { PlayWordAudio(box->Owner().NameText(), true); });
    After(0.6f, [box] { box->SetUsable(true); });
}

}
