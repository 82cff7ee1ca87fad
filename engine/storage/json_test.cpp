#include "engine/core.h"
#include "engine/scene/values.h"
#include "lenient_json.h"
#include "one_of.h"
#include "text_map.h"
#include <gtest/gtest.h>
#include <optional>

namespace {

enum class Fruit : uint8_t { Apple, Pear = 7, Fig };
DESCRIBE_ENUM(Fruit, Apple, Pear, Fig)

struct Goal {
    int _stars = 1;
    DESCRIBE_RECORD(Goal, _stars)
};
struct ReachScore : Goal {
    int _score = 0;
    DESCRIBE_RECORD(ReachScore, _score)
};
struct Collect : Goal {
    static constexpr std::string_view JsonType = "Shop.Goals.Collect";
    std::string _what;
    DESCRIBE_RECORD(Collect, _what)
};

struct Child {
    std::string _name;
    int64_t _id = 5;
    DESCRIBE_RECORD(Child, _name, _id)
};
struct Visit {
    std::string _place;
    std::optional<std::string> _note;
    DESCRIBE_RECORD(Visit, _place, _note)
};
struct Card {
    Name _word;
    std::vector<Visit> _visits;
    DESCRIBE_RECORD(Card, _word, _visits)
};
struct Basket {
    int _count = 3;
    uint8_t _small = 0;
    uint64_t _large = 0;
    float _weight = 0.5f;
    double _price = 0;
    bool _ripe = true;
    Fruit _fruit = Fruit::Fig;
    ByName<Fruit> _named = Fruit::Pear;
    std::string _label;
    std::optional<int> _rest;
    std::vector<Child> _children{Child{}};
    TextMap<std::vector<int>> _places;
    OpaqueJson _payload;
    Point _at;
    std::vector<OneOf<Goal, ReachScore, Collect>> _goals;
    DESCRIBE_RECORD(Basket, _count, _small, _large, _weight, _price, _ripe, _fruit, _named, _label, _rest, _children,
                    _places, _payload, _at, _goals)
};

std::string Compact(const auto& value) { return ToJson(value, {._compact = true}); }

TEST(Json, ThereAndBack)
{
    const std::string text =
        R"({"_count":-4,"_small":255,"_large":18446744073709551615,"_weight":0.1,"_price":0.1,"_ripe":false,)"
        R"("_fruit":7,"_named":"Fig","_label":"a \"b\"\n\u0001\\ \u0628",)"
        R"("_rest":null,"_children":[{"_name":"Sami","_id":-9223372036854775808},{"_name":"","_id":5}],)"
        R"("_places":{"z":[1,2],"a":[]},"_payload":{ "b" : 1.50, "a":[ 1e3, "x" ] },"_at":{"x":1,"y":-2.5},)"
        R"("_goals":[{"$type":"ReachScore","_stars":1,"_score":9},{"$type":"Shop.Goals.Collect","_stars":1,"_what":"fig"}]})";
    Basket basket;
    std::string error;
    ASSERT_TRUE(FromJson("\xEF\xBB\xBF " + text + "\n", basket, &error)) << error;
    EXPECT_EQ(basket._children[0]._id, INT64_MIN);
    EXPECT_EQ(basket._places.Find("z")->size(), 2u);
    EXPECT_EQ(basket._goals[0].As<ReachScore>()->_score, 9);
    EXPECT_EQ(basket._goals[1].As<ReachScore>(), nullptr);

    std::string expected = text;
    expected.replace(expected.find("\\u0628"), 6, "\u0628"); // letters stay readable
    EXPECT_EQ(Compact(basket), expected);
    const Basket copy = basket;
    EXPECT_EQ(Compact(copy), expected);
}

TEST(Json, AbsentMembersKeepTheirValuesAndUnknownOnesAreSkipped)
{
    Basket basket;
    ASSERT_TRUE(FromJson(R"({"_label":"x","other":{"_count":[1,{}]},"_at":null,"_small":2.0,"_count":8})", basket));
    EXPECT_EQ(basket._count, 8);
    EXPECT_EQ(basket._small, 2);
    EXPECT_EQ(basket._children.size(), 1u);
    EXPECT_EQ(basket._fruit, Fruit::Fig);
    ASSERT_TRUE(FromJson(R"({"_children":null,"_label":null,"_rest":7})", basket));
    EXPECT_TRUE(basket._children.empty() && basket._label.empty());
    EXPECT_EQ(basket._rest, 7);
}

TEST(Json, MistakesNameTheirPlace)
{
    const struct {
        const char *_text, *_error;
    } cases[] = {
        {R"({"_children":[{},{"_id":"5"}]})", "_children[1]._id: a whole number was expected"},
        {R"({"_places":{"a":[1,true]}})", "_places.a[1]: a whole number was expected"},
        {R"({"_small":256})", "_small: the number does not fit"},
        {R"({"_large":-1})", "_large: the number does not fit"},
        {R"({"_count":2147483648})", "_count: the number does not fit"},
        {R"({"_count":1.5})", "_count: a whole number was expected"},
        {R"({"_fruit":"Plum"})", "_fruit: \"Plum\" isn't one of Apple, Pear, Fig"},
        {R"({"_label":5})", "_label: a text was expected"},
        {R"({"_children":{}})", "_children: a list was expected"},
        {R"({"_at":3})", "_at: a record in {} was expected"},
        {R"({"_goals":[{"$type":"Basket"}]})", "_goals[0]: \"Basket\" is no kind that may stand here"},
        {R"({"_goals":[{"_stars":2}]})", "_goals[0]: \"$type\" is missing"},
        {"{} {}", ""},
        {"{},{}", "something follows the value"},
        {"{}],[{}", ""},
        {"", "the text is empty"},
        {R"({"_count":1)", ""},
        {R"({"_payload":{"a":nonsense}})", ""},
        {R"({"unknown":[1,tru]})", ""},
        {"<html>Not found</html>", ""},
    };
    for (const auto& [text, expected] : cases) {
        Basket basket;
        std::string error;
        EXPECT_FALSE(FromJson(text, basket, &error)) << text;
        EXPECT_FALSE(error.empty()) << text;
        if (*expected)
            EXPECT_EQ(error, expected);
    }
}

TEST(Json, LenientlyReadLeavesOutWhatItCannotRead)
{
    const struct {
        const char *_text, *_basket, *_leftOut;
    } cases[] = {
        // a value may have another type if its meaning is clear
        {R"({"_count":"4","_weight":"0.5","_ripe":0,"_small":"","_large":"18446744073709551615","_label":12 ,"_rest":"7"})",
         R"({"_count":4,"_large":18446744073709551615,"_ripe":false,"_label":"12","_rest":7})", ""},
        {R"({"_fruit":"7","_ripe":"false","_named":"Fig"})", R"({"_fruit":7,"_ripe":false,"_named":"Fig"})", ""},
        // an entry is left out, whatever is wrong with it, and those after it are read
        {R"({"_children":[{"_name":"a"},{"_id":{"x":[1,{}]},"_name":"b"},7,"x",{"_name":"c","_id":1e99}, {"_name":"d"}]})",
         R"({"_children":[{"_name":"a"},{"_name":"d"}]})",
         "_children[1]._id: a whole number was expected|_children[2]: a record in {} was expected|"
         "_children[3]: a record in {} was expected|_children[4]._id: a whole number was expected"},
        {R"({"_places":{"a":[1,true,2],"b":"none","c":[3]},"_count":8})",
         R"({"_places":{"a":[1,2],"c":[3]},"_count":8})",
         "_places.a[1]: a whole number was expected|_places.b: a list was expected"},
        // a member that may be missing is left out
        {R"({"_rest":"many","_children":{"0":{}},"_count":8})", R"({"_children":[],"_count":8})",
         "_rest: \"many\" is no such value|_children: a list was expected"},
    };
    for (const auto& [text, same, expected] : cases) {
        Basket basket, plain;
        std::vector<std::string> leftOut;
        std::string error, all;
        EXPECT_TRUE(FromJsonLeniently(text, basket, leftOut, &error)) << text << error;
        ASSERT_TRUE(FromJson(same, plain)) << same;
        EXPECT_EQ(Compact(basket), Compact(plain));
        for (const std::string& each : leftOut)
            all += (all.empty() ? "" : "|") + each;
        EXPECT_EQ(all, expected);
    }

    // Reading fails if the text itself is broken, or if a member that must be there is wrong.
    for (const char* text : {R"({"_children":[{"_id":[1,2},{}]})", R"({"_children":[{"_id":[1)", R"({"_count":{}})",
                             R"({"_fruit":"Plum"})", "<html>", "[1]"}) {
        Basket basket;
        std::vector<std::string> leftOut;
        EXPECT_FALSE(FromJsonLeniently(text, basket, leftOut)) << text;
    }
}

TEST(Json, FormsOfWriting)
{
    Visit visit;
    EXPECT_EQ(ToJson(visit), "{\n  \"_place\": \"\",\n  \"_note\": null\n}");
    EXPECT_EQ(ToJson(visit, {._compact = true, ._leaveOutEmpty = true}), R"({"_place":""})");
    EXPECT_EQ(ToJson(std::vector{Fruit::Pear}, {._compact = true, ._enumsByName = true}), R"(["Pear"])");
    EXPECT_EQ(Compact(std::vector{1e20f, 16777216.0f, 0.3f}), "[1e+20,16777216,0.3]");
    EXPECT_EQ(Compact(std::string("a\xFF\xD8 b")), "\"a\uFFFD\uFFFD b\"");

    Card card;
    ASSERT_TRUE(FromJson(R"({"_word":"fig","_visits":[{}]})", card));
    EXPECT_EQ(ToJson(card, {._compact = true, ._leaveOutEmpty = true, ._typeNames = true}),
              R"({"$type":"Card","_word":"fig","_visits":{"$type":"List","$values":)"
              R"([{"$type":"Visit","_place":""}]}})");
    Card again;
    ASSERT_TRUE(FromJson(ToJson(card, {._typeNames = true}), again));
    EXPECT_EQ(again._visits.size(), 1u);

    const std::string typed = ToJson(std::vector{1, 2}, {._compact = true, ._typeNames = true});
    EXPECT_EQ(typed, R"({"$type":"List","$values":[1,2]})");
    std::vector<int> list;
    EXPECT_TRUE(FromJson(typed, list));
    EXPECT_EQ(list.size(), 2u);
}

}

TEST(DeepJson, IsRefusedInsteadOfOverflowingTheStack)
{
    std::string members;
    for (int i = 0; i < 100'000; ++i)
        members += R"({"a":)";
    OpaqueJson anything;
    std::string error;
    for (const std::string& text :
         {std::string(100'000, '[') + std::string(100'000, ']'), members + "1" + std::string(100'000, '}')}) {
        EXPECT_FALSE(FromJson(text, anything, &error));
        EXPECT_EQ(error, "it is nested too deeply");
    }
    EXPECT_TRUE(FromJson(std::string(100, '[') + std::string(100, ']'), anything));
}
