#include "templates/letters_words/emphasis/emphasis_alphabet_holder.h"
#include "engine/ui/groups.h"
#include <algorithm>
#include <utility>

namespace emphasis {

COMPONENT(EmphasisAlphabetHolder);

namespace {

constexpr int Any = EmphasisAlphabetHolder::AnyLetter;

template <class Value>
struct ByHand {
    std::string_view _wordKey;
    int _index;
    Value _value;
};

constexpr ByHand<ChildAlign> Alignments[] = {{"LTRS0698", 2, ChildAlign::UpperLeft},
                                             {"LTRS0719", 1, ChildAlign::UpperRight}};

// In these words, the circles over the first three letters are aligned to the right, the centre and the left.
constexpr std::string_view AlignedWords[] = {"LTRS0634", "LTRS0640", "LTRS0629", "LTRS0636", "LTRS0631", "LTRS0633"};
constexpr ChildAlign Fan[] = {ChildAlign::UpperRight, ChildAlign::UpperCentre, ChildAlign::UpperLeft};

constexpr ByHand<float> RaisedPercent[] = {{"LTRS0704", Any, 10}, {"LTRS0698", 0, 40}, {"LTRS0722", 2, 31},
                                           {"LTRS0703", 3, 10},   {"LTRS0705", 3, 34}, {"LTRS0706", 3, 31},
                                           {"LTRS0644", 2, 20},   {"LTRS0712", 2, 30}, {"LTRS0647", 2, 30},
                                           {"LTRS0650", 2, 30},   {"LTRS0637", 2, 30}, {"LTRS0654", 3, 10}};

template <class Value, size_t Count>
Value Look(const ByHand<Value> (&table)[Count], std::string_view wordKey, int index, Value otherwise)
{
    for (const ByHand<Value>& row : table)
        if (row._wordKey == wordKey && (row._index == Any || row._index == index))
            return row._value;
    return otherwise;
}

}

void EmphasisAlphabetHolder::SetProperties(std::string_view wordKey)
{
    setAlignmentOfDottedCircles(*Get<LayoutGroup>(), wordKey, AnyLetter);
}

void EmphasisAlphabetHolder::setAlignmentOfDottedCircles(LayoutGroup& layout, std::string_view wordKey, int index)
{
    ChildAlign align = std::exchange(isAlignLeft, !isAlignLeft) ? ChildAlign::UpperRight : ChildAlign::UpperLeft;
    if (size_t(index) < std::size(Fan) && std::ranges::count(AlignedWords, wordKey))
        align = Fan[index];
    layout.SetAlign(Look(Alignments, wordKey, index, align));
}

void EmphasisAlphabetHolder::SetHardCodedPositionsForDottedCircle(std::string_view wordKey, int index)
{
    Point3 place = Owner().Position();
    place._y += place._y * Look(RaisedPercent, wordKey, index, 1.f) / 100;
    Owner().SetPosition(place);
}

}
