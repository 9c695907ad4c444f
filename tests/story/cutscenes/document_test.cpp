#include "engine/files/temporary_folder.h"
#include "engine/node/content_check.h"
#include "foundation/files/file_system.h"
#include "test_actions.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace {
class SceneDocument : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterTestActions(); }
    static std::shared_ptr<const CutsceneData> Read(const std::string& json) {
        return CutsceneAsset("Scene", json).Data().value();
    }
};
}  // namespace

TEST_F(SceneDocument, OldFilesPutTheirRecordsInTheFirstGroup) {
    const auto data =
        Read(R"({ "actions": [{ "_type_": "Work", "time": 1 }, null, { "_type_": "StopSkip" }],
                                "groups": [{ "N": "Later", "actions": [{ "_type_": "Comment" }] }] })");
    ASSERT_EQ(data->ActionGroups.size(), 2u);
    EXPECT_EQ(data->ActionGroups[0].Name, "UpgradedGroup");
    EXPECT_TRUE(data->LegacyActions.empty());
    ASSERT_EQ(data->ActionCount(), 3);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(data->GetActionIndex(*data->GetActionAtIndex(i)), i);
    EXPECT_EQ(data->FindParentGroup(*data->GetActionAtIndex(2)), &data->ActionGroups[1]);
    EXPECT_FALSE(data->GetActionAtIndex(3) || data->GetActionAtIndex(-1));
    EXPECT_EQ(data->GetActionIndex(WorkData()), -1);
}

TEST_F(SceneDocument, DuplicateIdsAreReplaced) {
    const auto data = Read(R"({ groups: [
        { actions: [{ _type_: "Work", guid: "a" }, { _type_: "Work", guid: "a" }, { _type_: "Work", guid: "b" }] },
        { actions: [{ _type_: "Work", guid: "b" }, { _type_: "Work" }] }] })");
    std::string kept;
    for (const ActionData* const action : data->Actions()) {
        const std::string guid = action->GUID();
        EXPECT_EQ(action->GUID(), guid);
        if (guid.size() == 24 && guid.ends_with("=="))
            kept += "new ";
        else
            kept += guid + ' ';
    }
    EXPECT_EQ(kept, "new a b new new ");
}

// An older version of the game may get newer scenes, and its editor must not damage them.
TEST_F(SceneDocument, KeepsUnknownRecordsAndMembers) {
    CutsceneAsset asset("Scene", R"({ "groups": [{ "mood": 1, "actions": [
        { "_type_": "Firework", "colours": ["red"], "parallel": true },
        { "_type_": "Work", "time": 2, "Condition": [{ "_type_": "Weather", "rain": true }] }] }] })");
    asset.Commit(asset.Data().value());
    for (const char* const kept :
         {R"({"_type_":"Firework","colours":["red"],"parallel":true})",
          R"("Condition":[{"_type_":"Weather","rain":true}])", R"("time":2)"})
        EXPECT_NE(asset.Json().find(kept), std::string::npos) << asset.Json();
    EXPECT_EQ(asset.ForceReload().value()->ActionCount(), 2);
}

TEST_F(SceneDocument, ErrorsTellTheCauseAndThePlace) {
    const struct {
        const char *json, *problem;
    } cases[] = {
        {"{ groups: [\n{ actions: [}] }", "line 2"},
        {"{ groups: [\n{ actions: {} }] }", "line 2, groups[0].actions: list expected"},
        {"{\ngroups: 5 }", "line 2, groups: list expected"},
        {"{ groups: [{ actions: [\n{ _type_: \"Work\", time: \"long\" }] }] }", "line 2"},
        {"[]", "table expected"},
    };
    for (const auto& [json, problem] : cases) {
        CutsceneAsset asset("Wrenna/overture", json);
        const auto document = asset.Data();
        ASSERT_FALSE(document) << json;
        EXPECT_TRUE(
            document.error().starts_with("Cutscene Wrenna/overture failed to deserialize "));
        EXPECT_NE(document.error().find(problem), std::string::npos) << document.error();
        EXPECT_EQ(asset.SetFromJson("").value()->ActionCount(), 0);
        EXPECT_FALSE(asset.Json().empty());
    }
}

TEST_F(SceneDocument, IsCheckedWithTheOtherContent) {
    const TemporaryFolder content;
    std::filesystem::create_directories(content / "Cutscenes/Wrenna");
    ASSERT_TRUE(FileSystem::WriteAllBytes(content / "Cutscenes/Wrenna/first.json",
                                          "{ groups: [{ actions: [\n"
                                          "{ _type_: \"Wrok\", time: 1 },\n"
                                          "{ _type_: \"Work\", tiem: 1 },\n"
                                          "{ time: 1 }] }] }")
                    .has_value());
    std::string faults;
    for (const std::string& fault : CheckContent(content.path)) faults += fault + '\n';
    for (const char* const fault :
         {"Cutscenes/Wrenna/first, line 2, groups[0].actions[0]: known \"_type_\" expected\n",
          "Cutscenes/Wrenna/first, line 3, groups[0].actions[1].tiem: unknown name",
          "Cutscenes/Wrenna/first, line 4, groups[0].actions[2]: known \"_type_\" expected\n"})
        EXPECT_NE(faults.find(fault), std::string::npos) << faults;
}
