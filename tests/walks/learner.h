#pragma once
#include "activities/letters/letter_books.h"
#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/shell/page_activity.h"
#include "backend/services/metadata_service.h"
#include "content/activity/activity_base.h"
#include "content/activity/activity_option.h"
#include "content/play/item_done.h"
#include "content/progress/content_play_progress_handler.h"
#include "engine/scene/screen.h"
#include "engine/ui/button.h"
#include "games/host/store/game_constants.h"
#include "templates/letters_words/composing/tests/pupil.h"
#include "templates/letters_words/diacritics/taskheel_drop_container.h"
#include "templates/questions/matching/tests/joining.h"
#include "templates/questions/memory/memory_game_card.h"
#include "templates/questions/picture_ordering/picture_ordering_card.h"
#include "templates/questions/sorting/sorting_option_behavior.h"
#include "templates/tracing/dots/tracing_template_behaviour.h"
#include "tests/walks/curiosity.h"
#include "tests/walks/know_how.h"
#include "tests/walks/walk.h"

/// Does what a page of a lesson asks, a move at a time.
class Learner {
public:
    enum class Manner { Mixed, AllRight, AllWrong }; // mixed: now and then something wrong

    explicit Learner(const std::string& content, Manner manner = Manner::Mixed)
        : _content(Metadata().GetContentMetadata(content)), _manner(manner)
    {}

    void Move()
    {
        ++_turn;
        _isWrong = _manner == Manner::AllWrong || (_manner == Manner::Mixed && _turn % 7 == 2);
        if (!PageActivity::Instance && ReadBook())
            return;
        if (PutInPlace())
            return;
        ActivityBase* activity = FirstInScene<ActivityBase>();
        if ((Onlooker::Find("AllAnswered") && TapIfThere("Finish")) || !activity)
            return WithoutActivity();
        if (const auto* page = dynamic_cast<tracing::TracingTemplateBehaviour*>(activity))
            return Trace(*page);
        if (_content && Pupil::Knows(_content->_contentType)) {
            if (!_pupil)
                _pupil.emplace(*activity, *_content, Stroke);
            _pupil->_isRight = !_isWrong;
            return _pupil->Move();
        }
        const int page = activity->Progress().ActivePage;
        switch (_content ? _content->_contentType : ContentType::Assessment) {
        case ContentType::CWG: return On(Input<ComposeWordsGridInput>()._gridPages, page, &Learner::TapCell);
        case ContentType::CWDRAG: return On(Input<ComposeWordsDragInput>()._dragPages, page, &Learner::FormWord);
        case ContentType::TaskheelTemplate: // counts its pages from 1
            return On(Input<TaskheelTemplateInput>()._taskheelPages, page - 1, &Learner::PlaceMark);
        case ContentType::DropInBox: return FillBox();
        case ContentType::MatchingOptions: return JoinPairs();
        default: break;
        }
        if (!TurnCard() && !OrderPictures() && !SortWords() && !Record())
            Choose();
    }

    /// That something is wrong with what plays.
    static bool IsTold() { return Onlooker::Find("OneButtonPopup"); }

    /// Until it counts as done or has gone. Answers how many seconds after the last touch it was done, for ever if
    /// nobody has touched anything; none: it never was.
    static std::optional<double> Solve(const std::string& content, double patience = 40 * 60)
    {
        double touched = -HUGE_VAL, done = 0;
        const uint32_t listening = ContentPlayer::ItemDone.Add(nullptr, [&done] { done = Time::UnscaledNow(); });
        Learner learner(content, Manner::AllRight);
        for (const double end = Time::UnscaledNow() + patience; !done && Time::UnscaledNow() < end;) {
            WaitFor([&done] { return done > 0 || !ContentPlayProgressHandler::IsPlaying(); }, 1.5);
            if (!ContentPlayProgressHandler::IsPlaying() || IsTold())
                break;
            const double before = Time::UnscaledNow();
            if (!done)
                learner.Move();
            if (Time::UnscaledNow() > before)
                touched = Time::UnscaledNow();
        }
        ContentPlayer::ItemDone.Remove(listening);
        return done ? std::optional(std::max(0.0, done - touched)) : std::nullopt;
    }

private:
    static void Stroke(const Object& from, const Object& to)
    {
        if (!Hand::CanReach(from)) // it is still the app's turn
            return;
        &from == &to ? Hand::Tap(Hand::Middle(from)) : Hand::Drag(Hand::Middle(from), Hand::Middle(to));
    }
    static bool DragIfThere(std::string_view from, std::string_view to)
    {
        const Object *thing = Reachable(from), *place = Onlooker::Find(to);
        if (thing && place)
            Stroke(*thing, *place);
        return thing && place;
    }
    template <class T>
    const T& Input() const
    {
        return *PlayableInput<T>(*_content);
    }
    template <class Page>
    void On(const std::vector<Page>& pages, int page, void (Learner::*move)(const Page&) const) const
    {
        if (page >= 0 && page < int(pages.size())) // else it begins or ends
            (this->*move)(pages[size_t(page)]);
    }

    /// Books of letters, and activities from bundles.
    void WithoutActivity()
    {
        constexpr const char* Marks[] = {"Marks/Fattah", "Marks/Sukoon", "Marks/Damma", "Marks/Qasra"};
        if (DragIfThere(Marks[_turn % 4], "Place") || TapIfThere("Cover"))
            return;
        std::vector<Ref<const Object>> items; // the last one may end the page
        for (const letters::OnPressCharacters& item : All<letters::OnPressCharacters>())
            items.push_back(&item.Owner());
        for (const Ref<const Object>& item : items)
            if (item)
                Stroke(*item, *item);
        if (items.empty() && !KnowHow::TakeStep() && _manner == Manner::AllRight)
            _curiosity.Touch();
    }

    /// Looks at a page for a moment, and likes the book at its end.
    bool ReadBook() const
    {
        constexpr const char* Parts[] = {"Alone", "Book/RightPage", "Sheets", "Paper"}; // cover, story, song, scan
        if (std::ranges::none_of(Parts, Onlooker::Find))
            return false;
        if (TapIfThere("Like"))
            TapIfThere("Read");
        else if (Onlooker::Find("Paper") && _turn % 50 == 0) // it has no other end
            TapIfThere("Back");
        else if (!TapIfThere("Listen") && !TapIfThere("Next") && _turn % 6 == 0)
            Hand::Stroke({{Screen::Width() / 2 - 500, 700}, {Screen::Width() / 2 + 500, 700}});
        return true;
    }

    /// What is dragged on a page of pictures. Once in a while it lands beside its place.
    bool PutInPlace() const
    {
        for (const DraggedObject& thing : All<DraggedObject>())
            if (thing.Target && !thing.HasLanded() && Hand::CanReach(thing.Owner())) {
                const Point place = Hand::Middle(thing.Target->Owner());
                Hand::Drag(Hand::Middle(thing.Owner()), _isWrong ? Point{place._x, 60} : place, 0.2f);
                return true;
            }
        return false;
    }

    static void Trace(const tracing::TracingTemplateBehaviour& page)
    {
        std::vector<std::vector<Point>> lines;
        for (const auto& path : page.Paths()) {
            lines.emplace_back();
            for (const auto& dot : path)
                if (dot)
                    lines.back().push_back(Hand::Middle(dot->Owner()));
        }
        for (const std::vector<Point>& line : lines)
            if (!line.empty() && !Onlooker::Find("Blocker"))
                line.size() > 1 ? Hand::Stroke(line) : Hand::Tap(line[0]);
    }

    void Choose() const
    {
        if (Onlooker::Find("ListenFirst") && TapIfThere("Play"))
            while (Onlooker::Find("ListenFirst"))
                SteppedClock::Wait(1);
        const Object* slot = Onlooker::Find("Slot");
        for (ActivityBase& question : All<ActivityBase>())
            for (const Ref<IActivityOption>& option : question.ActivityOptions())
                if (slot && option && option->IsCorrect != _isWrong)
                    return Stroke(dynamic_cast<Component&>(*option).Owner(), *slot);
    }

    /// By lines, or through a maze. When it is wrong, everybody gets the next one's partner.
    void JoinPairs() const
    {
        matching::Partners partners(Input<MatchingOptionsInput>()._matchingInputs.size());
        for (size_t pair = 0; pair < partners.size(); ++pair)
            partners[pair] = int((pair + _isWrong) % partners.size());
        if (Onlooker::Find("Blocker"))
            return;
        if (FirstInScene<matching::DrawGrid>())
            matching::WalkMaze(partners);
        else if (FirstInScene<matching::MatchingOptionsCellDot>())
            matching::JoinDots(partners);
    }

    void TapCell(const GridPage& page) const
    {
        const auto& answers = page._gridCellsAnswers;
        for (const GridCell& cell : page._gridCells)
            if (_isWrong && std::ranges::find(answers, cell._gridValue) == answers.end())
                return void(TapIfThere(cell._gridValue));
        TapIfThere(answers[_turn % answers.size()]);
    }
    void FormWord(const DragPage& page) const
    {
        const auto& seconds = page._otherSyllable;
        const size_t word = _turn / 2 % seconds.size();
        DragIfThere(_turn % 2 && !_isWrong ? seconds[word] : "First", std::to_string(_isWrong ? 0 : word));
    }
    void PlaceMark(const TaskheelPage& page) const
    {
        const std::vector<std::string>& asked = page._placeHolderForTaskheel;
        const size_t letter = _turn % asked.size();
        std::vector<const Object*> circles; // as one reads
        for (const auto& circle : All<diacritics::TaskheelDropContainer>())
            if ((circle.Owner().NameText() == "Bottom") == (page._positionForTaskheel[letter] != 0))
                circles.push_back(&circle.Owner());
        std::ranges::sort(circles, std::greater(), [](const Object* one) { return one->WorldPosition()._x; });
        const auto isAsked = [](const std::string& mark) { return mark != "0"; }; // only these have a circle
        const size_t circle = size_t(std::count_if(asked.begin(), asked.begin() + ptrdiff_t(letter), isAsked));
        const Object* mark = Reachable(_isWrong ? page._options.back() : asked[letter]);
        if (mark && circle < circles.size())
            Stroke(*mark, *circles[circle]);
    }
    void FillBox() const
    {
        const auto& boxes = Input<DropInBoxInput>()._droptemplateOptions;
        for (size_t box = 0; box < boxes.size(); ++box)
            for (const std::string& word : boxes[box]._words)
                if (DragIfThere(word, boxes[(box + _isWrong) % boxes.size()]._audioKey))
                    return;
    }

    // ---- what also comes in assessments ----

    bool TurnCard() const
    {
        const memory::MemoryGameCard *open = nullptr, *next = nullptr;
        for (const memory::MemoryGameCard& card : All<memory::MemoryGameCard>())
            if (!card.IsOver())
                (card.IsFlipped() ? open : next) = &card;
        for (const memory::MemoryGameCard& card : All<memory::MemoryGameCard>())
            if (open && &card != open && card.Pair() == open->Pair() && !_isWrong)
                next = &card;
        if (next)
            Stroke(next->Owner(), next->Owner());
        return next;
    }
    bool OrderPictures() const
    {
        std::vector<const picture_ordering::PictureOrderingCard*> cards;
        for (const picture_ordering::PictureOrderingCard& card : All<picture_ordering::PictureOrderingCard>())
            cards.push_back(&card);
        for (size_t place = 0; place < cards.size(); ++place) {
            const bool isWrong = _manner == Manner::AllWrong;
            const Object* picture = Reachable(cards[(place + isWrong) % cards.size()]->ImageKey);
            if (picture && !cards[place]->IsFilled()) {
                Stroke(*picture, cards[place]->DropTarget());
                break;
            }
        }
        return !cards.empty();
    }
    bool SortWords() const
    {
        std::vector<const sorting::SortingOptionBehavior*> words;
        for (const sorting::SortingOptionBehavior& word : All<sorting::SortingOptionBehavior>())
            words.push_back(&word);
        std::ranges::sort(words, {}, [](const auto* word) { return -word->Owner().WorldPosition()._y; });
        const auto wanted = [&](size_t place) {
            return _manner == Manner::AllWrong ? int(words.size() - 1 - place) : int(place);
        };
        for (size_t place = 0; place < words.size(); ++place)
            if (words[place]->CorrectIndex != wanted(place)) {
                const auto own = std::ranges::find(words, wanted(place), &sorting::SortingOptionBehavior::CorrectIndex);
                const Point to = Hand::Middle(words[place]->Owner());
                if (own != words.end()) // else they were never dealt
                    Hand::Drag(Hand::Middle((*own)->Owner()), {to._x + 100, to._y}, 0.9f);
                return true;
            }
        const Object* submit = Reachable("Submit");
        if (submit && submit->Get<Button>()->IsUsable())
            TapIfThere("Submit");
        else if (submit && words.size() > 1) // so they were dealt: it wants a drag first
            Hand::Drag(Hand::Middle(words[0]->Owner()), Hand::Middle(words[1]->Owner()), 0.9f);
        return !words.empty();
    }
    /// Reads aloud or takes a photo, and sends it.
    static bool Record()
    {
        for (const char* name : {"Send", "Tick", "Shutter", "Stop", "Record", "TakePhoto", "Speak"})
            if (const Object* seen = Reachable(name))
                if (const auto button = seen->Get<Button>(); button && button->IsUsable())
                    return TapIfThere(name);
        return Onlooker::Find("Stop");
    }

    const ContentMetadata* _content; // none: an assessment of the school
    Manner _manner;
    std::optional<Pupil> _pupil;
    Curiosity _curiosity;
    size_t _turn = 0;
    bool _isWrong = false;
};
