#include "board/BoardFrom.h"
#include "board/level/LevelFaults.h"
#include "board/level/LevelGoals.h"
#include "board/level/LevelRegions.h"
#include "board/level/Traits.h"
#include "board/level/TutorialDefinition.h"
#include "board/level/UnlockableAreasData.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/records/kind_table.h"

#include <gtest/gtest.h>

namespace {
std::string TextOfLevel(const std::string& name) {
    return *FileSystem::ReadAllText(SOURCE_FOLDER "/content/levels/" + name + ".json");
}

std::expected<std::unique_ptr<LevelData>, std::string> ReadLevel(std::string_view text) {
    GameAssets();  // registers all records
    return LevelData::Read(text);
}

// The text without spaces, and with the names in each table sorted.
std::string Plain(std::string_view text) {
    return JsonSerializer::Encode(JsonText::Parse(text)->Top().Tree());
}

std::string FeaturesOf(const LevelData& level) {
    return JsonSerializer::Encode(
        *JsonText::Parse(JsonSerializer::Encode(level))->Top().Tree().Find("sd"));
}
}  // namespace

TEST(LevelDocument, KeepsEveryKindOfRecord) {
    const std::string text = TextOfLevel("every-record");
    const auto level = ReadLevel(text);
    ASSERT_TRUE(level) << level.error();
    EXPECT_EQ(Plain(JsonSerializer::Encode(**level)), Plain(text));
    for (const KindTable* const kind :
         {&Kinds<LevelFeatureData>::Table(), &Kinds<CellTrait>::Table(),
          &Kinds<RuntimeState>::Table(), &Kinds<TutorialStepData>::Table()})
        for (const KindClass& known : kind->All().classes)
            EXPECT_NE(text.find("\"_type_\": \"" + known.id + "\""), text.npos) << known.id;
}

TEST(LevelDocument, ConvertsOlderFormats) {
    const struct {
        std::string_view rule, old, features;
    } cases[] = {
        {"there is always basic data", R"({"s":1})",
         R"({"b":{"_type_":"b","d":0,"dg":true,"m":100,"t":0}})"},
        {"the type only counts if there are goals", R"({"d":30,"t":2})",
         R"({"b":{"_type_":"b","d":30,"dg":true,"m":100,"t":0}})"},
        {"moves were part of the goals", R"({"d":30,"t":2,"lg":{"mm":25}})",
         R"({"Goals":{"_type_":"Goals","gl":[],"mm":25,"ub":0},)"
         R"("b":{"_type_":"b","d":30,"dg":true,"m":25,"t":2}})"},
        {"existing basic data stays", R"({"d":30,"sd":{"b":{"_type_":"b","m":9}}})",
         R"({"b":{"_type_":"b","d":0,"dg":true,"m":9,"t":0}})"},
        {"records get the keys of their classes, and replace existing ones",
         R"({"sd":{"b":{"_type_":"b"},"Unboxing":{"_type_":"Unboxing","um":[{}]}},)"
         R"("fts":{"time":{"$type":"TimedLevelFeatureData"},"x":{"_type_":"Unboxing"},"y":null}})",
         R"({"TimedLevelFeatureData":{"_type_":"TimedLevelFeatureData","tl":30},)"
         R"("Unboxing":{"_type_":"Unboxing","um":[]},)"
         R"("b":{"_type_":"b","d":0,"dg":true,"m":100,"t":0}})"},
        {"separate members replace both",
         R"({"sd":{"b":{"_type_":"b"},"LevelRegions":{"_type_":"LevelRegions","rs":[{}]}},)"
         R"("fts":{"x":{"_type_":"LevelRegions","rs":[{},{}]}},"lr":{"rs":[]}})",
         R"({"LevelRegions":{"_type_":"LevelRegions","rs":[]},)"
         R"("b":{"_type_":"b","d":0,"dg":true,"m":100,"t":0}})"},
    };
    for (const auto& [rule, old, features] : cases) {
        const auto level = ReadLevel(old);
        ASSERT_TRUE(level) << rule << ": " << level.error();
        EXPECT_EQ(FeaturesOf(**level), features) << rule;
    }
}

TEST(LevelDocument, OldLevelIsWrittenInTheCurrentFormat) {
    const auto old = ReadLevel(TextOfLevel("old-document"));
    ASSERT_TRUE(old) << old.error();
    const std::string text = JsonSerializer::Encode(**old);
    const Json written = JsonText::Parse(text)->Top().Tree();
    for (const auto key : {"lg", "sc", "lr", "ua", "td"}) EXPECT_FALSE(written.Find(key)) << key;
    EXPECT_EQ(written.Find("fts")->Is(), Json::Kind::Null);
    EXPECT_EQ(written.Find("sd")->Members().size(), 7u);
    EXPECT_EQ(JsonSerializer::Encode(**ReadLevel(text)), text);
}

TEST(LevelDocument, UnknownRecordsAreErrors) {
    const struct {
        std::string_view text, place;
    } cases[] = {
        {R"({"sd":{"Nobody":{"_type_":"Nobody"}}})", "sd.Nobody"},
        {R"({"sd":{"b":{"m":5}}})", "sd.b"},
        {R"({"td":{"steps":[{"_type_":"TutorialStepWithOverlay"}]}})", "td.steps[0]"},
        {R"({"bd":{"cells":[{},{"trts":[{"_type_":"CTXX"}]}]}})", "bd.cells[1].trts[0]"},
        {R"({"bd":{"pcs":[{"sd":[{"_type_":"TopSpawnState"}]}]}})", "bd.pcs[0].sd[0]"},
        {R"({"s":"soon"})", "s: "},
        {"{\"s\":1,\n\"bd\":}", "line 2"},
    };
    for (const auto& [text, place] : cases) {
        const auto level = ReadLevel(text);
        ASSERT_FALSE(level) << text;
        EXPECT_NE(level.error().find(place), std::string::npos) << level.error();
    }
}

TEST(LevelDocument, DistinguishesMissingFromEmptyLists) {
    const auto level = ReadLevel(
        R"({"bd":{"cells":null},"sd":{"SpawnC":{"_type_":"SpawnC","sp":[{"sd":[null]}],"pdsp":[]}}})");
    ASSERT_TRUE(level) << level.error();
    EXPECT_FALSE((*level)->boardData.cells);
    EXPECT_TRUE((*level)->boardData.pieces);
    const auto& spawning = *(*level)->GetData<SpawningConfiguration>();
    EXPECT_TRUE(spawning.preDeterminedPieces);
    EXPECT_FALSE(SpawningConfiguration().preDeterminedPieces);
    EXPECT_TRUE(spawning.spawners[0].pieceStates.empty());
}

TEST(LevelDocument, HoldsOneRecordOfEachKind) {
    struct Unregistered final : LevelFeatureData {
        void Members(MemberList&) override {}
    };
    const auto level = ReadLevel(R"({"sd":{"other":{"_type_":"LevelRegions","rs":[{},{}]}}})");
    EXPECT_FALSE((*level)->GetData<LevelRegions>());  // looked up by the id of its class
    (*level)->Edit<LevelRegions>();
    EXPECT_TRUE((*level)->GetData<LevelRegions>()->regions.empty());
    (*level)->RemoveData<LevelRegions>();
    EXPECT_FALSE((*level)->GetData<LevelRegions>());
    EXPECT_THROW((*level)->GetData<Unregistered>(), std::logic_error);
    EXPECT_THROW((*level)->SetData(std::make_unique<Unregistered>()), std::logic_error);
}

TEST(LevelFaults, FindLevelsThatSpawnOnlyOneColour) {
    using enum MatchColors;
    const std::pair<std::vector<MatchColors>, bool> cases[] = {
        {{}, false},  // all colours are used then
        {{None}, false},
        {{Red}, true},
        {{Red, None, Red}, true},  // if a spawner names a colour, only named colours are spawned
        {{Red, Blue}, false},
    };
    for (const auto& [colours, isSingle] : cases) {
        LevelData level;
        for (const MatchColors colour : colours) {
            auto state = std::make_unique<ColorableState>();
            state->SetColors(colour);
            level.Edit<SpawningConfiguration>().spawners.emplace_back().pieceStates.push_back(
                std::move(state));
        }
        EXPECT_EQ(LevelFaults::HasSingleColour(level), isSingle) << colours.size();
    }
}

TEST(LevelFaults, FindGoalsWithoutPieces) {
    const std::pair<LevelGoal, const char*> cases[] = {
        {{.pieceId = "crate", .isClearAllGoal = true}, ""},
        {{.pieceId = "carpet", .isClearAllGoal = true}, "carpet"},
        {{.pieceId = "carpet", .pieceGoal = 5}, ""},  // these may be spawned later
    };
    for (const auto& [goal, none] : cases) {
        LevelData level;
        level.boardData.pieces->emplace_back().id = "crate";
        level.Edit<LevelGoals>().goals = {goal};
        EXPECT_EQ(LevelFaults::FindGoalWithoutPieces(level), none);
        level.RemoveData<LevelGoals>();
        level.Edit<UnlockableAreasData>().areas.emplace_back().unlockGoal = goal;
        EXPECT_EQ(LevelFaults::FindGoalWithoutPieces(level), none);
    }
}

TEST(LevelFaults, FindPortalLoops) {
    const struct {
        const char* what;
        int source, destination;  // rows in a column of three cells, counted from below
        int id;                   // of the destination; the source has 1
        bool isCircle;
    } cases[] = {
        {"down", 2, 0, 1, false}, {"up again", 0, 2, 1, true}, {"elsewhere", 0, 2, 2, false}};
    for (const auto& one : cases) {
        LevelData level;
        for (int y = 0; y < 3; ++y) level.boardData.cells->emplace_back().pos = {0, y};
        const auto add = [&](int y, PortalType type, int id) {
            auto portal = std::make_unique<CellTraitPortal>();
            portal->portalType = type;
            portal->portalId = id;
            (*level.boardData.cells)[std::size_t(y)].traits.push_back(std::move(portal));
        };
        add(one.source, PortalType::Source, 1);
        add(one.destination, PortalType::Destination, one.id);
        EXPECT_EQ(LevelFaults::HasPortalLoop(level), one.isCircle) << one.what;
    }
}

TEST(LevelGoal, GivesItsColourAsAState) {
    LevelGoal goal;
    goal.colors = MatchColors::Pink;
    EXPECT_EQ(goal.GetState<HitByColourState>()->Colors(), MatchColors::Pink);
    EXPECT_EQ(goal.GetState<IStateWithAssignableColour>()->Colors(), MatchColors::Pink);
    EXPECT_FALSE(goal.GetState<SpawningConfiguration>());
}
