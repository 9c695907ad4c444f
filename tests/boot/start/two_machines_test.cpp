// Two devices of one player are running when something is due, and neither knows of the other. A
// prize that both have given the player counts once when their progress is merged.
#include "foundation/text/format.h"
#include "game_run.h"
#include "shared_service.h"

#include <set>

namespace {
using Lines = std::vector<std::string>;

// Commands that set how the service answers requests for the player's document, and changes to it.
// With an error, the device neither receives nor sends any progress.
Lines Documents(const char* answer) {
    return {Format("Service.Answer /game/v1/user-settings/get {0}", answer),
            Format("Service.Answer /game/v2/user-settings/patch {0}", answer)};
}

// A box whose first row is known.
constexpr auto buttonBox =
    R"(Service.Begin master-mind 86400 {"Theme":"MasterMindDefault","setup":{"StartingEnergy":9,"Stages":[)"
    R"({"Colors":[3,6],"RandomiseColorsOrder":false,"Reward":{"items":[{"id":"Inventory.Coin","amount":30}]}},)"
    R"({"Colors":[1,2],"Reward":{"items":[{"id":"Inventory.Coin","amount":70}]}}]}})";

// A present that adds nothing to the inventory.
constexpr auto fabricForTasks =
    R"(Configuration.Set TaskRewards {"allowProgressBasedRewards":true,"rewards":[{"episodeId":"Wrenna",)"
    R"("progressRewards":[{"progressPercentage":64,"rewardPackage":{"_type_":"PresentsRewardPackage",)"
    R"("Reward":{"items":[{"id":"Fabrics.fabric-gulls","amount":1}]}}}]}]})";

struct Feature {
    const char* name;  // the names of its prizes begin with this
    Lines begin;       // on one device, before the other one has its data
    Lines pay;         // on each device
};

const Feature features[] = {
    {"team-collection",
     {"Teams.Join town-2", "Service.Begin team-collection 86400", home, "Input.Press Go", "Wait 2",
      "Input.Press Close", "TeamCollection.Points 25"},
     {"TeamCollection.Claim 20", "Input.Press Close"}},
    {"season-pass-2",
     {"Service.Begin season-pass-2", home, "Input.Press Close", "Items.Give SeasonPass2.Points 3"},
     {"Season.Claim 0 0"}},
    {"master-mind",
     {buttonBox, home, "Input.Press Close"},
     {"MasterMind.Open", "Input.Press Colour3", "Input.Press Colour6", "Wait 3",
      "Input.Press Close"}},
    {"endless-offer",
     {"Service.Begin endless-offer", home, "Input.Press Close"},
     {"Input.Press EndlessOfferFeatureButton", "EndlessOffer.Take", "Wait 2", "Input.Press Close"}},
    {"level-rush-2",
     {"Service.Begin level-rush-2 86400", "LevelRush.TryActivate", "LevelRush.SetTier 3"},
     {"LevelRush.Claim 1", "LevelRush.Claim 2"}},
    {"find-hidden-items",
     {"Service.Begin find-hidden-items 86400", "Placement.Run FindHiddenItemsPlacement",
      "FindHiddenItems.SetTier 2"},
     {"FindHiddenItems.Claim 1"}},
    {"battle-royale",
     {"Service.Begin battle-royale 86400", "BattleRoyale.TryActivate", "BattleRoyale.SetSuccess",
      "FloorIsLava.UpdateSprint"},
     {"Input.Press FloorIsLava", "Input.Press Continue", "Wait 5"}},
    {"chapter Wrenna",
     {"Tasks.Jump sign"},
     {fabricForTasks, "Input.Press TaskButton", "Wait 1", home}},
};

// The names of the prizes in the player's save.
std::set<std::string> NamesIn(std::string_view told) {
    std::set<std::string> names;
    constexpr std::string_view key = "\"n\":\"";
    std::size_t at = told.find("\"in\":{\"cp\":[");
    const std::size_t end = told.find("]", at);
    while (at < end && (at = told.find(key, at)) < end) {
        at += key.size();
        names.emplace(told.substr(at, told.find('"', at) - at));
    }
    return names;
}

int CoinsIn(std::string_view told) {
    constexpr std::string_view line = "Inventory.Coin ";
    const std::size_t at = told.rfind(line);
    return at == told.npos ? -1 : std::atoi(told.data() + at + line.size());
}
}  // namespace

TEST_F(GameTest, SamePrizeOnTwoMachinesIsPaidOnce) {
    FetchThemes();
    const SharedService shared(folder);
    options.service = shared.address;
    const auto on = [this](const char* machine, Lines commands) {
        options.dataFolder = folder / machine;
        commands.insert(commands.end(), {"Items.Print", "UserSettings.SettingsToString"});
        return RunCommands(std::move(commands));
    };
    Lines begin{"Level 61", "Player.Name Odile"}, pay = Documents("-18");
    for (const Feature& feature : features) {
        begin.insert(begin.end(), feature.begin.begin(), feature.begin.end());
        pay.insert(pay.end(), feature.pay.begin(), feature.pay.end());
    }
    begin.insert(begin.end(), {"Account.SignIn Odile", "Cloud.Synchronize"});
    on("data", begin);
    const int before = CoinsIn(
        on("other", {"Account.SignIn Odile", "Cloud.Synchronize", "Input.Press Go", "Wait 1"}));

    const std::string told = on("data", pay), toldThere = on("other", pay);
    const std::set<std::string> names = NamesIn(told);
    ASSERT_FALSE(names.empty()) << told;
    EXPECT_EQ(names, NamesIn(toldThere)) << toldThere;
    for (const Feature& feature : features)
        EXPECT_TRUE(std::ranges::any_of(names, [&](const std::string& name) {
            return name.starts_with(feature.name);
        })) << feature.name;
    const int paid = CoinsIn(told);
    EXPECT_GT(paid, before);
    EXPECT_EQ(CoinsIn(toldThere), paid) << toldThere;
    for (const char* const machine : {"data", "other", "data"}) {
        Lines commands = Documents("normal");
        commands.insert(commands.end(), 2, "Cloud.Synchronize");
        EXPECT_EQ(CoinsIn(on(machine, commands)), paid) << machine;
    }
}

// Neither device knows of the other when the player signs in for the first time.
TEST_F(GameTest, PurchasesOfTwoMachinesAreMerged) {
    const SharedService shared(folder);
    options.service = shared.address;
    const auto on = [this](const char* machine, Lines commands) {
        options.dataFolder = folder / machine;
        commands.emplace_back("Items.Print");
        return CoinsIn(RunCommands(std::move(commands)));
    };
    for (const char* const machine : {"data", "other"})
        EXPECT_EQ(on(machine, {"Level 45", "Shop.Open", "Shop.Buy coins3", "Input.Press Pay",
                               "Input.Press TapArea", "Wait 4"}),
                  3300);
    for (const char* const machine : {"data", "other"})
        on(machine, {"Account.SignIn Odile", "Wait 2"});
    for (const char* const machine : {"other", "data", "other"})
        EXPECT_EQ(on(machine, {"Cloud.Synchronize"}), 6600) << machine;
}

TEST_F(GameTest, NewDeviceContinuesTheCurrentChapter) {
    const SharedService shared(folder);
    options.service = shared.address;
    options.dataFolder = folder / "data";
    RunCommands({"EpisodeProgression.Set 1", "Episodes.Switch Brenwyn", "Wait 1", "Cutscene.Skip",
                 "Wait 3", "Tasks.Jump walls", "Account.SignIn Odile", "Cloud.Synchronize"});
    options.dataFolder = folder / "other";
    const std::string told = RunCommands({"Account.SignIn Odile", "Episodes.Print"});
    EXPECT_TRUE(told.contains("Brenwyn current here")) << told;
}
