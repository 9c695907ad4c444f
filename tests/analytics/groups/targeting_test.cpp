/*
 * Checks the targeting parameters from the provider's registration to the encoded output. The
 * fixture builds a provider over a handler, and the tests read only the handler, so each value
 * they see has travelled through both. Spending, finished tasks and level results reach the
 * tracker as events raised on shared objects, and it keeps its counts in the state that the
 * section holds. Time moves only when a test passes it on the player's calendar, which is how the
 * limit of 24 hours is met to the second.
 */
#include "analytics/groups/ClientTargetingParametersProvider.h"
#include "analytics/groups/TimedClientParameters.h"
#include "cloud/client/TargetingParametersHandler.h"
#include "economy/lives/OwnedLives.h"
#include "foundation/records/json_serializer.h"
#include "level/metrics/ILevelAttemptsTracker.h"
#include "level/next/GivenLevel.h"
#include "level/next/ILevelInfoFetcher.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"
#include "social/challenges/lava/IFloorIsLavaEvents.h"
#include "story/episodes/model/GivenStory.h"
#include "story/tasks/model/ITaskEvents.h"
#include "story/tasks/model/TaskTree.h"

#include <gtest/gtest.h>

namespace {
using TimedState = TimedClientParametersPersistableState;

struct TimedSection : IUserSettingsGetter<TimedState> {
    std::shared_ptr<TimedState> Get() const override { return state; }
    // Sends the state through JSON and back, so a field that isn't serialized would lose its value
    // here. The result is assigned into the existing object, because Get has already handed out
    // pointers to it.
    void Reload() {
        *state = JsonSerializer::Decode<TimedState>(JsonSerializer::Encode(*state)).value();
    }
    const std::shared_ptr<TimedState> state = std::make_shared<TimedState>();
};

struct ThirdTry : ILevelInfoFetcher, ILevelAttemptsTracker {
    bool CanFetchLevelInfo() const override { return true; }
    std::shared_ptr<ILevelInfo> GetInfoForCurrentAvailableLevel() override { return level; }
    int GetAttemptsAtLatestLevel() const override { return 2; }
    std::shared_ptr<ILevelInfo> level = std::make_shared<GivenLevel>("Main", 12);
};

struct CarriedItems : IGameItemAmountGetter {
    explicit CarriedItems(const IInventoryService& inventory) : inventory(inventory) {}
    std::string Domain() const override { return "Inventory"; }
    std::optional<int> TryGetAmount(const GameItemId& id) const override {
        // Shuffle boosters have no amount here, yet the first test expects "boosterShuffle":0, so
        // an absent amount must come out as zero and not as null.
        if (id.domain != Domain() || id.item == "BoosterShuffle") return {};
        return inventory.GetAmount(id.item);
    }
    const IInventoryService& inventory;
};

struct TargetingTest : testing::Test {
    void Win(bool won) {
        LevelSessionIdContainer id;
        LevelSessionData session(id);
        session.SetCompletedStatus(won);
        levels.FinalResult.Raise(session);
    }
    std::string Value(const char* key) const {
        const Json all = handler.GetTargetingParameters();
        const Json* const value = all.Find(key);
        return value ? JsonSerializer::Encode(*value) : "none";
    }

    // Members are built in this order and destroyed in reverse. The provider comes last because it
    // is given references to nearly everything above it.
    OwnedLives player;
    TimedSection section;
    ILevelSessionEvents levels;
    ITaskEvents tasks;
    GivenEpisode episode;
    ThirdTry level;
    CarriedItems items{player.inventory};
    TargetingParametersHandler handler;
    IFloorIsLavaEvents floorIsLava;
    TimedClientParametersTracker timed{player.document,  section, levels,
                                       player.inventory, tasks,   floorIsLava};
    const ClientTargetingParametersProvider provider{handler,      episode, level, level,
                                                     player.lives, timed,   items};
};
}  // namespace

TEST_F(TargetingTest, ServiceGetsSixteenParameters) {
    player.inventory.Set("BoosterBomb", 3, {});
    EXPECT_EQ(JsonSerializer::Encode(handler.GetTargetingParameters()),
              R"({"boosterBomb":3,"boosterClearHorizontal":0,"boosterClearSingle":0,)"
              R"("boosterClearVertical":0,"boosterMagic":0,"boosterShuffle":0,"coin":0,)"
              R"("coinsSpentPerDay":0,"episodeId":null,"floorIsLavaFinished":true,)"
              R"("isFirstTimeOutOfLives":false,"levelAttempt":2,"levelNumber":12,"lives":5,)"
              R"("star":0,"taskDonePerDay":0})");
    // With no current level the number falls back to 0 instead of failing.
    level.level = nullptr;
    EXPECT_EQ(Value("levelNumber"), "0");
}

TEST_F(TargetingTest, CountsForTwentyFourHours) {
    const TaskTreeData data;
    TaskTree tree(data, TaskTreeStateStorage("harbour", player.document), tasks);
    player.inventory.Add("Coin", 50, {});
    player.inventory.Consume("Coin", 30, {});
    player.inventory.Consume("Life", 1, {});
    tasks.TaskCompleted.Raise("harbour", tree, "sail");
    Win(true);
    Win(false);
    // One second before the 24 hours are over, so the counts must still be there after the reload.
    player.calendar.Pass(24 * 3600 - 1);
    section.Reload();
    // The two texts are joined: "30" coins and "1" task give "301". The life that was consumed
    // isn't counted as coins, and the lost level doesn't add to the one completed.
    EXPECT_EQ(Value("coinsSpentPerDay") + Value("taskDonePerDay"), "301");
    EXPECT_EQ(timed.GetParameters().TotalLevelsCompleted, 1);

    player.calendar.Pass(1);
    player.inventory.Consume("Coin", 5, {});  // still belongs to the old 24 hours
    // Both counts are zero again, and the 5 coins spent just before have gone with the old period.
    // Only the next 5 appear in the new one.
    EXPECT_EQ(Value("coinsSpentPerDay") + Value("taskDonePerDay"), "00");
    player.inventory.Consume("Coin", 5, {});
    EXPECT_EQ(Value("coinsSpentPerDay"), "5");
    floorIsLava.FloorIsLavaFinished.Raise(false);
    EXPECT_EQ(Value("floorIsLavaFinished"), "false");
}
