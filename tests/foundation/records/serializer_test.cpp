// Most cases have a document, followed by the problems that are reported and the record as it's
// written back.
#include "foundation/log/metrics.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/json_text.h"

#include <cmath>
#include <gtest/gtest.h>
#include <map>
#include <optional>

namespace {
struct Weight {
    int grams = 0;
};

std::string ToText(const Weight& weight) { return std::to_string(weight.grams) + "g"; }

// A false result is reported as a problem and leaves the weight at 0, as "light" does below. The
// conversion stops at the first letter, so "3g" gives 3.
bool FromText(std::string_view text, Weight& weight) {
    if (!text.ends_with('g')) return false;
    weight.grams = std::stoi(std::string(text));
    return true;
}

// Last follows SuperHard and is therefore 8, while 2 to 6 have no name and are refused.
NAMED_ENUM(Difficulty, Normal, Hard, SuperHard = 7, Last)
NAMED_ENUM(Weather, Sunny, Unknown = 9)
NAMED_FLAGS(Sides, None = 0, Left = 1, Top = 2)

struct Step {
    virtual ~Step() = default;
    virtual void Members(MemberList& m) { m("guid", guid); }
    virtual void BeforeMembersWritten() {}
    virtual void OnMembersRead() {}
    std::string guid;
};

struct SayStep : Step {
    void Members(MemberList& m) override {
        Step::Members(m);
        m("text", text);
        m("s", seconds);
    }

    // The hooks are counted so that a test can tell how often a step was written or read.
    void BeforeMembersWritten() override { ++written; }
    void OnMembersRead() override { ++read; }
    std::string text;
    int seconds = 2, written = 0, read = 0;
};

struct Group : Step {
    // Doesn't call the base, so a group has no "guid" in its text.
    void Members(MemberList& m) override { m("steps", steps); }
    std::vector<std::unique_ptr<Step>> steps;
};

struct Silent : Step {};    // registered without an id
struct Stranger : Step {};  // not registered

struct Shape {
    virtual ~Shape() = default;
    // Shape is abstract and has no registered classes, so no id can lead to an object.
    virtual void Members(MemberList&) = 0;
};

struct Verse {
    virtual ~Verse() = default;
    virtual void Members(MemberList& m) { m("next", next); }
    std::shared_ptr<Verse> next;
};

// Runs while the program starts, since the first document that is read ends the registration.
const bool stepsAreRegistered = [] {
    Kinds<Step>::Add<SayStep>("say");
    Kinds<Step>::Add<Group>("group");
    Kinds<Step>::Add<Silent>("");
    Kinds<Verse>::Add<Verse>("verse");
    return true;
}();

struct Config {
    void Members(MemberList& m) {
        // The limit is checked on reading: -1 is reported and the member keeps its 5.
        m("max", maximum, AtLeast(0, "Most lives"));
        // An empty optional text is left out unless it's marked with WriteNull. For optional lists
        // it's the other way round: they are written as null unless they're marked with LeaveOut.
        m("offer", offer);
        m("always", always, Mark::WriteNull);
        m("steps", steps);
        m("never", never, Mark::LeaveOut);
        m("weights", weights);
        // Left out while it's null; otherwise it has to be a list or a table.
        m("raw", raw);
        m("part", part);
        m("big", big);
        m("small", small);
    }

    int maximum = 5;
    std::optional<std::string> offer, always;
    std::optional<std::vector<int>> steps, never;
    std::map<std::string, Weight> weights;
    Json raw;
    // Written with the digits of the double it turns into, so 0.1f appears as 0.100000001490116.
    float part = 0.1f;
    std::int64_t big = 0;
    std::uint8_t small = 7;
};

struct Choices {
    void Members(MemberList& m) {
        m("d", difficulty);
        m("w", weather);
        m("s", sides);
    }

    // Starts at Hard rather than 0, so that a refused value, which leaves the member alone, shows
    // as 1.
    Difficulty difficulty = Difficulty::Hard;
    Weather weather = Weather::Sunny;
    Sides sides = Sides::None;
};

struct Case {
    std::string text, expected;
};

// Joins the problems, one on each line, and the value written back, or the error if there's no
// value, into one text to compare. The failure message shows at most 200 letters, because one of
// the documents has 100,000.
template <class T> void Check(const std::vector<Case>& cases) {
    for (const auto& [text, expected] : cases) {
        std::vector<std::string> problems;
        const auto value = JsonSerializer::Decode<T>(text, &problems);
        std::string outcome;
        for (const std::string& problem : problems) outcome += problem + "\n";
        outcome += value ? JsonSerializer::Encode(*value) : value.error();
        EXPECT_EQ(outcome, expected) << text.substr(0, 200);
    }
}
}  // namespace

TEST(JsonSerializer, ReadsValidMembersAndReportsTheOthers) {
    // The end of a record whose members from "always" on have their defaults. "never" and "raw"
    // are empty and therefore missing.
    const std::string rest = R"("always":null,"steps":null,"weights":{},"part":0.100000001490116,)"
                             R"("big":0,"small":7})";
    Check<Config>({
        {"{}", R"({"max":5,)" + rest},
        {R"({"max":1,"unknown":[1,{"a":2}],"offer":5,"max":3})", R"({"max":3,"offer":"5",)" + rest},
        {R"({"max":2.5,"offer":true})", R"({"max":2,"offer":"True",)" + rest},
        {R"({"max":3.5,"offer":null})", R"({"max":4,)" + rest},
        {R"({"max":" +12 ","offer":""})", R"({"max":12,"offer":"",)" + rest},
        {R"({"\u006dax":8,"weights":null})", R"({"max":8,)" + rest},
        {R"({"max":"12a"})", "line 1, max: whole number expected\n{\"max\":5," + rest},
        {R"({"max":-1})", "line 1, max: number of at least 0 expected\n{\"max\":5," + rest},
        {R"({"small":300,"part":1e300,
             "big":-1e999,"always":[],"max":null,"steps":{},"raw":5})",
         "line 2, max: whole number expected\n"
         "line 2, always: text expected\n"
         "line 2, steps: list expected\n"
         "line 2, raw: list or table expected\n"
         "line 1, part: number in range expected\n"
         "line 2, big: smaller number expected\n"
         "line 1, small: number in range expected\n"
         R"({"max":5,)" +
             rest},
        {R"({"big":9007199254740993,"weights":{"b":"3g","a":"4g","b":"5g","c":"light"},)"
         R"("raw":{"z":1,"a":{"x":"y"}},"steps":[1,"2"],"never":[]})",
         "line 1, weights.c: text in a different format expected\n"
         R"({"max":5,"always":null,"steps":[1,2],"never":[],"weights":{"a":"4g","b":"5g","c":"0g"},)"
         R"("raw":{"a":{"x":"y"},"z":1},"part":0.100000001490116,"big":9007199254740993,"small":7})"},
    });
}

TEST(JsonSerializer, WritesNumbersAndTextsInOneForm) {
    // Numbers get at most 15 significant digits, and an exponent from 1e15 upwards and below
    // 0.0001. So 123456789012345 stays as it is, while 0.00001 becomes 1E-05. Both -0 and 1e-999,
    // which is too small for a double, become 0.
    Check<std::vector<double>>({
        {"[5, 0.25, 0.3333333333333333, 1e20, 0.00001, 0.0001, 123456789012345, 1e15, -0, 1e-999]",
         "[5,0.25,0.333333333333333,1E+20,1E-05,0.0001,123456789012345,1E+15,0,0]"},
    });
    // JSON has no form for NaN and infinity, so both are written as 0.
    EXPECT_EQ(JsonSerializer::Encode(std::vector<double>{NAN, INFINITY, 1 / 3.0}),
              "[0,0,0.333333333333333]");
    // Letters beyond ASCII are escaped, those beyond 16 bits as a pair, but a slash isn't. Half of
    // a pair without its partner is kept as it came.
    Check<std::vector<std::string>>({
        {R"(["é/\u00e9\/\"\\\t", "\ud83d\ude00😀", "\ud83d!", ""])",
         R"(["\u00e9/\u00e9/\"\\\t","\ud83d\ude00\ud83d\ude00","\ud83d!",""])"},
    });
    EXPECT_EQ(JsonSerializer::Encode(std::string("a\xff"
                                                 "b\x7f\xe2\x82")),
              R"("a\ufffdb\u007f\ufffd")");
}

TEST(JsonSerializer, ReadsChoicesByNumberOrName) {
    // A number needs a named value, so 3 is refused for "d", but for flags it's Left and Top
    // together. Names must match in case, as "last" shows. Weather has an Unknown, which takes in
    // the unlisted "Hail" without a problem.
    Check<Choices>({
        {R"({"d":7,"w":0,"s":3})", R"({"d":7,"w":0,"s":3})"},
        {R"({"d":"Last","w":"Hail","s":"Top"})", R"({"d":8,"w":9,"s":2})"},
        {R"({"d":3,"w":"9","s":"Bottom"})",
         "line 1, d: one of Normal, Hard, SuperHard = 7, Last expected\n"
         "line 1, s: one of None = 0, Left = 1, Top = 2 expected\n"
         R"({"d":1,"w":9,"s":0})"},
        {R"({"d":"last"})",
         "line 1, d: one of Normal, Hard, SuperHard = 7, Last expected\n"
         R"({"d":1,"w":0,"s":0})"},
    });
}

TEST(JsonSerializer, ReportsWhereATextIsBroken) {
    Check<std::vector<int>>({
        {"", "line 1, column 1: value expected"},
        {"[1,2] and more", "[1,2]"},
        {"{}", "line 1, column 1: list expected"},
        {" null", "line 1, column 2: list expected"},
        {"[\n  \"é\", 2 3]", "line 2, column 10: comma or ] expected"},
        {"[1-2]", "line 1, column 2: number expected"},
        {"[1,]", "line 1, column 4: value expected"},
        {"[\"\\x\"]", R"(line 1, column 4: \" \\ \/ \b \f \n \r \t or \u expected)"},
        {"[\"\\u12", "line 1, column 7: four hexadecimal digits expected"},
        {"[\"a", "line 1, column 4: closing quote expected"},
        {"[nul]", "line 1, column 2: value expected; texts need quotes"},
        {std::string(150, '['), "line 1, column 151: value expected"},
        {std::string(100000, '['), "line 1, column 201: nested too deeply"},
    });
    // Unlike content text, this form requires quotes around names.
    Check<Config>({
        {"{", "line 1, column 2: name expected"},
        {"{max:1}", "line 1, column 2: name expected"},
        {"{\"max\" 1}", "line 1, column 8: colon expected"},
        {"{\"max\":1 \"big\":2}", "line 1, column 10: comma or } expected"},
    });
}

TEST(JsonSerializer, StrictReadingRejectsRecordsWithErrors) {
    // Strict reading has no list of problems: a problem becomes the error and there's no value.
    const auto strictly = [](std::string_view text) {
        const auto value = JsonSerializer::Decode<std::vector<std::unique_ptr<Step>>>(
            text, JsonSerializer::Strict);
        return value ? "fine" : value.error();
    };
    // Unknown names and null elements don't count as errors, even in strict reading.
    EXPECT_EQ(strictly(R"([{"_type_":"say","s":3,"other":1},null])"), "fine");
    EXPECT_EQ(strictly(R"([{"_type_":"say","s":[]}])"), "line 1, [0].s: whole number expected");
    EXPECT_EQ(strictly(R"([{"_type_":"sing"}])"), "line 1, [0]: known \"_type_\" expected");
    // A tree has no lines, so the message has just the path.
    EXPECT_EQ(JsonSerializer::HashtableToObject<Config>(Json::Table({{"max", "x"}}),
                                                        JsonSerializer::Strict)
                  .error(),
              "max: whole number expected");
}

TEST(JsonSerializer, ObjectsOfAKindCarryTheirId) {
    // The id may follow the members it applies to. An unknown id gives a plain Step without a
    // report, so "nobody" is lost but its guid is kept; strict reading refuses the same. An id can
    // also stand under "$type": a known one takes the place of "group" in the second case, an
    // unknown one doesn't in the third.
    Check<std::unique_ptr<Step>>({
        {R"({"steps":[{"text":"hi","_type_":"say","s":"12"},{"_type_":"nobody","guid":"g"},null],)"
         R"("_type_":"group"})",
         R"({"_type_":"group","steps":[{"_type_":"say","guid":"","text":"hi","s":12},{"guid":"g"},)"
         R"(null]})"},
        {R"({"_type_":"group","$type":"say"})", R"({"_type_":"say","guid":"","text":"","s":2})"},
        {R"({"$type":"nobody","_type_":"group"})", R"({"_type_":"group","steps":[]})"},
        {"null", "null"},
        {"5", "line 1, column 1: table expected"},
    });
    // An abstract class can't stand in for an unknown id, so the problem is reported and the
    // element is null.
    Check<std::vector<std::shared_ptr<Shape>>>({
        {R"([{"_type_":"round"}])", "line 1, [0]: known \"_type_\" expected\n[null]"},
    });

    // A member needs no id if its object is exactly of the declared class.
    Check<Verse>({{R"({"_type_":"verse","next":{"_type_":"verse","next":{}}})",
                   R"({"_type_":"verse","next":{"next":{}}})"}});

    SayStep say;
    const Step& step = say;
    // Through a reference to the base, the id is needed to tell which class was written.
    EXPECT_EQ(JsonSerializer::Encode(step), R"({"_type_":"say","guid":"","text":"","s":2})");
    // The tree made from the object's own class has no id, and its names are sorted.
    EXPECT_EQ(JsonSerializer::Encode(JsonSerializer::ObjectToHashtable(say)),
              R"({"guid":"","s":2,"text":""})");
    // Encode and ObjectToHashtable have each called the hook once.
    EXPECT_EQ(say.written, 2);
    EXPECT_EQ(JsonSerializer::Decode<SayStep>("{}")->read, 1);

    std::vector<std::unique_ptr<Step>> steps;
    steps.push_back(std::make_unique<Silent>());
    // An empty id is registered but not written, so this step looks like a plain one.
    EXPECT_EQ(JsonSerializer::Encode(steps), R"([{"guid":""}])");
    steps.push_back(std::make_unique<Stranger>());
    // Without a registration there is no id to write, which is an error in the program rather than
    // in a document.
    EXPECT_THROW(JsonSerializer::Encode(steps), std::logic_error);
}

TEST(JsonSerializer, WritesIndentedForPeople) {
    const Json tree = Json::Table({{"a", Json::List({1, Json::Table({})})}, {"b", Json::List({})}});
    // Each level is indented by two spaces. An empty table still takes two lines, whereas an empty
    // list stays on one.
    EXPECT_EQ(JsonSerializer::Encode(tree, 2),
              "{\n  \"a\": [\n    1,\n    {\n    }\n  ],\n  \"b\": []\n}");
}

TEST(JsonSerializer, RawValuesAreTablesAndLists) {
    Config config;
    // A bare number is a reported problem when it's read but an exception when it's written.
    config.raw = 5;
    EXPECT_THROW(JsonSerializer::Encode(config), std::logic_error);

    const Json one = Json::Table({{"s", 3}}), none;
    // A single table counts as a list with one element, and null below as an empty list.
    EXPECT_EQ(JsonSerializer::GetValuesAsIEnumerable<SayStep>(one).at(0).seconds, 3);
    EXPECT_EQ(JsonSerializer::GetValuesAsIEnumerable<SayStep>(Json::List({one, one})).size(), 2u);
    EXPECT_TRUE(JsonSerializer::ArrayListToGenericList<SayStep>(none).empty());
    EXPECT_EQ(JsonSerializer::Encode(JsonSerializer::GenericListToArrayList(std::vector{1, 2})),
              "[1,2]");
}

TEST(JsonSerializer, AppliesATreeToAnObject) {
    Config config;
    config.maximum = 9;
    // An empty tree changes nothing, and a table sets just the members it names, so "max" keeps
    // its 9.
    JsonSerializer::ApplyHashtableToObject(config, {});
    JsonSerializer::ApplyHashtableToObject(config, Json::Table({{"small", 1}}));
    EXPECT_EQ(config.maximum, 9);
    EXPECT_EQ(config.small, 1);
}

TEST(JsonSerializer, MarksItsWorkForRecorders) {
    struct Recorder : IMetricsRecorder {
        // The name is added when a scope begins and a semicolon when it ends, so the text shows
        // how scopes are nested.
        void Begin(std::string_view name) override { names.append(name) += ' '; }
        void End() override { names += "; "; }
        std::string RecordingStopped() override { return {}; }
        std::string names;
    };
    const auto recorder = std::make_shared<Recorder>();
    Metrics::StartRecording({recorder});
    (void)JsonSerializer::Decode<Group>(JsonSerializer::Encode(Group()));
    Metrics::StopRecording();
    // Encoding opens three nested scopes, for the call, the object and its list of steps, and
    // closes them together. Decoding opens a single one.
    EXPECT_EQ(
        recorder->names,
        "Encode(Group) ObjectEncoder(Group) ListEncoder(list of Step) ; ; ; Decode(Group) ; ");
}
