// Special episodes: when they are on, how players get and use tickets, and the way there and back.
#include "liveops/specialepisodes/SpecialEpisodes.h"

#include "diagnostics/GivenConfig.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/items/InventoryInMemory.h"
#include "economy/items/InventoryService.h"
#include "foundation/call_log.h"
#include "foundation/collections/contains.h"
#include "foundation/flows/flow_stack.h"
#include "level/next/ProgressionInMemory.h"
#include "level/rewards/ILevelRewardsModifiers.h"
#include "level/session/ILevelSessionBasicEvents.h"
#include "level/session/LevelPlayingContext.h"
#include "liveops/features/FeatureActivators.h"
#include "liveops/features/live_features.h"
#include "liveops/specialepisodes/CurrentPlace.h"
#include "liveops/specialepisodes/EpisodesChangeHistory.h"
#include "liveops/specialepisodes/SpecialCurrency.h"
#include "liveops/specialepisodes/SpecialEpisodesConditions.h"
#include "liveops/specialepisodes/SpecialEpisodesCurrencyGiver.h"
#include "liveops/specialepisodes/SpecialEpisodesSwitcher.h"
#include "story/episodes/ISwitchEpisodeFlowFactory.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/tasks/model/TaskCosts.h"

#include <gtest/gtest.h>

namespace {
std::string ToWords(const std::vector<GameItemAmount>& items) {
    std::string words;
    for (const GameItemAmount& one : items)
        words += (words.empty() ? "" : " ") + one.id.item + std::to_string(one.amount);
    return words;
}

// The calendar's run has the episode "Fair", whose three tasks cost two tickets each.
struct SpecialEpisodesTest : testing::Test,
                             LiveFeatures,
                             ISpecialEpisodesClientAssets,
                             IGameItemsDistributor,
                             ILevelRewardsModifiersAffectedItemsReminderWriter,
                             IEpisodeTaskTreeIterator,
                             ITaskTreeCostCalculator,
                             IEpisodeDatabase {
    void StartDownloading() override {}
    bool AreAssetsAvailable() const override { return hasArt; }
    void Distribute(const GameItemsDistributionPackage& given) override {
        AddToLog("gives " + ToWords(given.package.items));
        if (!given.commonName.empty()) AddToLog("as " + given.commonName);
        for (const GameItemAmount& one : given.package.items)
            (void)tickets.TryConsumeGameItem(one, given.descriptionOfOrigin);
    }
    void SetAffected(std::string) override {}
    void Clear() override {}
    bool IsAffected(std::string_view) const override { return false; }
    std::vector<std::pair<const Episode*, std::shared_ptr<ITaskTree>>> TaskTrees() override {
        return {};
    }
    std::shared_ptr<ITaskTree> TryGetTaskTree(const Episode&) override {
        return trees.factory.CreateFromAsset(tree);
    }
    GameItemAmount CalculateTotalCost(const Episode&, const ITaskTree&) const override {
        return {{}, 6};
    }
    GameItemAmount CalculateTotalCompletedCost(const Episode&, const ITaskTree&) const override {
        return {{}, paid};
    }
    const std::vector<Episode>& Episodes() const override { return episodes; }

    SpecialEpisodesTest()
        : LiveFeatures([](SettingsSections& sections) {
              sections.Add<TaskTreePersistableState>("tasktree", Table::Private);
              sections.Add<EpisodePersistableState>("episodes", Table::Private);
              sections.Add<EpisodesChangeHistoryPersistableState>("episodesChangeHistory",
                                                                  Table::Private);
              sections.Add<Inventory::PersistableState>("in", Table::Private);
          }) {
        for (const char* const id : {"A", "B", "Fair"}) episodes.emplace_back().id = id;
        episodes.back().special = true;
        config->unlocksAtLevel = 10;
        config->specialCurrencyStartAmount = 3;
        progress.SetProgress(10);
        Features().RegisterFeatureHandler(handler);
    }
    void Begin(const char* episode = "Fair") {
        FeatureDTO run = RunOf("special-episodes", 1);
        run.Meta = Json::Table({{"eid", episode}});
        Send({run});
        activator.Run();
    }
    void Win(std::string_view context = "Main") {
        levels.OnLevelWon.Raise(LevelPlayingContext(context));
    }
    void Visit(const std::string& episode) {
        model.SetCurrentEpisodeId(episode);
        model.CurrentEpisodeChanged.Raise();
    }

    bool hasArt = true;
    int paid = 0;
    std::vector<Episode> episodes;
    const TaskTreeAsset tree{"Fair", TreeOf("Fair", "x, y, z")};
    GivenConfig<SpecialEpisodesConfig> config;
    ProgressionInMemory progress;
    ILevelSessionBasicEvents levels;
    InventoryInMemory inventory;
    SpecialCurrency tickets{inventory};
    TaskTreeSystem trees{Document()};
    EpisodeEvents episodeEvents{trees.taskEvents, progress};
    EpisodeModel model{*this, Document(), episodeEvents};
    EpisodesChangeHistory history{model, Document()};

    SpecialEpisodesFeatureHandler handler{config};
    SpecialEpisodesActivation activation{Features(), handler, config, progress,
                                         *this,      model,   *this};
    SpecialEpisodesActivator activator{activation};
    SpecialEpisodesPersistedState persisted{Features(), handler};
    const SpecialCurrencyConversion conversion{
        {config, Features(), handler, tickets, *this, analytics}};
    SpecialEpisodes special{Features(), handler, model, conversion};
    const SpecialEpisodesCurrencyCostCalculator costs{model, special, tickets, *this, *this};
    SpecialEpisodesCurrencyGiver giver{
        {config, special, persisted, *this, *this, costs}, activation, levels};
};
}  // namespace

TEST_F(SpecialEpisodesTest, RunWhenThePlayerAndTheirArtAreReady) {
    progress.SetProgress(9);
    Begin();
    EXPECT_FALSE(special.IsFeatureAvailable());
    progress.SetProgress(10);
    hasArt = false;
    activator.Run();
    EXPECT_FALSE(special.IsFeatureAvailable());
    hasArt = true;
    Begin("Nowhere");
    EXPECT_FALSE(special.IsFeatureAvailable()) << "there is no such episode";
    Begin();
    EXPECT_EQ(special.SpecialEpisodeId(), "Fair");
    hasArt = false;
    activator.Run();
    EXPECT_TRUE(special.IsFeatureAvailable()) << "an active run continues";
    config->featureEnabled = false;
    activator.Run();
    EXPECT_EQ(special.SpecialEpisodeId(), "");
}

TEST_F(SpecialEpisodesTest, RestartOnlyForPlayersWithOpenTasks) {
    const auto story = trees.factory.CreateFromAsset(tree);
    episodes.back().story = tree;
    story->SetCompletedTasks({"x", "y", "z"});
    Begin();
    EXPECT_FALSE(special.IsFeatureAvailable());
    story->SetCompletedTasks({"x", "z"});
    activator.Run();
    EXPECT_TRUE(special.IsFeatureAvailable());
    story->SetCompletedTasks({"x", "y", "z"});
    activator.Run();
    EXPECT_TRUE(special.IsFeatureAvailable()) << "an active run continues";
}

TEST_F(SpecialEpisodesTest, LevelsBringTicketsAsLongAsTasksNeedThem) {
    TakeLog();
    Begin();
    EXPECT_EQ(TakeLog(), "gives SpecialEpisodesCurrency3 as special-episodes-1 start")
        << "only granted once";
    Win();
    EXPECT_EQ(tickets.Amount(), 3) << "the player hasn't seen the intro";
    persisted.SetIntroViewShown();
    Win("Minigame");
    Win();
    EXPECT_EQ(tickets.Amount(), 4);
    config->specialCurrencyBaseReward = 5;
    Win();
    Win();
    EXPECT_EQ(tickets.Amount(), 6);
    inventory.held.begin()->second = 4;
    paid = 4;
    Win();
    EXPECT_EQ(tickets.Amount(), 4) << "some will be left over";
}

// A run that was begun by a wrong clock is only dropped if the player has neither won nor spent any
// tickets. Everybody begins with three.
TEST_F(SpecialEpisodesTest, HoldTicketsThatWereWonOrSpent) {
    Begin();
    persisted.SetIntroViewShown();
    for (const int held : {0, 3, 4}) {
        Document().GetSettings<Inventory::PersistableState>()->items = {
            {SpecialCurrencyGameItemConstants::inventoryId, held}};
        EXPECT_EQ(handler.HasProgress(*Features().GetActivatedFeature(handler), Document()),
                  held != 3);
    }
}

TEST_F(SpecialEpisodesTest, LeftoverTicketsAreConvertedOnce) {
    const GameItemAmount coin{{"Inventory", "Coin"}, 1}, bomb{{"Inventory", "Bomb"}, 2};
    const auto end = [this] {
        TakeLog();
        special.ConvertSpecialCurrencyAndGiveRewards(
            [](const GameItemsPackage& package) { AddToLog("shows " + ToWords(package.items)); });
        return TakeLog();
    };
    const struct {
        std::vector<SpecialCurrencyToRewardsTier> tiers;
        int amount;
        const char* given;
    } cases[] = {
        {{{5, {coin}}, {20, {bomb}}}, 3, "shows Coin1 gives Coin1"},
        {{{0, {coin}}, {20, {bomb}}}, 20, "shows Bomb2 gives Bomb2"},
        {{{50, {coin}}, {20, {bomb, coin, bomb}}}, 60, "shows Bomb4 Coin1 gives Bomb4 Coin1"},
        {{{0, {coin}}}, 0, ""},
    };
    for (const auto& one : cases) {
        config->specialCurrencyConversionRewards = {one.tiers};
        tickets.Add(one.amount, "");
        EXPECT_EQ(end(), one.given) << one.amount;
        EXPECT_EQ(tickets.Amount(), 0);
        EXPECT_EQ(end(), "");
    }

    tickets.Add(2, "");
    config->specialCurrencyConversionRewards = {{}};
    analytics.Text();
    EXPECT_EQ(end(), "");
    EXPECT_EQ(tickets.Amount(), 2);
    EXPECT_TRUE(analytics.Text().contains("SpecialEpisodesDeactivation"));
    config->specialCurrencyConversionRewards = {{{0, {coin}}}};
    Begin();
    EXPECT_EQ(end(), "") << "a special episode is on";
    EXPECT_EQ(tickets.Amount(), 5);
}

TEST_F(SpecialEpisodesTest, HistoryLeadsBackToTheLatestNormalEpisode) {
    EXPECT_FALSE(history.TryFindEpisodeId());
    for (const char* const id : {"A", "B", "Fair"}) Visit(id);
    EXPECT_EQ(history.TryFindEpisodeId(), "B");
    auto& visited =
        Document().GetSettings<EpisodesChangeHistoryPersistableState>()->episodeChangeHistory;
    Visit("A");
    visited = {"A", "B", "Fair"};
    model.CurrentEpisodeChanged.Raise();
    EXPECT_EQ(history.TryFindEpisodeId(), "B")
        << "from another device; here, A is only shown again";
    for (const char* const id : {"A", "Fair"}) {
        Visit(id);
        visited = {"A", "B"};
        Document().SettingsSynced.Raise();
        EXPECT_EQ(history.TryFindEpisodeId(), "A") << "there is something left to do";
    }
    model.CompleteEpisode("A");
    visited = {"A", "B", "Fair"};
    Document().SettingsSynced.Raise();
    EXPECT_EQ(history.TryFindEpisodeId(), "B");
    model.CompleteEpisode("B");
    Document().SettingsSynced.Raise();
    EXPECT_EQ(history.TryFindEpisodeId(), "A") << "there is nothing left to do in either";
    visited = {"A", "B", "Fair"};
    episodes[1].enabled = false;
    EXPECT_EQ(history.TryFindEpisodeId(), "A");
    for (int i = 0; i < 5; ++i)
        for (const char* const id : {"Fair", "B"}) Visit(id);
    EXPECT_FALSE(history.TryFindEpisodeId()) << "that was too long ago";

    EpisodesChangeHistoryPersistableState state{{"A", "B"}};
    state.MergeFromOther({}, nullptr);
    EXPECT_EQ(state.episodeChangeHistory.size(), 2u);
    state.MergeFromOther({{"C"}}, nullptr);
    EXPECT_EQ(state.episodeChangeHistory, std::vector<std::string>{"C"});
}

// The game may start offline after a new release, and then needs the content of both episodes.
TEST_F(SpecialEpisodesTest, CurrentPlaceIncludesTheEpisodeToReturnTo) {
    const UserSettingsGetter<EpisodePersistableState> state(Document());
    const UserSettingsGetter<EpisodesChangeHistoryPersistableState> visited(Document());
    const CurrentPlace place(state, visited);
    for (const char* const id : {"A", "B"}) Visit(id);
    EXPECT_FALSE(Contains(place.UsageContexts(), "A")) << "the player has left it";
    Visit("Fair");
    EXPECT_TRUE(Contains(place.UsageContexts(), "B"));
    EXPECT_FALSE(Contains(place.UsageContexts(), "A"));
    Visit("B");
    EXPECT_FALSE(Contains(place.UsageContexts(), "Fair")) << "it may be over";
    visited.Get()->normalEpisodeId.clear();
    EXPECT_TRUE(Contains(place.UsageContexts(), "Fair"))
        << "it's still unknown which episode is special";
    Visit("B");
    EXPECT_FALSE(Contains(place.UsageContexts(), "Fair")) << "after an older save was restored";
}

namespace {
struct OrderOfStory : IEpisodeProgressionModel, ISwitchEpisodeFlowFactory {
    explicit OrderOfStory(const std::vector<Episode>& episodes) : episodes(episodes) {}
    std::shared_ptr<const EpisodeProgressionResult> GetProgression() const override { return {}; }
    std::vector<const Episode*> GetNormalEpisodesInPlayableOrder() const override {
        return {&episodes[0], &episodes[1]};
    }
    std::vector<std::string> GetNextEpisodesIds() const override { return {}; }
    bool CanStartEpisode(std::string_view) const override { return false; }
    bool IsEpisodeUnlocked(std::string_view) const override { return false; }
    int GetOrderedIndex(std::string_view) const override { return 0; }
    void SortEpisodeIds(std::vector<std::string>&) const override {}

    struct Way : IFlow {
        Routine Run() override { co_yield NextStep; }
    };
    std::shared_ptr<IFlow> CreateFlow(std::string episodeId) override {
        AddToLog("to" + episodeId);
        return std::make_shared<Way>();
    }
    const std::vector<Episode>& episodes;
};
}  // namespace

TEST_F(SpecialEpisodesTest, SwitchesToTheSpecialEpisodeAndBack) {
    OrderOfStory story(episodes);
    FlowStack flows;
    const SpecialEpisodesSwitcherServices services{model, story, history, story, flows};
    SpecialEpisodesSwitcher switcher(services, special);
    SpecialEpisodesLoadedCondition isLoaded(special);
    TakeLog();
    switcher.ToggleSpecialEpisode();
    EXPECT_EQ(TakeLog(), "") << "no special episode is on";
    Begin();
    Visit("B");
    TakeLog();
    switcher.ToggleSpecialEpisode();
    EXPECT_EQ(TakeLog(), "toFair");
    EXPECT_TRUE(switcher.IsRunningWithSpecialEpisodeInvolved());
    for (int i = 0; i < 5; ++i) FiberCtrl::Step();
    EXPECT_FALSE(switcher.IsRunningWithSpecialEpisodeInvolved());
    EXPECT_FALSE(isLoaded.CanRun());
    Visit("Fair");
    EXPECT_FALSE(isLoaded.CanRun());
    EXPECT_TRUE(isLoaded.CanRun());
    switcher.ToggleSpecialEpisode();
    EXPECT_EQ(TakeLog(), "toB");
    episodes[0].enabled = episodes[1].enabled = false;
    EXPECT_THROW(switcher.ToggleSpecialEpisode(), std::runtime_error);
    Document().GetSettings<EpisodesChangeHistoryPersistableState>()->episodeChangeHistory.clear();
    episodes[1].enabled = true;
    switcher.ToggleSpecialEpisode();
    EXPECT_EQ(TakeLog(), "toB") << "the first one is disabled";
}

// A new machine may have the player's save before it has the calendar.
TEST_F(SpecialEpisodesTest, TicketsOfAnUnknownRunAreKeptUntilItsEnd) {
    config->specialCurrencyConversionRewards = {{{0, {{{"Inventory", "Coin"}, 1}}}}};
    Begin();
    FeatureData& run = Features().GetActivatedFeature(handler)->GetFeatureData();
    run.Id = "special-episodes-2";
    run.MetaData.reset();
    EXPECT_FALSE(special.IsFeatureAvailable());
    special.ConvertSpecialCurrencyAndGiveRewards([](const GameItemsPackage&) {});
    EXPECT_EQ(tickets.Amount(), 3);
    Pass(3600);
    special.ConvertSpecialCurrencyAndGiveRewards([](const GameItemsPackage&) {});
    EXPECT_EQ(tickets.Amount(), 0);
}

TEST_F(SpecialEpisodesTest, TwoDevicesKeepWhatEachHasConverted) {
    const auto coins = [](int amount) { return GameItemAmount{{"Inventory", "Coin"}, amount}; };
    SpecialEpisodesTypeCustomData merged, here, there;
    there.pendingRewards = {coins(5), {{"Inventory", "Bomb"}, 1}};
    here.pendingRewards = {coins(3), {{"Inventory", "Rocket"}, 2}};
    there.latestRun = "special-episodes-9";
    here.latestRun = "special-episodes-10";
    handler.MergeFeatureTypeState(merged, here, there);
    EXPECT_EQ(ToWords(merged.pendingRewards), "Coin8 Bomb1 Rocket2");
    EXPECT_EQ(merged.latestRun, "special-episodes-10");
    SpecialEpisodesInstanceCustomData state, seen;
    seen.introViewShown = true;
    handler.MergeFeatureInstanceStates(state, {}, seen);
    EXPECT_TRUE(state.introViewShown);
}
