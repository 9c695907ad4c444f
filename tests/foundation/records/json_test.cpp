// Documents as text and as trees.
#include "foundation/records/json_serializer.h"
#include "foundation/records/json_text.h"

#include <gtest/gtest.h>
#include <map>
#include <random>

namespace {
// Content may write a name in another case: "fast" below gives Fast, which is written back as 1.
NAMED_ENUM(Speed, Slow, Fast)

struct Panel {
    void Members(MemberList& m) {
        m("title", title);
        m("speed", speed);
        m("sizes", sizes);
        m("inner", inner);
    }

    std::string title = "none";
    Speed speed = Speed::Slow;
    std::map<std::string, double> sizes;
    // Panels within panels show that a problem is reported with its whole path, such as
    // inner[0].titel.
    std::vector<Panel> inner;
};

// A text that can't be parsed gives its error alone. Otherwise the problems come first, one on
// each line, followed by the panel, in which members that weren't read keep their defaults.
std::string ReadAndWriteBack(std::string_view text) {
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) return document.error();
    Panel panel;
    std::vector<std::string> problems;
    document->Top().Read(memberType<Panel>, &panel, problems);
    std::string outcome;
    for (const std::string& problem : problems) outcome += problem + "\n";
    return outcome + JsonSerializer::Encode(panel);
}
}  // namespace

TEST(ContentText, AcceptsLooseSyntaxButOnlyKnownNames) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({  // a panel
              title: "Gifts // all", speed: "fast",
              sizes: { wide: 1e-3, "Panel/Time": 2, },
              inner: [{ title: "a" }, {}],
            })",
         R"({"title":"Gifts // all","speed":1,"sizes":{"Panel/Time":2,"wide":0.001},"inner":[)"
         R"({"title":"a","speed":0,"sizes":{},"inner":[]},)"
         R"({"title":"none","speed":0,"sizes":{},"inner":[]}]})"},
        {"{ inner: [\n{ titel: \"a\" }] }",
         "line 2, inner[0].titel: unknown name (known: title, speed, sizes, inner)\n"
         R"({"title":"none","speed":0,"sizes":{},"inner":[)"
         R"({"title":"none","speed":0,"sizes":{},"inner":[]}]})"},
        {"{ title: \"a\",\n  title: \"b\" }", "line 2, column 3: this name is used twice"},
        {"{ title: \"a,\n speed: 1 }", "line 1, column 13: closing quote expected"},
        {"{ title: Gifts }", "line 1, column 10: value expected; texts need quotes"},
        {"{} {}", "line 1, column 4: nothing more expected"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(ReadAndWriteBack(text), expected) << text;
}

TEST(JsonText, FindsNamesInLargeTables) {
    std::string text = "{";
    for (int i = 0; i < 500; ++i)
        text += "\"name" + std::to_string(i) + "\":" + std::to_string(i) + ",";
    // Repeats "name7", whose last value must win, and adds one new name, which makes 501 members
    // in all.
    text += R"("name7":"last","caf\u00e9":true})";
    const auto document = JsonText::Parse(text);
    const JsonText::Entry top = document->Top();
    EXPECT_EQ(top.Find("name499").Number(), 499);
    EXPECT_EQ(top.Find("name7").Text(), "last");
    // The escape in the document has been decoded, so the name is found by its real letters.
    EXPECT_EQ(top.Find("café").Is(), JsonText::Node::True);
    EXPECT_FALSE(top.Find("name500"));
    EXPECT_EQ(top.Tree().Find("name7")->Text(), "last");
    EXPECT_EQ(top.Tree().Members().size(), 501u);
}

TEST(JsonText, ShowsADocumentInItsOwnOrder) {
    // The names stay in the order of the document, b before a, whereas a Json tree sorts them. The
    // comment is dropped, 5.0 becomes 5 and the accented letter is escaped.
    EXPECT_EQ(FormatJson("{ b: 5.0, a: [\"é\"] } // end", "a.json"),
              "{\n  \"b\": 5,\n  \"a\": [\n    \"\\u00e9\"\n  ]\n}");
    EXPECT_EQ(FormatJson("{\n b 5 }", "a.json").error(),
              "a.json, line 2, column 4: colon expected");
}

// However a text is damaged, it's either read or refused. What was read can be written and read
// again.
TEST(JsonText, SurvivesAnyText) {
    const std::string whole =
        R"({"title":"a\u00e9\n","sizes":{"x":-1.5e3,"y":0},"inner":[{"speed":1},{},null,true]})";
    // The fixed seed gives the same damaged texts in each run, so a failure can be repeated.
    std::mt19937 random(7);
    int read = 0;
    for (int run = 0; run < 20000; ++run) {
        std::string text = whole;
        // Counts down from 0, 1 or 2 to 0, which makes one to three changes.
        for (int i = random() % 3; i >= 0; --i) {
            const std::size_t at = random() % text.size();
            // The 15 has to match the number of letters in this string.
            const char letter = R"({}[]",:\u0e-. n)"[random() % 15];
            if (random() % 2)
                text[at] = letter;
            else
                text.erase(at, random() % 9);
            // An empty text would make the next round divide by a size of 0.
            if (text.empty()) text = letter;
        }
        for (const auto form : {JsonText::Plain, JsonText::Content}) {
            const auto document = JsonText::Parse(text, form);
            if (!document) continue;
            ++read;
            const std::string written = JsonSerializer::Encode(document->Top().Tree());
            // The written form may differ from the damaged text, but parsing and writing it once
            // more must not change it.
            EXPECT_EQ(JsonSerializer::Encode(JsonText::Parse(written)->Top().Tree()), written)
                << text;
            Panel panel;
            std::vector<std::string> problems;
            // The outcome doesn't matter here; a tree of unexpected shape just has to be read into
            // a record without harm.
            document->Top().Read(memberType<Panel>, &panel, problems);
        }
    }
    // If nearly all of the 40,000 attempts were refused, the checks in the loop would hardly have
    // run.
    EXPECT_GT(read, 1000);
}

TEST(JsonText, MakesOneNumberOfAllItsSpellings) {
    const auto tree = JsonText::Parse("[5, 5.0, 0.5e1, 5.5, 1e15]")->Top().Tree();
    // Integer gives 0 for 5.5 and 1e15, neither of which fits an int, but accepts 5.0 and 0.5e1 as
    // 5.
    const int wholes[] = {5, 5, 5, 0, 0};
    for (int i = 0; i < 5; ++i) EXPECT_EQ(tree.Items()[i].Integer(), wholes[i]) << i;
    EXPECT_EQ(JsonSerializer::Encode(tree), "[5,5,5,5.5,1E+15]");
}

TEST(Json, TablesKeepOneValueForEachName) {
    // The second "b" replaces the first, so its value is 3.
    Json table = Json::Table({{"b", 1}, {"a", 2}, {"b", 3}});
    table.Set("c", "x");
    table.Set("a", Json::List({true}));
    // Removing a name that isn't there changes nothing.
    table.Remove("nobody");
    // The copy stands on its own: it keeps "b" when the table loses it.
    const Json copy = table;
    table.Remove("b");
    EXPECT_EQ(JsonSerializer::Encode(table), R"({"a":[true],"c":"x"})");
    EXPECT_EQ(JsonSerializer::Encode(copy), R"({"a":[true],"b":3,"c":"x"})");
}
