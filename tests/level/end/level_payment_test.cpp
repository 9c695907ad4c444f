/*
 * Checks what a won level pays and what the end screen shows for it. Win sends the rewards through
 * MainLevelCompletedFlow into an inventory that starts with 100 coins and 100 stars, and this
 * leaves reminders behind. Rows then has MainRewardsSequence merge those reminders into lines, so
 * it must be called after Win. The Shells event pays into the same inventory, and its share is
 * subtracted before the plain rewards are compared. The remaining tests cover the order of the end
 * sequences and the amounts defined by the content.
 */
#include "economy/items/InventoryManager.h"
#include "economy/items/OwnedItems.h"
#include "engine/motion/register.h"
#include "level/end/LevelCompletedRewardReminder.h"
#include "level/end/LevelCompletedRewards.h"
#include "level/end/LevelCompletedSequences.h"
#include "level/end/LevelCompletedViewController.h"
#include "level/end/LevelPayment.h"
#include "level/end/LevelPlayingContextRewardsDatabase.h"
#include "level/end/MainLevelCompletedFlow.h"
#include "level/end/MainRewardsSequence.h"
#include "level/rewards/ILevelRewardsModel.h"
#include "liveops/doublerewards/IMainRewardsMergedRewardsHandler.h"
#include "liveops/entrypoints/VisualReminders.h"
#include "liveops/events/ICollectionEventRewards.h"
#include "liveops/outreach/IHapticFeedback.h"
#include "rewards/effects/ILayoutGridRewardFlowsFactory.h"
#include "ui/views/WrittenScreen.h"
#include "ui/views/stack/IViewPresentation.h"

#include <gtest/gtest.h>

void RegisterLevelEndClasses();

namespace {
// No views are opened in this test.
struct NoScreen : ILevelCompletedViewControllerFactory,
                  ILevelCompletedSequencesFactory,
                  ILayoutGridRewardFlowsFactory {
    std::unique_ptr<ILevelCompletedViewController> Create(const LevelPlayingContext&) override {
        return nullptr;
    }
    std::unique_ptr<ILevelCompletedSequences> Create() override { return nullptr; }
    std::vector<std::unique_ptr<ILevelCompletedSequence>> CreateAllValid(
        const LevelPlayingContext&) override {
        return {};
    }
    std::shared_ptr<IRewardsFromGridToWidgetsFlow> Create(VisualRewardReminderType) override {
        return nullptr;
    }
};

struct NoViews : IViewPresentation {
    void ShowView(IView&) override {}
    void CloseAndDestroyView(IView&, Animate) override {}
    Routine WaitForAnimatingViews() override { co_return; }
};

struct NoPresent : ILastVisualRewardRegistry {
    const std::shared_ptr<VisualReward>& LastGivenReward() const override { return none; }
    void SetLastGivenReward(std::shared_ptr<VisualReward>) override {}
    int AmountToShow(const GameItemId&) const override { return 0; }
    // LastGivenReward returns a reference, so the null pointer has to live in a member.
    std::shared_ptr<VisualReward> none;
};

// Leaves the rows untouched, so that the tests see the result of the merging alone.
struct MergedRewardsAsTheyAre : IMainRewardsMergedRewardsHandler {
    void HandleMergedRewards(std::vector<LevelCompletedRewardData>&) override {}
};

struct NoHapticFeedback : IHapticFeedback {
    void StartHapticFeedback(HapticFeedbackType) override {}
    void BlockFeedbackForSeconds(float) override {}
    bool IsDeviceSupported() const override { return false; }
};

std::string cleaned;  // names, in the order of cleaning up

// The base is a parameter so that plain sequences and those with rewards are recorded in the same
// way. A sequence named "Absent" refuses to run, and cleaning up is the only step that leaves a
// trace.
template <class Kind> struct Shown : Kind {
    explicit Shown(std::string_view itsName) : name(itsName) {}
    bool FinishAutomatically() const override { return false; }
    bool ShouldSequenceRun(const LevelPlayingContext&) override { return name != "Absent"; }
    Routine Start(LevelCompletedViewElements&) override { co_return; }
    Routine BlockShowingInputOptions(LevelCompletedViewElements&) override { co_return; }
    Routine Finish(LevelCompletedViewElements&, bool) override { co_return; }
    void CleanUp() override { cleaned += name + " "; }
    std::string name;
};

struct Chunk : Shown<ILevelCompletedSequenceWithRewards> {
    using Shown::Shown;
    std::map<std::string, int> GetVisualRewards() override { return {{"Coin", 7}, {"Token", 2}}; }
};

// An in-game event that grants 1000 coins at once, and records what else the player had received
// by then.
struct Shells : ICollectionEventRewards {
    static constexpr int pays = 1000;
    explicit Shells(IInventoryService& inventory) : inventory(inventory) {}
    void Give() override {
        Note("given");
        inventory.Set("Coin", inventory.GetAmount("Coin") + pays, {});
        // Set only after the note and the payment. Note subtracts this amount, so setting it
        // earlier would make the first note 1000 too low.
        given = pays;
    }
    int AmountToShow(const GameItemId& item) const override {
        return item.item == "Coin" ? given : 0;
    }
    void SetCounterStarts() override { Note("shown"); }
    void Note(const char* what) {
        // Tells how many coins came from the level itself: the balance without the event's coins
        // and without the 100 that Win starts with.
        heard += Format("{0} at {1} ", what, inventory.GetAmount("Coin") - given - 100);
    }
    IInventoryService& inventory;
    int given = 0;
    std::string heard;
};

struct LevelPaymentTest : testing::Test, OwnedItems {
    // Wins a level and grants its rewards, including the coins from the celebration.
    std::string Win(std::vector<BaseRewardAmount> base, std::vector<RewardTypeMultiplier> factors,
                    int coinsOfFeast) {
        // Win runs several times on one fixture, so the balances, the event and the reminders
        // start afresh. An old reminder would otherwise turn up in the rows of the next case.
        for (const char* const item : {"Coin", "star"}) inventory.Set(item, 100, {});
        shells.given = 0;
        reminders.ClearReminders<LevelCompletedRewardReminder>();
        LevelCompletedRewards rewards;
        rewards.RegisterRewards({LevelPlayingContext("Main"), std::move(base), std::move(factors)});
        const LevelPayment payment(manager, reminders, rewards, present, shells);
        MainLevelCompletedFlow flow({noScreen, noScreen, payment, noViews, haptics, shells});
        const LevelPlayingContext level("Main", "Normal", "Normal");
        // The base rewards are granted first and the coins of the celebration are added in the
        // second step. The event pays in between, as its notes show.
        flow.GiveRewards(level);
        flow.AddFinalRewards(level, coinsOfFeast);
        // A win that pays nothing leaves no reminder, so there are no counters to check.
        if (const auto first = reminders.GetReminder<LevelCompletedRewardReminder>()) {
            const auto& [paid, start, end] = first->Item();
            EXPECT_EQ(start, 100) << "counters start with the amount before the rewards";
            // The counter must stop short of the event's coins, which are shown later. With 46
            // coins from the level the balance is 1146 and the counter ends at 146.
            EXPECT_EQ(end, inventory.GetAmount(first->ItemId()) - shells.AmountToShow(paid.id));
        }
        return Format("coins {0} stars {1}", inventory.GetAmount("Coin") - shells.given - 100,
                      inventory.GetAmount("star") - 100);
    }

    std::string Rows(MainRewardsSequence::Chunks chunks = {}) {
        MainRewardsSequence sequence({reminders, noScreen, asTheyAre}, std::move(chunks));
        std::string rows;
        for (const LevelCompletedRewardData& row : sequence.MergeVisualRewards()) {
            rows += Format("{0} {1}", row.item, row.addedAmount);
            // A row without a factor worth showing has no multiplier above 0 and prints its amount
            // alone. Otherwise the amount before the factor follows, as in "46=23x2".
            if (row.multiplier > 0)
                rows += Format("={0}x{1}", row.AmountPreMultiplier(), row.multiplier);
            rows += " ";
        }
        return rows;
    }

    // The inventory comes from the base OwnedItems, so it is already constructed when the manager
    // and the event take it.
    InventoryManager manager{inventory};
    VisualReminders reminders;
    NoScreen noScreen;
    NoViews noViews;
    NoPresent present;
    NoHapticFeedback haptics;
    Shells shells{inventory};
    MergedRewardsAsTheyAre asTheyAre;
};
}  // namespace

TEST_F(LevelPaymentTest, EventPaysOnTheWinButIsShownLater) {
    Win({{"Coin", 20}}, {{"Coin", 2}}, 3);
    // The event pays when only the 20 base coins are in. By the time its counters are set, the
    // celebration and the factor have raised this to (20 + 3) x 2 = 46.
    EXPECT_EQ(shells.heard, "given at 20 shown at 46 ");
}

TEST_F(LevelPaymentTest, PaysEachAmountOnceAndShowsTheSame) {
    const struct {
        const char* what;
        std::vector<BaseRewardAmount> base;
        std::vector<RewardTypeMultiplier> factors;
        int coinsOfFeast;
        const char *paid, *rows;
    } cases[] = {
        {"plain", {{"Coin", 20}, {"star", 1}}, {}, 3, "coins 23 stars 1", "Coin 23 star 1 "},
        {"doubled", {{"Coin", 20}}, {{"Coin", 2}}, 3, "coins 46 stars 0", "Coin 46=23x2 "},
        {"only the celebration", {}, {}, 4, "coins 4 stars 0", "Coin 4 "},
        {"nothing", {}, {{"Coin", 3}}, 0, "coins 0 stars 0", ""},
        {"too small a factor",
         {{"Coin", 20}},
         {{"Coin", 1.01f}},
         0,
         "coins 20 stars 0",
         "Coin 20 "},
        {"halves to even", {{"Coin", 3}}, {{"Coin", 1.5f}}, 0, "coins 5 stars 0", "Coin 5=3x2 "},
        {"halves to even", {{"Coin", 5}}, {{"Coin", 2.5f}}, 0, "coins 13 stars 0", "Coin 13=5x2 "},
        {"factor shown as 1", {{"Coin", 20}}, {{"Coin", 1.2f}}, 0, "coins 24 stars 0", "Coin 24 "},
        {"two entries",
         {{"Coin", 20}, {"Coin", 10}},
         {{"Coin", 2}},
         5,
         "coins 70 stars 0",
         "Coin 70=35x2 "},
        {"unknown item", {{"Thimble", 3}, {"star", 1}}, {}, 0, "coins 0 stars 1", "star 1 "},
    };
    for (const auto& one : cases) {
        EXPECT_EQ(Win(one.base, one.factors, one.coinsOfFeast), one.paid) << one.what;
        EXPECT_EQ(Rows(), one.rows) << one.what;
    }
}

TEST_F(LevelPaymentTest, FeaturesAddToTheSameLines) {
    Win({{"Coin", 20}}, {{"Coin", 2}}, 0);
    MainRewardsSequence::Chunks chunks;
    chunks.push_back(std::make_unique<Chunk>("Chunk"));
    // The chunk's 7 coins join the line but are not doubled: 20 x 2 + 7 = 47, and the amount
    // before the factor grows from 20 to 27. Tokens have no line yet and get their own.
    EXPECT_EQ(Rows(std::move(chunks)), "Coin 47=27x2 Token 2 ");
}

// Sequences are registered out of order on purpose. Known names have fixed places, "Behind"
// follows the one it names, and a name without a place goes last. "Absent" is dropped when the
// list is made.
TEST_F(LevelPaymentTest, SequencesAreShownInAFixedOrder) {
    LevelCompletedSequencesFactory screen({reminders, noScreen, asTheyAre});
    // The first argument only carries the class to create, so that Kind is deduced from it.
    const auto add = [&screen]<class Kind>(std::type_identity<Kind>, std::string_view name,
                                           std::string_view after = "") {
        // The factory captures a view of the name, which stays valid because each name here is a
        // literal.
        screen.Register({name, after, [name] { return std::make_unique<Kind>(name); }});
    };
    constexpr std::type_identity<Shown<ILevelCompletedSequence>> sequence;
    constexpr std::type_identity<Chunk> chunk;
    add(sequence, "Unnamed");
    add(sequence, "PieceUnlockedSequence");
    add(sequence, "Behind", "LevelRewardsSequence");
    add(sequence, "Absent");
    add(chunk, "AftermathAdsSequenceChunk");
    add(sequence, "PieceProgressSequence");
    add(sequence, "LevelRewardsSequence");
    add(chunk, "WinStreakSequenceChunk");
    // A sequence that wants to follow an unregistered one is refused at registration, not when the
    // screen opens.
    EXPECT_THROW(add(sequence, "Lost", "Nobody"), std::logic_error);

    const auto shown = screen.CreateAllValid(LevelPlayingContext("Main"));
    // Eight registrations succeed. One is absent and the two chunks share one sequence, which
    // leaves six. Cleaning up that first sequence cleans both chunks, hence seven names below.
    EXPECT_EQ(shown.size(), 6u) << "the chunks are parts of the first one";
    for (const auto& one : shown) one->CleanUp();
    EXPECT_EQ(std::exchange(cleaned, ""),
              "WinStreakSequenceChunk AftermathAdsSequenceChunk LevelRewardsSequence Behind "
              "PieceProgressSequence PieceUnlockedSequence Unnamed ");
}

TEST_F(LevelPaymentTest, PaysWhatTheContentDefines) {
    // The classes have to be registered before the finder reads the content that is made of them.
    WrittenScreen::RegisterOnce({RegisterMotion, RegisterLevelEndClasses});
    LevelCompletedRewards rewards;
    const LevelCompletedRewardsFinder finder(rewards);
    const struct {
        const char* difficulty;
        int stars;
        float factor;
    } cases[] = {{"Normal", 150, 1}, {"Hard", 200, 3}, {"VeryHard", 250, 5}};
    for (const auto& [difficulty, stars, factor] : cases) {
        const LevelPlayingContext level("Main", "Normal", difficulty);
        const auto base = rewards.FindRewards(level, true);
        // Stops the test here, since the next line reads the second entry.
        ASSERT_EQ(base.size(), 2u);
        EXPECT_EQ(base[1].amount, stars);
        const auto factors = rewards.FindMultipliers(level, true);
        // A factor of 1 may be expressed by having no multiplier at all.
        EXPECT_EQ(factors.empty() ? 1 : factors[0].multiplier, factor);
    }
}
