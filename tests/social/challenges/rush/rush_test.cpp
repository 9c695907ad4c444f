// The rules of the mail run: winning a level leads on, losing all attempts leads back to the start
// of the street, and each present is paid once.
#include "cloud/assets/packed_assets.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/content/ISystemContentLoader.h"
#include "cloud/themes/AssetSyncEvents.h"
#include "diagnostics/GivenConfig.h"
#include "foundation/call_log.h"
#include "foundation/console/commands.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/EndedAs.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelEndAction.h"
#include "level/session/LevelSessionData.h"
#include "liveops/features/live_features.h"
#include "persistence/settings/SettingsSections.h"
#include "rewards/core/LoggingRewards.h"
#include "social/challenges/rush/LevelRushPopups.h"
#include "social/challenges/rush/LevelRushRewardFlows.h"
#include "social/challenges/rush/LevelRushSystem.h"
#include "social/challenges/rush/LevelRushViewState.h"

#include <gtest/gtest.h>

namespace {
constexpr auto threeStreets = R"({"meta": {"Tiers": [
    {"numberOfLevels": 3, "rewards": {"items": [{"id": "Inventory.Coin", "amount": 50}]}},
    {"numberOfLevels": 2, "rewards": {"items": [{"id": "Inventory.Rocket", "amount": 1}]}},
    {"numberOfLevels": 1, "rewards": {"items": [{"id": "Inventory.Coin", "amount": 20}]}}]}})";

struct LevelRushTest : testing::Test, LiveFeatures {
    struct Assets : ILevelRushClientAssets {
        bool AreAssetsAvailable() const override { return areHere; }
        bool areHere = true;
    };
    struct EndAction : ILevelEndActionOverride {
        std::optional<LevelEndAction> Override() const override { return action; }
        void SetOverride(std::optional<LevelEndAction> to) override { action = to; }
        std::optional<LevelEndAction> action;
    };

    LevelRushTest()
        : LiveFeatures([](SettingsSections& sections) {
              sections.Add<PersistentProgression>("lrpp", Table::Private);
              sections.Add<LevelRushPersistentData>("lrpd", Table::Private);
          }) {
        progress.SetProgress(38);
        TakeLog();
    }

    void Offer(const char* metaData = threeStreets) {
        FeatureDTO run = RunOf("level-rush-2", ++runs);
        run.Meta = JsonSerializer::Decode<FeatureDTO>(metaData).value().Meta;
        Send({run});
        told.Text();
    }
    void Begin() {
        Offer();
        EXPECT_TRUE(rush.activator.TryActivate());
    }

    // Plays W(on), L(ost) and G(iven up) levels. Returns the player's progress:
    // street.wins/needed attempts@stage
    std::string Play(std::string_view results, std::string_view context = "Main") {
        for (const char result : results) {
            LevelSessionData session(sessionId);
            session.SetContext(LevelPlayingContext(context));
            session.AddCustomData<ILevelPlayStateReader>(
                std::make_shared<EndedAs>(result == 'W'   ? LevelState::Completed
                                          : result == 'L' ? LevelState::Failed
                                                          : LevelState::Abandoned));
            sessions.FinalResult.Raise(session);
        }
        return Text(rush.progression);
    }
    static std::string Text(const ILevelRushProgression& at) {
        return Format("{0}.{1}/{2} {3}@{4}", at.CurrentTierIndex(), at.SuccessThisTier(),
                      at.SuccessesRequiredThisTier(), at.AttemptsRemaining(), at.CurrentStage());
    }

    int runs = 0;
    GivenConfig<LevelRushConfig> config;
    ProgressionInMemory progress;
    LevelSessionIdContainer sessionId;
    ILevelSessionEvents sessions;
    Assets assets;
    EndAction endAction;
    RecordingAnalytics told{AddLevelRushEvents};
    LevelRushClientLevelResult levels{sessions};
    LevelRushSystem rush{told, Features(), progress, config, levels, assets};
    LoggingRewards paying;
    LevelRushRewardFlows flows{rush.activator, rush.rewards, paying, paying, paying, Features()};
    UserSettingsGetter<PersistentProgression> shown{Document()};
    UserSettingsGetter<LevelRushPersistentData> seen{Document()};
    ProgressViewState views{Document(), shown, rush.activator, rush.progression, levels};
    LevelRushPopupRequest popups;
    LevelRushPopupRequester requester{popups, endAction, rush.activator, rush.progression, seen};
};
}  // namespace

TEST_F(LevelRushTest, LosingAllAttemptsReturnsToTheStartOfTheStreet) {
    EXPECT_EQ(Play("W"), "0.0/0 0@0") << "there is no run";
    Begin();
    const struct {
        const char *results, *context, *where;
    } cases[] = {{"", "Main", "0.0/3 3@0"},
                 {"WWLLL", "Main", "0.0/3 3@0"},
                 {"WLW", "Main", "0.2/3 2@2"},
                 {"WL", "VideoMatchLevel", "0.2/3 2@2"},
                 {"W", "MainEndOfContent", "1.0/2 3@3"},
                 {"WLG", "Main", "1.1/2 1@4"},
                 {"G", "Main", "1.0/2 3@3"},
                 {"LL", "EocAttemptsTournament", "1.0/2 1@3"},
                 {"WWW", "Main", "3.0/0 3@6"},
                 {"WLLL", "Main", "3.0/0 3@6"}};
    for (const auto& one : cases) EXPECT_EQ(Play(one.results, one.context), one.where);
}

TEST_F(LevelRushTest, ReportsEachStepToAnalyticsOnce) {
    Begin();
    Play("WWWWLLL");
    flows.ClaimAll();
    const auto line = [](const char* name, const char* values) {
        return Format("levelRush{0} FeatureInstanceID=level-rush-2-1 {1}\n", name, values);
    };
    EXPECT_EQ(told.Text(),
              line("Progressed", "CurrentProgress=0 TierReached=0") +
                  line("Progressed", "CurrentProgress=1 TierReached=0") +
                  line("Progressed", "CurrentProgress=2 TierReached=0") +
                  line("Progressed", "CurrentProgress=3 TierReached=1") +
                  line("Progressed", "CurrentProgress=4 TierReached=1") +
                  line("Regressed", "CurrentProgress=3 TierReached=1 PreviousProgress=4") +
                  line("RewardClaimed", "TierClaimed=0"));
}

TEST_F(LevelRushTest, ClaimDisplaysMarksAndGrantsAPresentOnce) {
    const Connection marked = rush.rewards.TierClaimed.Connect(
        [](int tier) { AddToLog("marked" + std::to_string(tier)); });
    Begin();
    Play("WW");
    EXPECT_FALSE(flows.Claim(0) || flows.Claim(-1) || flows.Claim(7) || flows.ClaimAll());
    EXPECT_EQ(TakeLog(), "");
    Play("WWW");
    EXPECT_TRUE(flows.Claim(1));
    EXPECT_FALSE(flows.Claim(1));
    EXPECT_EQ(TakeLog(), "display marked1 level-rush:1Rocket");
    Play("W");
    EXPECT_TRUE(flows.ClaimAll());
    EXPECT_EQ(TakeLog(), "display marked0 marked2 level-rush:50Coin level-rush:20Coin");
    EXPECT_FALSE(flows.ClaimAll());
}

TEST_F(LevelRushTest, StartsAtTheRequiredLevelOnceItsArtIsLoaded) {
    Offer();
    const struct {
        int progress;
        bool isAnnounced, opens;
    } cases[] = {{27, false, false},
                 {28, true, false},
                 {37, true, false},
                 {38, true, true},
                 {39, false, true}};
    for (const auto& one : cases) {
        progress.SetProgress(one.progress);
        EXPECT_EQ(rush.previewQuery.CanShowPreview(), one.isAnnounced) << one.progress;
        EXPECT_EQ(rush.activator.ShouldActivate(), one.opens) << one.progress;
    }
    assets.areHere = false;
    EXPECT_FALSE(rush.activator.TryActivate());
}

TEST_F(LevelRushTest, EndsAfterItsTimeOrWhenDisabled) {
    Begin();
    Play("WWWW");
    EXPECT_FALSE(rush.activator.TryDeactivate());
    Pass(3600);
    EXPECT_EQ(Play("WLLL"), "1.1/2 3@4") << "levels that end too late don't count";
    EXPECT_TRUE(rush.rewards.HasUnclaimed());
    EXPECT_TRUE(rush.activator.TryDeactivate());
    EXPECT_FALSE(rush.rewards.HasUnclaimed() || flows.Claim(0));
    EXPECT_EQ(Play("W"), "0.0/0 0@0");

    Begin();
    config->FeatureEnabled = false;
    EXPECT_TRUE(rush.activator.TryDeactivate());
    EXPECT_FALSE(rush.activator.TryDeactivate());
}

TEST_F(LevelRushTest, InvalidStreetsStartNoRun) {
    for (const char* const metaData :
         {R"({"meta": {"Tiers": []}})", R"({"meta": {"Tiers": [{"numberOfLevels": 0}]}})"}) {
        Offer(metaData);
        for (int i = 0; i < 3; ++i)
            EXPECT_FALSE(rush.activator.TryActivate() || rush.previewQuery.CanShowPreview());
        const std::string errors = told.Text();
        EXPECT_TRUE(errors.starts_with("clientError ")) << errors;
        EXPECT_EQ(errors.find("clientError", 1), errors.npos) << errors;
    }
}

TEST_F(LevelRushTest, MergeDoesntReopenClaimedPresents) {
    const auto merged = [](std::vector<int> current, std::vector<int> cloud) {
        const auto stateOf = [](const std::vector<int>& values) {
            LevelRushInstanceCustomData state;
            state.CurrentTierIndex = values[0];
            state.SuccessCurrentTier = values[1];
            state.AttemptsRemaining = values[2];
            state.TiersClaimed.assign(values.begin() + 3, values.end());
            return state;
        };
        LevelRushInstanceCustomData result;
        LevelRushFeatureHandler().MergeFeatureInstanceStates(result, stateOf(current),
                                                             stateOf(cloud));
        std::string text = Format("{0} {1} {2}:", result.CurrentTierIndex,
                                  result.SuccessCurrentTier, result.AttemptsRemaining);
        for (const int tier : result.TiersClaimed) text += std::to_string(tier);
        return text;
    };
    EXPECT_EQ(merged({2, 0, 1}, {1, 2, 3}), "2 0 1:");
    EXPECT_EQ(merged({1, 1, 1, 0}, {1, 1, 3, 0}), "1 1 3:0")
        << "if both are equal, the cloud's copy wins";
    EXPECT_EQ(merged({1, 1, 1, 0}, {1, 1, 3}), "1 1 1:0");
    EXPECT_EQ(merged({1, 0, 2, 0}, {2, 1, 3}), "2 1 3:0");
    EXPECT_EQ(merged({2, 0, 2, 1, 0}, {3, 0, 3, 0, 2}), "3 0 3:021");
}

TEST_F(LevelRushTest, ViewsStartFromTheLastShownProgress) {
    Begin();
    EXPECT_EQ(Text(views.Previous()), "0.0/3 3@0");
    Play("WW");
    EXPECT_EQ(Text(views.Previous()), "0.1/3 3@1");
    Play("W");
    EXPECT_EQ(Text(views.Previous()) + " " + Text(views.Current()), "0.2/3 3@2 1.0/2 3@3");
    views.OverwritePreviousWithCurrent();
    EXPECT_EQ(Text(views.Previous()), "1.0/2 3@3");

    const auto rewards = CreateViewRewards(rush.state, rush.rewards, views.Current());
    ASSERT_EQ(rewards.size(), 3);
    EXPECT_EQ(rewards[0].Availability, ViewReward::ClaimState::Claimable);
    EXPECT_EQ(rewards[1].Availability, ViewReward::ClaimState::Locked);
    EXPECT_EQ(rewards[2].CumulativeSuccessesToUnlock, 6);

    shown.Get()->FeatureInstanceId = "level-rush-2-0";  // stored by another device
    Play("");
    EXPECT_EQ(Text(views.Previous()), "1.0/2 3@3");

    PersistentProgression here, newest, last;
    std::tie(here.attemptsRemaining, here.successThisTier) = std::pair(1, 2);
    newest.attemptsRemaining = 3;
    std::tie(last.attemptsRemaining, last.successThisTier) = std::pair(2, 1);
    here.MergeFromOther(newest, &last);
    EXPECT_EQ(Text(here), "0.2/0 3@0");
    last.FeatureInstanceId = "another";
    last.currentStage = 9;
    here.MergeFromOther(newest, &last);
    EXPECT_EQ(here.currentStage, 0);
}

TEST_F(LevelRushTest, RequestsPopupsAtTheStartAndAfterASetback) {
    using enum LevelRushPopup;
    Begin();
    EXPECT_TRUE(popups.IsPopupRequested(Intro) && !popups.IsPopupRequested(Progress));
    Play("WLL");
    EXPECT_FALSE(endAction.action);
    Play("LLLL");
    EXPECT_EQ(endAction.action, LevelEndAction::Home);
    popups.ClearRequest(Progress);
    EXPECT_FALSE(popups.IsPopupRequested(Progress)) << "even if it was requested several times";

    Pass(3600);
    EXPECT_TRUE(rush.activator.TryDeactivate());
    popups.ClearAllRequests();
    seen.Get()->HasSeenIntroView = true;
    Begin();
    EXPECT_FALSE(popups.IsPopupRequested(Intro));
}

TEST_F(LevelRushTest, TimeLabelShowsTheStateOfTheRun) {
    const ViewTime time(rush.activator, rush.progression, rush.rewards, config);
    EXPECT_EQ(time.GetTime(), "Level 39");
    Begin();
    EXPECT_EQ(time.GetTime(), "1h 0m");
    Play("WWWWWW");
    EXPECT_EQ(time.GetTime(), "1h 0m") << "there are unclaimed presents";
    flows.ClaimAll();
    EXPECT_EQ(time.GetTime(), "COMPLETE");
    Pass(3600);
    EXPECT_EQ(time.GetTime(), "FINISHED");
    Pass(-3600);
    Features()
        .GetAllActivatedFeatures()
        .at(0)
        ->GetCustomInstanceData<LevelRushInstanceCustomData>()
        ->TiersClaimed = {0};
    Pass(3600);
    EXPECT_EQ(time.GetTime(), "CLAIM");
}

TEST_F(LevelRushTest, ItsArtIsFetchedFifteenLevelsAhead) {
    struct Runner : IBackgroundTaskRunner {
        void AddTask(std::string id, Routine task) override {
            AddToLog(id);
            running.Start(std::move(task));
        }
        Fiber running;
    } runner;
    PackedAssets packed;
    packed.Pack({"LevelRushDefault"}, {});
    packed.isOffline = true;
    AutomaticAssetBundlesAccessRepository archives{packed, packed};
    AutomaticAssetBundleProvider provider{archives};
    FeatureAssetIdentifiers identifiers;
    identifiers.identifiers.map = {{"LevelRush", {"LevelRushDefault"}}};
    const ViewAssetLinker linker;
    Event<> outdated;
    const LevelRushClientAssets art{{identifiers, provider, linker, outdated}};
    AssetSyncEvents events;
    const LevelRushClientAssetsLoader loader(art, archives, runner, progress, config, events);
    const auto reach = [&](int level) {
        progress.SetProgress(level);
        progress.ProgressChanged.Raise();
        progress.ProgressChanged.Raise();
        for (int i = 0; i < 5; ++i) FiberCtrl::Step();
        return TakeLog();
    };
    EXPECT_EQ(reach(23), "");
    EXPECT_EQ(reach(24), "LevelRushDefault");
    EXPECT_EQ(reach(25), "LevelRushDefault") << "a failed download is tried again";
    packed.isOffline = false;
    packed.areHere = true;
    EXPECT_EQ(reach(26), "");
    EXPECT_TRUE(art.AreAssetsAvailable());
}
