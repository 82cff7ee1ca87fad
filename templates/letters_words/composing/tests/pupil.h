#pragma once
#include "content/activity/activity_template.h"
#include "content/activity/text_layout/text_in_layout.h"
#include "content/dragging/drag_handler.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"
#include "content/inputs/template_progress.h"
#include "core/arabic/rtl_text.h"
#include "core/extensions/collections.h"
#include "engine/ui/canvas.h"
#include "templates/letters_words/composing/board.h"
#include "templates/letters_words/glyphs/char_list_handler.h"
#include "templates/letters_words/masculine_feminine/cards.h"

/// Plays the letter and word templates in tests, with taps and drags like a child. On pages that wait for the right
/// answer, the pupil tries one answer after another.
class Pupil {
    using enum ContentType;

public:
    using Stroke = void (*)(const Object& from, const Object& to); // drags; if both objects are the same, taps

    Pupil(IActivityTemplate& activity, const ContentMetadata& content, Stroke stroke)
        : _activity(activity), _content(content), _stroke(stroke)
    {}

    static constexpr std::initializer_list<ContentType> Known = {
        ComposeWords,    AnalyzeWords, WritingSentence, Dash,         DashShortSound, ShapeEndLetter,  Emphasis,
        LetterSelection, DabIt,        DabitStartWith,  AdjectiveDab, MasFem,         PronounSelection};

    /// Makes one drag or tap, if the activity takes any.
    void Move()
    {
        if (!CanvasGroup::TakesTouches(Root()))
            return;
        ++_turn;
        switch (_content._contentType) {
        case Dash:
        case DashShortSound: return Drag(Named("Part" + std::to_string(_turn % 4 + 1)), Named("Board"));
        case PronounSelection: return Drag(Named(_turn % 2 ? "First" : "Second"), Named("Place"));
        case ShapeEndLetter: return Drag(Card(), Named("Board"));
        case DabIt:
        case DabitStartWith: return Drag(Card(), EmptySlot());
        case AdjectiveDab: return Tap(InTurn(Root().GetAllBelow<BaseOption>()));
        case MasFem: return Throw();
        case LetterSelection: return TapLetter();
        case Emphasis: return PlaceMark();
        default: return Compose();
        }
    }

    bool _isRight = true; // if false, the pupil answers wrongly on purpose, but not in all templates

private:
    Object& Root() const { return dynamic_cast<Component&>(_activity).Owner(); }
    size_t Page() const { return size_t(_activity.Progress().ActivePage); }
    void Tap(const Object* object) const { Drag(object, object); }
    void Drag(const Object* from, const Object* to) const
    {
        if (from && to)
            _stroke(*from, *to);
    }

    template <class All>
    Object* InTurn(const All& all) const
    {
        return all.empty() ? nullptr : &all[_turn % all.size()]->Owner();
    }
    template <class Part, class Test>
    Object* First(Test fits) const
    {
        const auto all = Root().GetAllBelow<Part>();
        const auto found = std::ranges::find_if(all, [&](Part* part) { return fits(*part); });
        return found == all.end() ? nullptr : &(*found)->Owner();
    }
    Object* Named(std::string_view name) const
    {
        return First<Graphic>([name](Graphic& part) { return part.Owner().NameText() == name; });
    }
    Object* Card() const
    {
        return First<DragHandler>([this](DragHandler& card) { return card.Get<BaseOption>()->IsCorrect == _isRight; });
    }
    Object* EmptySlot() const
    {
        return First<BaseOption>(
            [](BaseOption& slot) { return slot.Owner().Tag() == "DropTarget" && slot.OptionKey.empty(); });
    }

    void Compose() const
    {
        const Object* slot = EmptySlot();
        if (!slot)
            return Tap(Named("Submit"));
        Drag(First<DragHandler>([&](DragHandler& card) { return (card.Owner()._name == slot->_name) == _isRight; }),
             slot);
    }
    void Throw() const
    {
        if (const auto stack = Root().GetAllBelow<masculine_feminine::MasFemDrag>(); !stack.empty())
            Drag(&stack.back()->Owner(), Root().Find(_turn % 2 ? "Left" : "Right"));
    }
    void TapLetter() const
    {
        const auto& right = PlayableInput<FindLetterInputs>(_content)->_inputs[Page()]._correctIndexes;
        const auto& letters = Root().GetBelow<CharListHandler>()->charListReflectors;
        if (letters.empty())
            return; // the next question's files are still on their way
        size_t letter = size_t(right[_turn % right.size()]);
        while (!_isRight && std::ranges::count(right, int(letter)))
            letter = (letter + 1) % letters.size();
        Tap(&letters[letter]->Owner());
    }
    void PlaceMark() const
    {
        const size_t at = std::stoul(PlayableInput<EmphasisInput>(_content)->_emphasispages[Page() - 1]._index);
        const auto& letters = Root().GetBelow<TextInLayout>()->Letters();
        if (const Object* cards = Root().Find("Footer"); cards && cards->ChildCount() > 0)
            Drag(&cards->Child(0), &letters[letters.size() - 1 - at]->Owner());
    }

    IActivityTemplate& _activity;
    const ContentMetadata& _content;
    Stroke _stroke;
    static inline size_t _turn = 0; // shared, so that a new pupil doesn't try the same answers again
};
