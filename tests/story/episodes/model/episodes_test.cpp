#include "StoryPlayer.h"
#include "foundation/flows/flow.h"
#include "foundation/text/format.h"

#include <gtest/gtest.h>

static std::string IdsOf(const std::vector<const Episode*>& episodes) {
    std::string ids;
    for (const Episode* const episode : episodes) ids += episode->id;
    return ids;
}

struct EpisodesTest : testing::Test, StoryPlayer {
    EpisodesTest()
        : StoryPlayer({{"D", "d"}, {"B", "b"}, {"C", "c, c2"}, {"A", "a, a2"}, {"S", "s", true}}) {
        order.config->orderedEpisodeIds = {{"A"}, {"B", "C"}, {"D"}};
    }
    // Completed, current, locked, and which could begin.
    std::string Stand() const {
        const auto all = progression.model.GetProgression();
        std::string open;
        for (const char* const id : {"A", "B", "C", "D", "S"})
            if (progression.model.CanStartEpisode(id)) open += id;
        return Format("{0}|{1}|{2}|{3}", IdsOf(all->completedEpisodes), IdsOf(all->currentEpisodes),
                      IdsOf(all->lockedEpisodes), open);
    }
};

TEST_F(EpisodesTest, OpenGroupByGroup) {
    EXPECT_EQ(Stand(), "||ABCD|A");
    Play("A", "a");
    EXPECT_EQ(Stand(), "|A|BCD|A");
    EXPECT_EQ(progression.model.GetNextEpisodesIds(), (std::vector<std::string>{"B", "C"}));
    Tree()->CompleteTask("a2");
    EXPECT_EQ(Stand(), "A||BCD|ABC");
    EXPECT_FALSE(progression.model.GetProgression()->IsEpisodeUnlocked("B"));
    EXPECT_TRUE(progression.model.IsEpisodeUnlocked("B"));
    EXPECT_FALSE(progression.model.IsEpisodeUnlocked("D"));
    Play("C", "c c2");
    EXPECT_EQ(Stand(), "AC||BD|ABC");
    Play("S", "s");
    EXPECT_EQ(Stand(), "ACS||BD|ABC");
    Play("B", "b");
    EXPECT_EQ(Stand(), "ACSB||D|ABCD");
    const auto all = progression.model.GetProgression();
    EXPECT_EQ(IdsOf(all->IterateAllExceptSpecials()), "ACBD");
    EXPECT_EQ(all->TryGetNthEpisode(2)->id, "C");
    EXPECT_EQ(all->TryGetNextPlayableEpisode()->id, "D");
    EXPECT_EQ(progression.model.TryGetIndexFromEpisode(*all->TryGetNthEpisode(4)), 4);
}

TEST_F(EpisodesTest, AreCompletedOnce) {
    int completed = 0;
    const Connection heard = model.EpisodeCompleted.Connect([&](const auto&) { ++completed; });
    Play("A", "a a2 a2");
    EXPECT_EQ(completed, 1);
    model.UncompleteEpisode("A");
    Load({{"A", "a, a2"}, {"B", "b"}});
    EXPECT_EQ(completed, 2) << "nothing is left of it in the new content";
    EXPECT_FALSE(model.IsEpisodeComplete("B"));
}

TEST_F(EpisodesTest, OnlyExistingOnesCanBeEntered) {
    Play("A");
    const Episode unknown{.id = "X"};
    EXPECT_THROW(model.SetCurrentEpisode(&unknown), std::logic_error);
    EXPECT_EQ(model.GetCurrentEpisodeId(), "A");
    model.SetCurrentEpisodeId("X");
    EXPECT_FALSE(model.CurrentEpisode());
}

TEST_F(EpisodesTest, ASynchronisationLeavesThePlayerWhereHeIs) {
    Play("A");
    document.GetSettings<EpisodePersistableState>()->currentEpisodeId = "B";
    document.SettingsSynced.Raise();
    EXPECT_EQ(model.GetCurrentEpisodeId(), "A");

    const struct {
        const char *mine, *newest, *last, *merged;
    } cases[] = {{"A", "B", "A", "B"}, {"A", "", "A", "A"},      {"C", "B", "A", "C"},
                 {"", "B", "A", "B"},  {"A", "B", nullptr, "B"}, {"A", "B", "", "B"}};
    for (const auto& [mine, newest, last, merged] : cases) {
        EpisodePersistableState state{mine, {"x", "y"}};
        const EpisodePersistableState known{last ? last : "", {}};
        state.MergeFromOther({newest, {"y", "z"}}, last ? &known : nullptr);
        EXPECT_EQ(state.currentEpisodeId, merged) << mine << newest;
        EXPECT_EQ(state.completedEpisodeIds, (std::vector<std::string>{"x", "y", "z"}));
    }
}

TEST_F(EpisodesTest, HavePricesByTheirPlaceInTheOrder) {
    const auto cost = [this](const char* id, int taskTier) {
        return EpisodeTierTaskCostGetter().GetTaskCost(
            tiers.GetEpisodeTier(model.GetEpisodeFromId(id)), taskTier);
    };
    EXPECT_EQ(cost("A", 2), 300);
    prices.config->tiers = {{"t1", {10, 20, 30}}, {"t2", {1}}, {"own", {}}};
    prices.config->episodeOrderedTierIds = {"t1", "t2"};
    prices.config->specificEpisodeTiers = {{"C", "own"}, {"D", "missing"}};
    events.EpisodeModelChanged.Raise();
    EXPECT_EQ(cost("A", 0), 0);
    EXPECT_EQ(cost("A", 3), 30);
    EXPECT_EQ(cost("A", 7), 30);
    EXPECT_EQ(cost("B", 1), 1);
    EXPECT_EQ(cost("C", 1), 0);
    EXPECT_EQ(cost("D", 1), 1);

    prices.config = std::make_shared<EpisodeTiersConfig>();
    EXPECT_EQ(cost("A", 1), 10) << "newer prices wait for the next change";
    events.EpisodeModelChanged.Raise();
    EXPECT_EQ(cost("A", 1), 150);
}

TEST(EpisodeDatabase, StaysWhenNewContentHasNone) {
    struct : IEpisodeDatabaseFactory {
        const IEpisodeDatabase* next = nullptr;
        std::shared_ptr<IAsyncResult<const IEpisodeDatabase*>> Create() override {
            return std::make_shared<InstantResult<const IEpisodeDatabase*>>(next);
        }
    } factory;
    FiberCtrl::Begin();
    EpisodeDatabaseManager manager(factory);
    EXPECT_THROW(manager.Episodes(), std::logic_error);
    EXPECT_THROW(StoryPlayer::Finish(manager.Download()), std::runtime_error);
    const EpisodeDatabase empty;
    factory.next = &empty;
    StoryPlayer::Finish(manager.Download());
    factory.next = nullptr;
    StoryPlayer::Finish(manager.Download());
    EXPECT_TRUE(manager.IsValid());
}

TEST_F(EpisodesTest, HomeIsWhateverCallsItselfSo) {
    struct Stay : IFlow {
        explicit Stay(std::string& told) : told(told) {}
        Routine Run() override {
            told += "home";
            co_return;
        }
        std::string& told;
    };
    struct Salon : EpisodeFlowFactory<EpisodeFlowData> {
        std::string Id() const override { return "Salon"; }
        std::shared_ptr<IFlow> CreateFrom(const EpisodeFlowData*) override { return nullptr; }
    };
    struct Home : Salon, IHomeEpisodeFlowFactory {
        std::string Id() const override { return "Home"; }
        std::shared_ptr<IFlow> CreateFrom(const EpisodeFlowData*) override {
            return std::make_shared<Stay>(told);
        }
        std::string told;
    };
    EpisodeFlowFactoryRegistry flows;
    HomeEpisodeFlowController controller(model, flows);
    flows.Register(std::make_shared<Salon>());
    EXPECT_THROW(Finish(controller.RunHomeFlow()), std::logic_error);
    const auto home = std::make_shared<Home>();
    flows.Register(home);
    EXPECT_THROW(flows.Register(home), std::logic_error);
    EXPECT_EQ(home->CreateData()->id, "Home");
    Finish(controller.RunHomeFlow());
    EXPECT_EQ(home->told, "home");
}
