// The rules of the attic: each stroke costs a broom, each board pays once.
#include "cloud/accounts/FakeAccount.h"
#include "cloud/accounts/Profile.h"
#include "diagnostics/GivenConfig.h"
#include "economy/items/InventoryInMemory.h"
#include "economy/items/InventoryItem.h"
#include "economy/items/InventoryService.h"
#include "foundation/records/json_serializer.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/ILevelSessionBasicEvents.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelPlayingContext.h"
#include "level/session/LevelSessionData.h"
#include "liveops/features/live_features.h"
#include "minigames/hiddenitems/FindHiddenItemsLevelRewardGiver.h"
#include "minigames/hiddenitems/FindHiddenItemsSystem.h"
#include "rewards/core/LoggingRewards.h"

#include <gtest/gtest.h>

namespace {
constexpr auto twoTiers = R"({"meta": {"Tiers": [
    {"rewards": {"items": [{"id": "Inventory.Coin", "amount": 40}]}},
    {"rewards": {"items": [{"id": "Inventory.Rocket", "amount": 1}]}}]}})";

// A key at (1, 2) and a vase of 1 × 2 at (0, 0). In the other layout, the key is at (1, 0).
FindHiddenItemsGameboardAsset BoardOfThree(std::string name) {
    FindHiddenItemsGameboardAsset board{.name = std::move(name), .boardSize = 3};
    for (const int y : {2, 0}) {
        FindHiddenItemsGameboardLayout& layout = board.layouts.emplace_back();
        layout.Hash = board.name + std::to_string(y);
        layout.BoardSize = 3;
        layout.Slots.resize(9);
        layout.AddHiddenItem({"key", 1, 1}, 1, y);
        layout.AddHiddenItem({"vase", 1, 2}, 0, 0);
    }
    return board;
}

struct Boards : IFindHiddenItemsContent {
    bool AreAssetsAvailable() const override { return areHere; }
    const FindHiddenItemsCompositionAsset* FindComposition(int tiers) override {
        return tiers == 2 ? &run : nullptr;
    }
    std::string FindProblem(int tiers) override { return tiers == 2 ? "" : "no boards"; }
    FindHiddenItemsCompositionAsset run{{BoardOfThree("a"), BoardOfThree("b")}};
    bool areHere = true;
};

struct AtticTest : testing::Test, LiveFeatures {
    AtticTest()
        : LiveFeatures([](SettingsSections& sections) {
              sections.Add<Inventory::PersistableState>("in", Table::Private);
          }) {
        config->UnlocksAtLevel = 42;
        progress.SetProgress(41);
        TakeLog();
    }
    void Offer(const char* metaData = twoTiers) {
        FeatureDTO run = RunOf("find-hidden-items", ++runs);
        run.Meta = JsonSerializer::Decode<FeatureDTO>(metaData).value().Meta;
        Send({run});
        told.Text();
    }
    void Begin(int brooms) {
        Offer();
        EXPECT_TRUE(attic.activator.TryActivate());
        inventory.held[InventoryItem::FindHiddenItemsObstacleRemover] = brooms;
    }
    int Brooms() const {
        return inventory.GetAmount(InventoryItem::FindHiddenItemsObstacleRemover);
    }
    // The tier, the heaps that are left, and the things that were found, such as "1 7 vase".
    std::string Seen() {
        const auto* const board = attic.play.OpenGameboard();
        std::string seen = std::to_string(attic.progression.CurrentTierIndex());
        if (!board) return seen;
        seen += Format(" {0}", attic.play.HeapsLeft());
        for (const HiddenItemData& item : board->EnumerateHiddenItemData())
            if (board->IsFound(item)) seen += " " + item.id;
        return seen;
    }
    // Clears all heaps that cover things on the current board.
    void FindAll() {
        const auto items = attic.play.OpenGameboard()->EnumerateHiddenItemData();
        for (const HiddenItemData& item : items)
            for (int y = item.y; y < item.y + item.height; ++y)
                EXPECT_EQ(attic.play.Sweep(item.x, y), "");
    }
    auto State() {
        return Features()
            .GetAllActivatedFeatures()
            .at(0)
            ->GetCustomInstanceData<FindHiddenItemsInstanceCustomData>();
    }

    int runs = 0;
    GivenConfig<FindHiddenItemsConfig> config;
    ProgressionInMemory progress;
    InventoryInMemory inventory;
    FakeAccount account;
    Boards boards;
    LoggingRewards paying;
    HiddenItemsPlayServices services{paying, paying, inventory, Document(), Features()};
    RecordingAnalytics told{AddHiddenItemsEvents};
    FindHiddenItemsSystem attic{Features(), progress, config, services, account, boards, told};
};
}  // namespace

TEST_F(AtticTest, ItemsAreFoundOnceFullyUncovered) {
    Begin(5);
    EXPECT_EQ(Seen(), "0 9");
    EXPECT_EQ(attic.play.Sweep(0, 0), "");
    EXPECT_EQ(Seen(), "0 8");
    EXPECT_EQ(attic.play.Sweep(0, 0), "There is no heap at 0 0");
    EXPECT_EQ(attic.play.Sweep(3, 0), "There is no heap at 3 0");
    EXPECT_EQ(attic.play.Sweep(0, 1), "");
    EXPECT_EQ(Seen(), "0 7 vase");
    EXPECT_EQ(Brooms(), 3);
    inventory.held.clear();
    EXPECT_EQ(attic.play.Sweep(2, 2), "There is no broom left");
    const std::string run = " FeatureInstanceId=find-hidden-items-1\n";
    EXPECT_EQ(told.Text(), "hiddenItemsItemHit ItemId=vase BoardX=0 BoardY=0 CurrentToolCount=4" +
                               run + "hiddenItemsItemMiss BoardX=0 BoardY=1 CurrentToolCount=3" +
                               run);
}

TEST_F(AtticTest, EachBoardLeadsToTheNextAndPaysOnce) {
    Begin(9);
    FindAll();
    EXPECT_EQ(Seen(), "1 9");
    EXPECT_EQ(attic.play.Claim(1), "There is nothing to claim in tier 2");
    EXPECT_EQ(attic.play.Claim(0), "");
    EXPECT_EQ(attic.play.Claim(0), "There is nothing to claim in tier 1");
    EXPECT_EQ(TakeLog(), "display hidden-items:40Coin");
    const auto stored =
        JsonSerializer::Decode<FindHiddenItemsInstanceCustomData>(JsonSerializer::Encode(*State()));
    EXPECT_EQ(stored->TiersClaimed, std::vector{0}) << "otherwise it would pay after each start";
    FindAll();
    EXPECT_EQ(Seen(), "2");
    EXPECT_EQ(attic.play.Sweep(2, 2), "There is nothing to sweep now");
    EXPECT_FALSE(attic.progression.CanClearCurrentTier()) << "there is nothing left to do";
    attic.play.GrantUnclaimedRewards();
    EXPECT_EQ(TakeLog(), "hidden-items:1Rocket");
    EXPECT_FALSE(attic.rewards.HasUnclaimed());
}

// If a saved board can't be continued, it starts again.
TEST_F(AtticTest, SavedBoardIsContinued) {
    Begin(9);
    attic.play.Sweep(0, 0);
    const std::string layout = State()->GameboardState->Hash;
    attic.play.OpenGameboard();
    EXPECT_EQ(Seen(), "0 8");

    State()->GameboardState->Hash = "of last week";
    EXPECT_EQ(Seen(), "0 9");
    State()->GameboardState->Obstacles.resize(4);
    EXPECT_EQ(Seen(), "0 9");
    State()->GameboardState->Obstacles.assign(9, false);
    EXPECT_EQ(Seen(), "0 9") << "everything is found, but the board isn't marked as done";

    const HiddenItemsFeatureInstanceHasher hasher(attic.activator, account);
    const int seed = hasher.GetHash();
    EXPECT_EQ(hasher.GetHash(), seed);
    account.profile.Id = "somebody else";
    EXPECT_NE(hasher.GetHash(), seed);
}

// Also works for players who have never been inside, and for the board after a cleared one.
TEST_F(AtticTest, KnowsWhetherTheBroomsSufficeForTheBoard) {
    const auto enough = [this] {
        std::string found;
        for (const int brooms : {7, 8, 9}) {
            inventory.held[InventoryItem::FindHiddenItemsObstacleRemover] = brooms;
            found += attic.progression.CanClearCurrentTier() ? 'y' : 'n';
        }
        return found;
    };
    Begin(9);
    EXPECT_EQ(enough(), "nny");
    attic.play.Sweep(2, 2);
    EXPECT_EQ(enough(), "nyy");
    FindAll();
    EXPECT_EQ(enough(), "nny");
    EXPECT_TRUE(State()->GameboardState->IsDone) << "asking doesn't open a board";
}

TEST_F(AtticTest, MergeKeepsTheMoreExpensiveBoardAndRefundsTheOther) {
    Begin(9);
    attic.play.OpenGameboard();
    const auto sweep = [this](std::initializer_list<std::pair<int, int>> heaps) {
        const auto before = State()->GameboardState;
        for (const auto& [x, y] : heaps) EXPECT_EQ(attic.play.Sweep(x, y), "");
        const auto owned = Document().GetSettings<Inventory::PersistableState>();
        FindHiddenItemsInstanceCustomData swept = *State();
        State()->GameboardState = before;
        return std::pair(swept, std::exchange(owned->commonPresents, {}));
    };
    const auto [one, paidByOne] = sweep({{0, 0}, {2, 2}, {2, 1}});
    const auto [two, paidByTwo] = sweep({{2, 2}, {1, 1}});
    EXPECT_EQ(Inventory::FindDuplicateGrants(paidByOne, paidByTwo, {}),
              (Inventory::Amounts{{InventoryItem::FindHiddenItemsObstacleRemover, -2}}));
    for (const auto& [here, cloud] : {std::pair(one, two), std::pair(two, one)}) {
        FindHiddenItemsInstanceCustomData merged;
        FindHiddenItemsFeatureHandler().MergeFeatureInstanceStates(merged, here, cloud);
        EXPECT_EQ(merged.GameboardState->Obstacles, one.GameboardState->Obstacles);
    }
}

TEST_F(AtticTest, DoesNothingWithoutARun) {
    EXPECT_EQ(Seen(), "0");
    EXPECT_EQ(attic.play.Sweep(0, 0), "There is nothing to sweep now");
    EXPECT_TRUE(attic.progression.IsMaximumTierReached() && attic.activator.HasExpired());
    Begin(9);
    FindAll();
    Pass(3600);
    EXPECT_TRUE(attic.activator.HasExpired() && attic.rewards.HasUnclaimed());
    EXPECT_TRUE(attic.activator.TryDeactivate());
    EXPECT_FALSE(attic.rewards.HasUnclaimed() || attic.progression.CanClearCurrentTier());
    EXPECT_EQ(attic.play.HeapsLeft(), -1);
}

TEST_F(AtticTest, OpensAtItsLevelIfItCanBePlayed) {
    progress.SetProgress(40);
    Offer();
    EXPECT_FALSE(attic.activator.TryActivate());
    progress.SetProgress(41);
    boards.areHere = false;
    EXPECT_FALSE(attic.activator.TryActivate());
    boards.areHere = true;
    Offer(R"({"meta": {"Tiers": [{}, {}, {}]}})");
    for (int i = 0; i < 3; ++i) EXPECT_FALSE(attic.activator.TryActivate());
    const std::string errors = told.Text();
    EXPECT_TRUE(errors.starts_with("clientError ")) << errors;
    EXPECT_EQ(errors.find("clientError", 1), errors.npos) << errors;
    Begin(2);
    config->FeatureEnabled = false;
    EXPECT_TRUE(attic.activator.TryDeactivate());
}

TEST_F(AtticTest, IsAnnouncedForTheTenLevelsBefore) {
    const FindHiddenItemsPreviewQuery query(progress, config);
    std::string announced;
    for (const int next : {31, 32, 42, 43}) {
        progress.SetProgress(next - 1);
        announced += query.CanShowPreview() ? 'y' : 'n';
    }
    EXPECT_EQ(announced, "nyyn");
}

TEST_F(AtticTest, WonLevelsBringAsManyBroomsAsTheyAreWorth) {
    struct : ILevelRewardsModifiersMultiplierForCurrentAttempt {
        int Multiplier() const override { return value; }
        int value = 1;
    } multiplier;
    ILevelSessionBasicEvents levels;
    ILevelSessionEvents sessions;
    FindHiddenItemsLevelRewardGiver giver(levels, sessions, attic.progression, attic.activator,
                                          inventory, multiplier, attic.hiddenItemsAnalytics);
    const LevelPlayingContext film("VideoMatchLevel");
    const LevelSessionIdContainer id;
    const auto play = [&](int worth, bool isWon) {
        multiplier.value = worth;
        sessions.AttemptStarted.Raise(LevelSessionData(id));
        (isWon ? levels.OnLevelWon : levels.OnLevelLost).Raise(film);
        return Format("{0} {1}", giver.GetCurrentAmount(), Brooms());
    };
    EXPECT_EQ(play(1, true), "0 0") << "there is no run";
    Begin(2);
    EXPECT_EQ(play(3, true), "3 5");
    EXPECT_EQ(play(2, true), "2 7") << "it starts again with each attempt";
    EXPECT_EQ(play(2, false), "0 7");
    FindAll();
    FindAll();
    EXPECT_EQ(play(5, true), "0 1") << "nothing is left to sweep";
}

TEST(AtticMerge, TheBoardGoesWithItsTier) {
    using State = FindHiddenItemsInstanceCustomData;
    // "done" is the board of the previous tier.
    const auto stateOf = [](int tier, std::vector<int> claimed, const std::string& board) {
        State state;
        state.CurrentTierIndex = tier;
        state.TiersClaimed = std::move(claimed);
        if (!board.empty())
            state.GameboardState = {
                .IsDone = board == "done", .Obstacles = {false, true}, .Hash = board};
        return state;
    };
    const struct {
        State here, cloud;
        const char* merged;
    } cases[] = {{stateOf(2, {1, 0}, "mine"), stateOf(1, {0}, "theirs"), "2 mine 01"},
                 {stateOf(2, {1, 0}, ""), stateOf(1, {0}, "theirs"), "2  01"},
                 {stateOf(1, {}, "mine"), stateOf(1, {}, "theirs"), "1 theirs "},
                 {stateOf(1, {}, "mine"), stateOf(1, {0}, ""), "1 mine 0"},
                 {stateOf(1, {}, "mine"), stateOf(1, {}, "done"), "1 mine "},
                 {stateOf(0, {}, "mine"), stateOf(1, {}, ""), "1  "}};
    for (const auto& one : cases) {
        State merged;
        FindHiddenItemsFeatureHandler().MergeFeatureInstanceStates(merged, one.here, one.cloud);
        std::string text = Format("{0} {1} ", merged.CurrentTierIndex,
                                  merged.GameboardState ? merged.GameboardState->Hash : "");
        for (const int tier : merged.TiersClaimed) text += std::to_string(tier);
        EXPECT_EQ(text, one.merged);
    }
}
