#include "level/next/IMainProgressionModel.h"
#include "social/teams/lists/RowList.h"
#include "social/teams/views/LevelSelector.h"
#include "ui/views/WrittenScreen.h"

void RegisterTeamLists();

using namespace teams;

namespace {
struct Progression : IMainProgressionModel {
    int GetProgress() const override { return progress; }
    int progress = 0;
};
struct Config : IConfigGetter<TeamConfig> {
    std::shared_ptr<const TeamConfig> Get() const override {
        return std::make_shared<TeamConfig>(config);
    }
    TeamConfig config;
};

struct Item {
    std::string id, text;
    bool operator==(const Item& other) const { return id == other.id; }
};

struct TeamListTest : WrittenScreen {
    static void SetUpTestSuite() { RegisterOnce({RegisterTeamLists}); }
};
}  // namespace

// Steps of 50. Teams open at level 75, and the player has reached level 181.
TEST(LevelSelector, OffersNothingAboveThePlayerButTheLowestLevel) {
    Config config;
    config.config.RequiredLevelStepSize = 50;
    config.config.UnlockedLevel = 74;
    const TeamDetails details(config);
    Progression progression;
    progression.progress = 180;
    const LevelSelector levels(details, progression);
    EXPECT_EQ(levels.GetClosestStepToUserLevel(), 149);
    EXPECT_EQ(levels.GetNextStep(149), 149);
    EXPECT_EQ(levels.GetPreviousStep(149), 99);
    EXPECT_EQ(levels.GetPreviousStep(99), 74);
    EXPECT_EQ(levels.GetNextStep(74), 99);
    progression.progress = 20;
    EXPECT_EQ(levels.GetClosestStepToUserLevel(), 74);
}

TEST_F(TeamListTest, ReusesTheRowsOfRemainingItems) {
    Node& node =
        Show(R"({ place: {}, TeamListWidget: { list: "Port", loading: "Wait", empty: "Empty" },
        children: { Port: { ScrollView: { content: "Rows" }, children: { Rows: {} } }, Wait: {}, Empty: { Text: {} } } })");
    auto& list = *node.Find<TeamListWidget>();
    files["row"] = "{ place: {}, ListEntry: {} }";
    std::string told;
    RowList<Item> rows(
        list, [](const Item& item) { return item.id == "hidden" ? "" : "row"; },
        [&](Node& row, const Item& item, int place) {
            told += row.name + item.text + std::to_string(place);
        });
    rows.Apply({{"a", "A"}, {"hidden", "?"}, {"b", "B"}});
    EXPECT_EQ(told, "0A01B1");
    Node& stays = *list.Rows().Children()[1];
    std::string pressed;
    const Connection heard =
        rows.EntryPressed.Connect([&](const Item& item, ListEntry&) { pressed += item.text; });

    told.clear();
    rows.Apply({{"b", "new"}, {"c", "C"}});
    Frames(1);
    EXPECT_EQ(told, "0new01C1");
    EXPECT_EQ(list.Rows().Children()[0], &stays);
    EXPECT_EQ(list.Rows().Children().size(), 2u);
    stays.Call("EntryPressRegistered");
    EXPECT_EQ(pressed, "new");
    rows.Apply({});
    EXPECT_TRUE(rows.IsEmpty());
}
