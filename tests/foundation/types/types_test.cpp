#include "foundation/types/types.h"

#include "foundation/records/marks.h"
#include "foundation/types/constants.h"
#include "foundation/types/metadata_cache.h"
#include "foundation/types/schema.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <optional>

namespace {
NAMED_ENUM(Mood, Calm, Angry = 4)
TEXT_CONSTANTS(TeamTypes, OPEN = "open", CLOSED = "closed, for now", NONE = "")

struct ISkippable {
    virtual ~ISkippable() = default;
};

struct Line {
    void Members(MemberList& m) {
        m("text", text, {"What is said", Mark::SourceText});
        m("answers", answers);
    }
    std::string text;
    std::vector<Line> answers;
};

struct Scene {
    virtual ~Scene() = default;
    virtual void Members(MemberList& m) { m("guid", guid, Mark::Personal); }
    std::string guid;
};

struct Talk : Scene, ISkippable {
    void Members(MemberList& m) override {
        m("mood", mood);
        m("lines", lines, "In turn");
        m("next", next);
        m("wait", wait);
        Scene::Members(m);
    }
    Mood mood = Mood::Angry;
    std::vector<Line> lines;
    std::unique_ptr<Scene> next;
    std::optional<float> wait = 0.5f;
};

struct Pause : Scene {};

struct Doubled : Scene {
    void Members(MemberList& m) override {
        Scene::Members(m);
        Scene::Members(m);
    }
};

struct Items : ICustomSchemaEnumValuesProvider {
    std::vector<std::string> GetValues() const override { return {"Coin"}; }
    std::string GetEnumIdentifier() const override { return "items"; }
};

const bool scenesAreRegistered = [] {
    Kinds<Scene>::Add<Talk, ISkippable>("talk", "People talk");
    Kinds<Scene>::Add<Pause>("", {}, "src/story/cutscenes/Register.cpp");
    Kinds<ICustomSchemaEnumValuesProvider>::Add<Items>("");
    return true;
}();

std::string NamesOf(const std::vector<const KindClass*>& types) {
    std::string names;
    for (const KindClass* type : types) names += type->id + ";";
    return names;
}
}  // namespace

TEST(Types, AreFilteredByBaseClassInterfaceAndModule) {
    EXPECT_EQ(NamesOf(GetTypes({})), "talk;;;");
    EXPECT_EQ(NamesOf(GetTypes({.inheritsFrom = &typeid(Scene)})), "talk;;");
    EXPECT_EQ(NamesOf(GetTypes({.implementsInterfaces = {&typeid(Scene), &typeid(ISkippable)}})),
              "talk;");
    EXPECT_EQ(NamesOf(GetTypes({{AssemblyFilter::Tests}})), "talk;;");
    EXPECT_EQ(GetTypesDerivedFrom<Scene>().size(), 1u);
    EXPECT_EQ(GetTypesDerivedFrom<Talk>().size(), 0u);

    const auto texts = GetProperties({.hasAttributes = Mark::SourceText});
    ASSERT_EQ(texts.size(), 1u);
    EXPECT_EQ(texts[0].property.name, "lines[].text");
}

TEST(Types, AreDescribedForPeople) {
    EXPECT_EQ(DescribeTypes("Scene"),
              "Scene\n"
              "  talk: Talk in foundation/types  // People talk\n"
              "    mood: one of Calm, Angry = 4 = Angry\n"
              "    lines: list of Line  // In turn\n"
              "    lines[].text: text = \"\"  // What is said; source text\n"
              "    lines[].answers: list of Line\n"
              "    next: Scene\n"
              "    wait: number = 0.5\n"
              "    guid: text = \"\"  // personal\n"
              "  (no id): Pause in story/cutscenes\n"
              "    guid: text = \"\"  // personal\n");
    EXPECT_EQ(DescribeTypes("nobody"), "");
}

TEST(AssemblyFilter, MatchesModuleNames) {
    using enum AssemblyFilter;
    const struct {
        const char* name;
        std::vector<AssemblyFilter> matches;
    } cases[] = {
        {"", {}},
        {"Game, Version=1", {Runtime, Production, All}},
        {"Games, Version=1", {}},
        {"Game-Editor, Version=1", {Editor, Production, All}},
        {"com.korvanegames.fibers", {Runtime, Production, All}},
        {"com.korvanegames.fibers.editor, Version=1.2.3.4", {Editor, Production, All}},
        {"com.korvanegames.fibers.tests", {RuntimeTests, Tests, All}},
        {"com.korvanegames.fibers.anything.tests", {EditorTests, Tests, All}},
        {"com.othergames.fibers", {}},
    };
    for (const auto& [name, matches] : cases)
        for (int i = 0; i <= int(All); ++i)
            EXPECT_EQ(MatchesMultiFilter(name, AssemblyFilter(i)),
                      std::ranges::count(matches, AssemblyFilter(i)) == 1)
                << name << " " << i;
    EXPECT_THROW(MatchesMultiFilter("com.korvanegames.a.b.c.d", Runtime), std::logic_error);
    EXPECT_THROW(MatchesMultiFilter("Game,", AssemblyFilter(7)), std::out_of_range);
    EXPECT_EQ(AssemblyOfFile("/home/src/game/src/board/power/Register.cpp"),
              "com.korvanegames.board-power");
}

TEST(TextConstants, AreListedAsTheyAreWritten) {
    EXPECT_STREQ(TeamTypes::OPEN, "open");
    const auto constants = GetConstNamesAndValues<TeamTypes>();
    ASSERT_EQ(constants.size(), 3u);
    EXPECT_EQ(constants[1].name, "CLOSED");
    EXPECT_EQ(constants[1].value, "closed, for now");
    EXPECT_EQ(GetNonEmptyConstStringValues<TeamTypes>().size(), 2u);
}

TEST(Schema, ListsThePossibleValuesOfAMember) {
    EXPECT_EQ(GetChildTypesAsStrings({.polymorphismEnabled = &typeid(Scene)}),
              std::vector<std::string>{"Talk"});
    EXPECT_THROW(OnPlatforms({}), std::invalid_argument);
    EXPECT_THROW(InStates({}), std::invalid_argument);

    SchemaEnumProviders providers(AssemblyFilter::All);
    EXPECT_EQ(providers.GetSchemaProvider("items"), nullptr);
    providers.ResolveEnumProviders();
    EXPECT_EQ(providers.GetSchemaProvider("items")->GetValues(), std::vector<std::string>{"Coin"});
}

TEST(JsonTypeInfos, AnswerFromTheProgramOrFromAResource) {
    MetadataCache cache;
    EXPECT_FALSE(LoadJsonTypeInfos(TypeInfoLoader([](auto) { return std::nullopt; }), cache));
    EXPECT_EQ(cache.GetTypeIdFromType("Talk"), "talk");
    EXPECT_EQ(cache.GetDerivedTypeWithId("talk", "Scene"), "Talk");
    EXPECT_TRUE(cache.IsValidForPolymorphism("Pause"));
    EXPECT_FALSE(cache.IsValidForPolymorphism("Line"));
    EXPECT_EQ(cache.GetPropertyMetadatas("Talk").size(), 5u);
    EXPECT_EQ(*cache.TryGetPropertyMetadata("Talk", "next"),
              (PropertyMetadata{"next", true, true}));
    EXPECT_FALSE(cache.TryGetPropertyMetadata("Talk", "lines")->omitIfNull);

    const auto load = [](std::string text) {
        return TypeInfoLoader([&](auto) { return text; }).Load<JsonTypeInfos>("JsonTypeInfos");
    };
    const JsonTypeInfos infos = MetadataCache::GenerateTypeInfoForRuntimeAssemblies();
    EXPECT_EQ(load(infos.Serialize()), infos);

    const std::string tests = "com.korvanegames.foundation-types.tests\n#\n";
    const JsonTypeInfos old =
        *load(tests +
              "Scene\t0\r\nGone\t0\nTalk\t0\n#\n0\ntalk\t2\ngone\t1\n#\n1\n#\n#\n"
              "1\tgone\tfalse\na\tA\tTrue\tFalse\n#\n2\told\tFalse\n#\n#\n");
    EXPECT_EQ(old.baseTypeInfos.size(), 1u);
    cache.Clear();
    cache.AppendMetaData(old);
    EXPECT_EQ(cache.GetTypeIdFromType("Talk"), "old");
    EXPECT_EQ(cache.GetDerivedTypeWithId("talk", "Scene"), "Talk");
    EXPECT_EQ(cache.GetDerivedTypeWithId("items", "ICustomSchemaEnumValuesProvider"), "");

    EXPECT_THROW(load("com.korvanegames.nobody\n#\n"), std::invalid_argument);
    EXPECT_THROW(load(tests + "Talk\t0\n#\n#\n0\t\tFalse\na\tA\tTrue\tFalse\na\tB\tTrue\tFalse\n"),
                 std::invalid_argument);
    EXPECT_THROW(load(tests + "Talk\tzero\n"), std::invalid_argument);
}
