#include "economy/items/InventoryService.h"
#include "foundation/text/format.h"
#include "live_features.h"
#include "liveops/features/FeatureActivation.h"
#include "liveops/features/FeatureActivators.h"
#include "liveops/features/FeatureHandlerInterfaces.h"

#include <gtest/gtest.h>

namespace {
struct RushState : FeatureInstanceCustomData {
    int points = 0;
    void Members(MemberList& m) override {
        FeatureInstanceCustomData::Members(m);
        m("points", points);
    }
};
struct RushRecord : FeatureTypeCustomData {
    int best = 0;
    void Members(MemberList& m) override {
        FeatureTypeCustomData::Members(m);
        m("best", best);
    }
};
struct RushMetaData {
    int prize = 0;
    void Members(MemberList& m) { m("prize", prize); }
};

struct RushHandler : FeatureTypeHandler<RushState, RushMetaData, RushRecord>,
                     IFeatureNotifications,
                     IEndPreviousFeature {
    explicit RushHandler(bool several = false) : several(several) {}
    std::string_view FeatureType() const override { return several ? "offer" : "rush"; }
    bool AllowMultipleFeatureInstances() const override { return several; }
    int MetaDataVersion() const override { return version; }
    std::optional<Json> UpgradeMetaData(const Json& metaData, int, int toVersion) const override {
        if (toVersion == unreachable) return {};
        Json upgraded = metaData;
        upgraded.Set("prize", metaData.Find("prize")->Integer() * 10);
        return upgraded;
    }
    void MergeFeatureInstanceStates(RushState& toMerge, const RushState& current,
                                    const RushState& cloud) const override {
        if (failsToMerge) throw std::runtime_error("no idea");
        toMerge.points = current.points + cloud.points;
    }
    void MergeFeatureTypeState(RushRecord& toMerge, const RushRecord& current,
                               const RushRecord& cloud) const override {
        toMerge.best = std::max(current.best, cloud.best);
    }
    bool HasJoined(const ActivatedFeatureInstanceData& run) const override {
        return !needsPoints || run.GetCustomInstanceData<RushState>()->points > 0;
    }
    std::optional<FeatureNotificationSettings> GetFeatureNotificationSettings() const override {
        return notices;
    }
    std::string GetNotificationText(TimeSpan left,
                                    const ActivatedFeatureInstanceData&) const override {
        return Format("{0} s left", left.Seconds());
    }
    void EndPreviousInstanceOfFeature(ActivatedFeatureInstanceData& instance) const override {
        dropped += instance.Id() + " ";
    }

    const bool several;
    int version = 1, unreachable = 0;
    bool failsToMerge = false, needsPoints = false;
    FeatureNotificationSettings notices;
    mutable std::string dropped;
};

struct FeaturesTest : testing::Test, LiveFeatures {
    FeaturesTest()
        : LiveFeatures([](SettingsSections& sections) {
              sections.Add<Inventory::PersistableState>("in", Table::Private);
          }) {
        Register();
    }
    void Register() {
        Features().RegisterFeatureHandler(rush);
        Features().RegisterFeatureHandler(offers);
        analytics.Text();
    }
    void StartAgain() {
        Restart();
        Register();
    }

    std::string Active() { return Features().GetCommaSeparatedListOfActiveFeatureIds(); }
    void Begin(const FeatureDTO& run) {
        Send(std::vector{run});
        ASSERT_TRUE(Features().ActivateFeature(rush)) << run.Id;
    }
    FeatureDTO With(FeatureDTO run, std::int64_t end, int maxDuration = 0, int minDuration = 0) {
        run.EndAt = end;
        run.MaxDuration = maxDuration;
        run.MinDuration = minDuration;
        return run;
    }

    RushHandler rush, offers{true};
};
}  // namespace

// ---------------------------------------------------------------- beginning and ending
TEST_F(FeaturesTest, ARunLastsOnceAndOutlivesRestarts) {
    EXPECT_FALSE(Features().CanActivateFeature(rush)) << "the service has never answered";
    EXPECT_FALSE(Features().CanActivateLocalFeature(rush));
    Begin(RunOf("rush", 1));
    EXPECT_FALSE(Features().ActivateFeature(rush));
    Features().GetFeatureInstanceCustomData(rush)->points = 3;
    Features().GetFeatureTypeCustomData(rush).best = 7;
    Features().Save();

    Pass(3000);
    StartAgain();  // without the service
    EXPECT_EQ(Active(), "rush-1");
    EXPECT_EQ(Features().GetFeatureInstanceCustomData(rush)->points, 3);
    EXPECT_EQ(Features().GetFeatureTypeCustomData(rush).best, 7);
    EXPECT_EQ(Features().GetStabilizedTimeLeftToFeatureDurationEnd(rush), 600);
    Pass(599);
    EXPECT_FALSE(Features().ShouldDeactivateFeature(rush));
    Pass(1);
    EXPECT_TRUE(Features().ShouldDeactivateFeature(rush));

    const ActivatedFeature ended = Features().GetActivatedFeature(rush);
    analytics.Text();
    Features().DeactivateFeature(rush, *ended);
    Features().DeactivateFeature(rush, *ended);
    EXPECT_EQ(analytics.Text(),
              "featureEnded FeatureType=rush FeatureInstanceId=rush-1 IsLocal=false\n");
    StartAgain();
    Send({RunOf("rush", 1)});
    EXPECT_FALSE(Features().CanActivateFeature(rush))
        << "the run is over, even if the calendar has it";
    EXPECT_EQ(Active(), "");
}

TEST_F(FeaturesTest, TheCalendarAndTheHandlerSayWhenARunCanBegin) {
    const int now = Now();
    const auto starting = [&](int start) {
        FeatureDTO run = RunOf("rush", 1);
        run.StartAt = start;
        return run;
    };
    FeatureDTO tooNew = RunOf("rush", 1);
    tooNew.MetaVersion = 2;
    using enum AvailabilityState;
    const struct {
        const char* what;
        FeatureDTO run;
        AvailabilityState expected;
    } cases[] = {
        {"tomorrow", starting(now + 1), Upcoming},
        {"in the very second of its start", starting(now), Unavailable},
        {"a second later", starting(now - 1), Available},
        {"time enough", With(RunOf("rush", 1), now + 3601, 0, 3600), Available},
        {"too late to begin", With(RunOf("rush", 1), now + 3600, 0, 3600), Unavailable},
        {"less than no time needed", With(RunOf("rush", 1), now + 1, 0, -5), Available},
        {"without an end", With(RunOf("rush", 1), 0, 0, 3600), Available},
        {"for a later program", tooNew, Unavailable},
    };
    for (const auto& c : cases) {
        Send({c.run});
        const auto listed = Features().GetAllFeaturesForHandler(rush);
        ASSERT_EQ(listed.size(), 1u) << c.what;
        EXPECT_EQ(Features().GetAvailabilityForFeature(listed[0]), c.expected) << c.what;
        EXPECT_EQ(Features().CanActivateFeature(rush), c.expected == Available) << c.what;
    }
}

TEST_F(FeaturesTest, RunEndsAtThePlayersOrItsOwnLimit) {
    const int now = Now(), most = std::numeric_limits<int>::max();
    const struct {
        std::int64_t end;
        int maxDuration, later, left;
    } cases[] = {
        {now + 10'000, 600, 100, 500}, {now + 10'000, 600, 700, 0}, {now + 300, 600, 100, 200},
        {now + 300, 0, 301, 0},        {0, 0, 100, most},           {-1, 0, -5, most},
        {1LL << 40, 0, 100, most},     {1LL << 40, 600, 100, 500},
    };
    for (const auto& c : cases) {
        ActivatedFeatureInstanceData instance;
        instance.GetFeatureData().EndUnixTime = c.end;
        instance.GetFeatureData().MaxDuration = c.maxDuration;
        instance.activation.ActivationServerTimeStamp = now;
        EXPECT_EQ(FeatureTime::DurationLeft(instance, now + c.later), c.left)
            << c.end - now << " " << c.maxDuration << " " << c.later;
    }
}

// The game remembers the last 50 ended runs, and all of those without an end date, because they
// could start again.
TEST_F(FeaturesTest, EndedRunsWithoutAnEndDateNeverRestart) {
    std::int64_t const forms[] = {0, -1, 2147483647, std::numeric_limits<std::int64_t>::max()};
    int number = 0;
    for (const std::int64_t end : forms) {
        Begin(With(RunOf("rush", ++number), end, 600));
        Features().DeactivateFeature(rush);
    }
    for (; number < 60; Features().DeactivateFeature(rush)) Begin(RunOf("rush", ++number));
    StartAgain();
    const auto ids = Features().GetDeactivatedFeatureIds();
    ASSERT_EQ(ids.size(), 54u);
    EXPECT_EQ(ids[0], "rush-11");
    EXPECT_EQ(std::vector(ids.end() - 4, ids.end()),
              (std::vector<std::string>{"rush-1", "rush-2", "rush-3", "rush-4"}));
}

TEST_F(FeaturesTest, LocalRunsCanBeStarted) {
    Send(std::vector<FeatureDTO>());
    const auto one = Features().ActivateLocalFeature(offers, 600, Json::Table({{"prize", 5}})),
               other = Features().ActivateLocalFeature(offers, 600, Json::Table({{"prize", 6}}));
    EXPECT_EQ(one->Id(), Format("local-{0}", Now()));
    EXPECT_NE(one->Id(), other->Id());
    const auto prize = [&](const ActivatedFeature& instance) {
        return Features()
            .GetFeatureInstanceMetaData<RushMetaData>(instance->GetFeatureData())
            ->prize;
    };
    EXPECT_EQ(prize(one) * 10 + prize(other), 56);
    Refresh();
    EXPECT_EQ(Features().GetActivatedFeatures(offers).size(), 2u)
        << "runs that aren't in the calendar must stay";
    EXPECT_TRUE(Features().ActivateLocalFeature(rush, 600, Json::Table({})));
    EXPECT_FALSE(Features().ActivateLocalFeature(rush, 600, Json::Table({})));
}

// ---------------------------------------------------------------- time
TEST_F(FeaturesTest, CountdownsJumpOnlyWhileNothingCanBeSeen) {
    Begin(RunOf("rush", 1));
    syncPoints.SafeForFeaturesToSync.Raise();
    const auto left = [&] { return Features().GetStabilizedTimeLeftToFeatureDurationEnd(rush); };
    EXPECT_EQ(left(), 3600);
    service.core.cloudResponseEvents.ServerTimeUpdated.Raise(Now() + 500);
    EXPECT_EQ(Features().ServerTime(), Now() + 500);
    Pass(10);
    EXPECT_EQ(left(), 3590);
    syncPoints.SafeForFeaturesToSync.Raise();
    EXPECT_EQ(left(), 3090);
}

// Seconds in 32 bits only last until January 2038.
TEST_F(FeaturesTest, RunsComeAndGoInAllYears) {
    for (const int year : {2038, 2041, 2111}) {
        calendar.now = DateTime::On(year, 5, 1, 8);
        Begin(RunOf("rush", year));
        StartAgain();
        EXPECT_EQ(Features().ServerTime(), Now());
        EXPECT_EQ(Features().GetStabilizedTimeLeftToFeatureDurationEnd(rush), 3600) << year;
        Pass(3600);
        EXPECT_TRUE(Features().ShouldDeactivateFeature(rush)) << year;
        Features().DeactivateFeature(rush);
    }
}

// The timer is stored at once, but the document only when it's saved.
TEST_F(FeaturesTest, ServerTimeSurvivesAKill) {
    Send(std::vector<FeatureDTO>());
    for (int i = 0; i < 10; ++i) {
        Pass(45);
        service.core.cloudResponseEvents.ServerTimeUpdated.Raise(Now());
        KorvanePlayerPrefs::WriteAndWait();
    }
    Restart();
    EXPECT_NEAR(Features().ServerTime(), Now(), 60);

    // The same with a backup, which has an old time.
    const SettingsTables backup = Document().UserSettingsToHashTable();
    Pass(100'000);
    Send(std::vector<FeatureDTO>());
    ASSERT_TRUE(Document().Restore(backup));
    KorvanePlayerPrefs::OnFrameEnd();
    Restart();
    EXPECT_NEAR(Features().ServerTime(), Now(), 60);
}

// ---------------------------------------------------------------- calendar updates
TEST_F(FeaturesTest, FastClockDoesNotExtendARun) {
    FeatureDTO run = With(RunOf("rush", 1), Now() + 200'000);
    run.MaxDuration = 1000;
    Send({run});
    service.core.cloudResponseEvents.ServerTimeUpdated.Raise(Now() + 50'000);
    const ActivatedFeature begun = Features().ActivateFeature(rush);
    service.core.cloudResponseEvents.ServerTimeUpdated.Raise(Now());
    EXPECT_EQ(Features().GetTimeLeftToFeatureDurationEnd(*begun), 1000);
}

TEST_F(FeaturesTest, SlowClockDoesNotShortenARun) {
    Begin(With(RunOf("rush", 1), Now() + 200'000, 1000));
    Features().GetFeatureInstanceCustomData(rush)->points = 3;
    for (const int ahead : {-50'000, -90'000, 0, -50'000, 0}) {
        service.core.cloudResponseEvents.ServerTimeUpdated.Raise(Now() + ahead);
        EXPECT_EQ(Features().GetTimeLeftToFeatureDurationEnd(*Features().GetActivatedFeature(rush)),
                  1000)
            << ahead;
    }
}

// The run begins again on its real day. It stays if the player has won something in it, because the
// clock may just as well be behind now.
TEST_F(FeaturesTest, RunStartedByAFastClockCanStartAgain) {
    for (const int points : {0, 3}) {
        FeatureDTO later = RunOf("rush", 1 + points);
        later.StartAt = Now() + 40'000;
        later.EndAt = Now() + 50'000;
        Pass(45'000);
        Begin(later);
        Features().GetFeatureInstanceCustomData(rush)->points = points;
        Features().Save();
        StartAgain();
        Pass(-45'000);
        service.core.cloudResponseEvents.ServerTimeUpdated.Raise(Now());
        EXPECT_EQ(Active(), points ? "rush-4" : "");
        Pass(45'000);
        Send({later});
        EXPECT_EQ(Features().CanActivateFeature(rush), !points);
        Pass(-45'000);
    }
}

TEST_F(FeaturesTest, OneOfTwoRunsIsNotChosenByChance) {
    Send({RunOf("rush", 1), RunOf("rush", 2), RunOf("offer", 1), RunOf("offer", 2)});
    EXPECT_EQ(Features().GetAllFeaturesForHandler(rush).size(), 2u)
        << "the metadata isn't known yet";
    EXPECT_FALSE(Features().CanActivateFeature(rush));
    Refresh();
    EXPECT_TRUE(Features().GetAllFeaturesForHandler(rush).empty());
    EXPECT_EQ(Features().GetAvailableFeatures(offers).size(), 2u);

    Begin(RunOf("rush", 3));
    Send({RunOf("rush", 3), RunOf("rush", 4)});
    Refresh();
    EXPECT_FALSE(Features().ShouldDeactivateFeature(rush))
        << "the run is on, and still in the calendar";
}

// The service may leave out the metadata that the game knows, but only once the run has begun. From
// then on, a mistake in the calendar mustn't cost players their prizes.
TEST_F(FeaturesTest, RunStartsWithTheLatestMetadata) {
    const auto withPrize = [this](int prize) {
        FeatureDTO run = RunOf("rush", 1);
        if (prize) run.Meta = Json::Table({{"prize", prize}});
        return run;
    };
    Send({withPrize(5)});
    Begin(withPrize(0));
    EXPECT_EQ(Features().GetFeatureInstanceMetaData(rush)->prize, 0);
    Send({withPrize(7)});
    EXPECT_EQ(Features().GetFeatureInstanceMetaData(rush)->prize, 7);
    Send({withPrize(0)});
    EXPECT_EQ(Features().GetFeatureInstanceMetaData(rush)->prize, 7);
    FeatureDTO broken = RunOf("rush", 1);
    broken.Meta = Json::Table({{"prize", "many"}});
    Send({broken});
    EXPECT_EQ(Features().GetFeatureInstanceMetaData(rush)->prize, 7);
}

TEST_F(FeaturesTest, OnlyAConfirmedCancellationEndsARun) {
    Begin(RunOf("rush", 1));
    Send(FeaturesGetResult());  // without any list
    service.Answer(Endpoints::FeaturesGet, {.Available = std::vector<FeatureDTO>()}, -1);
    Refresh();
    EXPECT_FALSE(Features().ShouldDeactivateFeature(rush));
    Send({.Unavailable = std::vector{With(RunOf("rush", 1), Now() + 60)}});
    EXPECT_EQ(Features().GetStabilizedTimeLeftToFeatureDurationEnd(rush), 60);
    EXPECT_EQ(service.LastRequest(Endpoints::FeaturesGet).Running,
              std::vector<std::string>{"rush-1"});

    Send(std::vector<FeatureDTO>());
    EXPECT_TRUE(Features().ShouldDeactivateFeature(rush));
}

TEST_F(FeaturesTest, CalendarIsRequestedWhenTheNextRunBegins) {
    FeatureDTO next = RunOf("rush", 2);
    next.StartAt = Now() + 100;
    Send({.Upcoming = std::vector{next}});
    const auto asks = [&](int seconds) {
        Pass(seconds);
        const std::size_t before = service.web.sent.size();
        FiberCtrl::Step();
        FiberCtrl::Step();
        return service.web.sent.size() - before;
    };
    EXPECT_EQ(asks(109), 0u);
    EXPECT_EQ(asks(1), 1u);
}

TEST_F(FeaturesTest, EachSessionBringsTheCalendar) {
    service.Answer(Endpoints::FeaturesGet, {.Available = std::vector{RunOf("rush", 1)}});
    const EnumeratorResult<std::any> result;
    RunToEnd(synchronizer.its->SynchronizeAny(result));
    EXPECT_TRUE(Features().GetAllCloudAvailableFeatures().empty())
        << "new data must wait for OnNewData";
    synchronizer.its->OnNewDataAny(result.value);
    EXPECT_EQ(Features().GetAllCloudAvailableFeatures().size(), 1u);
    Send(std::vector<FeatureDTO>());
    synchronizer.its->OnNewDataAny(result.value);
    EXPECT_TRUE(Features().GetAllCloudAvailableFeatures().empty()) << "this answer is older";
    EXPECT_EQ(service.LastRequest(Endpoints::FeaturesGet).AcceptedVersions,
              (std::map<std::string, int>{{"offer", 1}, {"rush", 1}}));
}

TEST_F(FeaturesTest, NoticesFollowTheEnd) {
    rush.notices = {true, {86400, 1800, 60}};
    Begin(RunOf("rush", 1));
    const auto planned = [&] {
        std::string all;
        for (const auto& [id, notice] : notices.all) {
            EXPECT_GT(notice.ExpiresAfterSeconds, 0) << "it would still be shown after the end";
            all += Format("{0} {1}: {2}; ", id, (notice.UtcWhen - calendar.now).Seconds(),
                          notice.Body.value());
        }
        return all;
    };
    EXPECT_EQ(planned(),
              "rush-1_expires_1800 1800: 1800 s left; rush-1_expires_60 3540: 60 s left; ");
    Send({With(RunOf("rush", 1), Now() + 7200)});
    EXPECT_EQ(planned(),
              "rush-1_expires_1800 5400: 1800 s left; rush-1_expires_60 7140: 60 s left; ");
    Send({With(RunOf("rush", 1), Now() + 600)});
    EXPECT_EQ(planned(), "rush-1_expires_60 540: 60 s left; ");
    Features().DeactivateFeature(rush);
    EXPECT_EQ(planned(), "");
}

// ---------------------------------------------------------------- metadata
TEST_F(FeaturesTest, OldMetaDataIsBroughtUpToDateOrTheRunEnds) {
    for (const int unreachable : {0, 3}) {
        FeatureDTO run = RunOf("rush", unreachable);
        run.Meta = Json::Table({{"prize", 2}});
        rush.version = 1;
        Begin(run);
        rush.version = 3;
        rush.unreachable = unreachable;
        StartAgain();
        EXPECT_EQ(Active(), unreachable ? "" : "rush-0");
        if (unreachable) break;
        EXPECT_EQ(Features().GetFeatureInstanceMetaData(rush)->prize, 200);
        Features().DeactivateFeature(rush);
    }
}

TEST_F(FeaturesTest, BrokenMetaDataIsReportedOnce) {
    FeatureDTO run = RunOf("rush", 1);
    run.Meta = Json::Table({{"prize", "many"}});
    Send({run});
    const FeatureData listed = Features().GetAllFeaturesForHandler(rush).front();
    EXPECT_NE(analytics.Text().find("Failed to deserialize feature data rush : rush-1"),
              std::string::npos);
    EXPECT_FALSE(Features().GetFeatureInstanceMetaData<RushMetaData>(listed));
    EXPECT_EQ(analytics.Text(), "");
}

// This happens if somebody plays an older build for a while.
TEST_F(FeaturesTest, UnknownFeatureTypesAreKept) {
    Begin(RunOf("rush", 1));
    Features().GetFeatureInstanceCustomData(rush)->points = 3;
    Features().Save();
    Restart();
    const auto state = [&] {
        return JsonSerializer::Encode(*Document().GetPrivateSettings().Find("fmps")->Find("fid"));
    };
    const std::string before = state();
    EXPECT_NE(before.find(R"("points":3)"), std::string::npos);
    Send({RunOf("offer", 1)});
    Restart();
    EXPECT_EQ(state(), before);
    Register();
    EXPECT_EQ(Active(), "rush-1");
}

// ---------------------------------------------------------------- analytics
TEST_F(FeaturesTest, EachChangeIsLoggedOnce) {
    Begin(RunOf("rush", 1));
    const std::string run = "FeatureType=rush FeatureInstanceId=rush-1 IsLocal=false",
                      active = " AllActiveFeatureTypes=rush AllActiveFeatureInstances=rush-1\n";
    EXPECT_EQ(analytics.Text(), "featureReceived StartDate=01/05/2026 07:59:00 " + run +
                                    "\nfeatureStarted " + run + active);
    Refresh();
    syncPoints.SafeForFeaturesToSync.Raise();
    EXPECT_EQ(analytics.Text(), "featureAvailable " + run + active);
    syncPoints.SafeForFeaturesToSync.Raise();
    EXPECT_EQ(analytics.Text(), "");
    Send({.Upcoming = std::vector{RunOf("offer", 1)}});
    EXPECT_EQ(analytics.Text(), "featureRemovedFromDashboard " + run + active +
                                    "featureDisappeared FeatureInstanceId=rush-1" + active);
}

// ---------------------------------------------------------------- activators
namespace {
struct RushActivation : FeatureActivationBase<RushMetaData> {
    using FeatureActivationBase::FeatureActivationBase;
    bool ShouldActivateFeatureInternal(const RushMetaData& metaData) const override {
        return metaData.prize > 0;
    }
    void SetupFeatureInstance(ActivatedFeatureInstanceData& instance) override {
        instance.GetCustomInstanceData<RushState>()->points = 100;
    }
};
struct RushActivator : FeatureActivator {
    using FeatureActivator::FeatureActivator;
};
}  // namespace

TEST_F(FeaturesTest, FeaturesBeginAndEndWhenThePlayerComesBack) {
    RushActivation activation(Features(), rush);
    RushActivator activator(activation);
    FeatureActivators activators;
    activators.Register(activator);
    activators.Register(activator);
    std::string heard;
    const Connection connections[] = {
        activators.BeforeFeatureActivated.Connect([&](auto name) { heard += name; }),
        activators.AfterFeatureActivated.Connect([&](auto) { heard += "; "; }),
        activation.FeatureActivated.Connect([&](auto& instance) {
            heard += Format(" +{0} with {1}", instance.Id(),
                            instance.template GetCustomInstanceData<RushState>()->points);
        }),
        activation.FeatureDeactivated.Connect([&](auto& i) { heard += " -" + i.Id(); })};
    const auto run = [&] {
        activators.Run();
        return std::exchange(heard, {});
    };
    EXPECT_EQ(run(), "RushActivator; ");
    // The first run has too little time left to begin. The second one fulfils its condition.
    FeatureDTO old = With(RunOf("rush", 1), Now() + 30, 0, 600), judged = RunOf("rush", 2);
    judged.Meta = Json::Table({{"prize", 1}});
    Send({old, judged});
    EXPECT_EQ(run(), "RushActivator +rush-2 with 100; ");
    EXPECT_EQ(run(), "RushActivator; ");
    EXPECT_EQ(activation.FeatureID(), "rush-2");
    Pass(3600);
    EXPECT_EQ(run(), "RushActivator -rush-2; ");
    activation.ActivateFeature();
    EXPECT_EQ(heard, "") << "nothing has begun";
}

// ---------------------------------------------------------------- two devices
namespace {
struct FeatureMergeTest : FeaturesTest {
    // The other device's document, as this one will receive it.
    UserSettingsDTO Copy() {
        return {.PrivateSettings = Document().GetPrivateSettings(),
                .PublicSettings = Document().GetPublicSettings()};
    }
    void Forget() { Document().ResetSettings<FeatureManagerPersistableState>(); }
    // The same copy, but saved at that time.
    static UserSettingsDTO From(UserSettingsDTO other, std::int64_t time) {
        Json section = *other.PrivateSettings.Find("fmps");
        section.Set("st", time);
        other.PrivateSettings.Set("fmps", section);
        return other;
    }

    std::string Merged(const UserSettingsDTO& other) {
        Active();  // makes the manager read this document
        analytics.Text();
        Document().MergeLocalWithData(other);
        std::string runs;
        for (const RushHandler* const handler : {&rush, &offers})
            for (const auto& instance : Features().GetActiveFeaturesForHandler(*handler))
                runs += Format("{0}:{1} ", instance->Id(),
                               instance->GetCustomInstanceData<RushState>()->points);
        return runs;
    }
    // Begins runs, each with its number and points.
    void Play(const RushHandler& handler, std::vector<std::pair<int, int>> runs) {
        for (const auto& [number, points] : runs) {
            const FeatureDTO run = RunOf(std::string(handler.FeatureType()), number);
            const FeatureData data{.Id = run.Id,
                                   .Type = run.Type,
                                   .StartUnixTime = run.StartAt,
                                   .EndUnixTime = run.EndAt + number * 100};
            const ActivatedFeature begun = Features().ActivateFeature(handler, data);
            ASSERT_TRUE(begun);
            begun->GetCustomInstanceData<RushState>()->points = points;
        }
    }
};
}  // namespace

TEST_F(FeatureMergeTest, MergeKeepsWhatBothDevicesEarned) {
    Send(std::vector<FeatureDTO>());
    Play(rush, {{1, 5}});
    Play(offers, {{1, 10}, {3, 30}});
    Features().GetFeatureTypeCustomData(rush).best = 9;
    const UserSettingsDTO other = Copy();
    Forget();
    Play(rush, {{1, 2}});
    Play(offers, {{1, 1}, {2, 2}});
    EXPECT_EQ(Merged(other), "rush-1:7 offer-2:2 offer-3:30 offer-1:11 ");
    EXPECT_EQ(Features().GetFeatureTypeCustomData(rush).best, 9);
    EXPECT_EQ(analytics.Text(),
              "featureStartedFromMerge FeatureType=offer FeatureInstanceId=offer-3\n");
    EXPECT_EQ(Merged(other), "rush-1:7 offer-2:2 offer-3:30 offer-1:11 ") << "nothing new";
    rush.failsToMerge = true;
    EXPECT_EQ(Merged(From(other, Now() + 1)), "rush-1:7 offer-2:2 offer-1:21 offer-3:60 ")
        << "this device's records are kept";
}

TEST_F(FeatureMergeTest, TheOtherDevicesClockDoesNotCount) {
    Send(std::vector<FeatureDTO>());
    Merged(From(Copy(), Now() + 7200));
    Restart();
    EXPECT_NEAR(Features().ServerTime(), Now(), 60);
}

TEST_F(FeatureMergeTest, TheRunWithMoreTimeGoesOn) {
    rush.notices = {true, {60}};
    Send(std::vector<FeatureDTO>());
    for (const bool isOurs : {true, false}) {
        Forget();
        Play(rush, {{isOurs ? 1 : 2, 5}});
        const UserSettingsDTO other = Copy();
        Forget();
        notices.all.clear();
        Play(rush, {{isOurs ? 2 : 1, 6}});
        EXPECT_EQ(Merged(other), isOurs ? "rush-2:6 " : "rush-2:5 ");
        EXPECT_EQ(std::exchange(rush.dropped, {}), "rush-1 ");
        EXPECT_TRUE(notices.Contains("rush-2_expires_60") && notices.all.size() == 1);
    }
}

TEST_F(FeatureMergeTest, MergeKeepsACurrentRunOverAFutureOne) {
    Send(std::vector<FeatureDTO>());
    Play(rush, {{1, 5}});
    const UserSettingsDTO right = Copy();
    Forget();
    Pass(90'000);
    Play(rush, {{2, 6}});
    const UserSettingsDTO ahead = Copy();
    Pass(-90'000);
    service.core.cloudResponseEvents.ServerTimeUpdated.Raise(Now());
    EXPECT_EQ(Merged(right), "rush-1:5 ");
    EXPECT_EQ(Merged(ahead), "rush-1:5 ");
}

TEST_F(FeatureMergeTest, EndedRunsStayEndedAfterAMerge) {
    Send(std::vector<FeatureDTO>());
    Play(rush, {{1, 5}});
    Play(offers, {{1, 10}});
    const UserSettingsDTO old = Copy();
    Features().DeactivateFeature(rush, *Features().GetActiveFeaturesForHandler(rush).front());
    EXPECT_EQ(Merged(old), "offer-1:20 ");
    const UserSettingsDTO ended = Copy();
    Forget();
    Play(rush, {{1, 5}});
    EXPECT_EQ(Merged(ended), "offer-1:20 ") << "the other device has ended it";
}

TEST_F(FeatureMergeTest, MergeKeepsTheNextRunOverAnEndedOne) {
    Send(std::vector<FeatureDTO>());
    Play(rush, {{1, 5}});
    const UserSettingsDTO old = Copy();
    Features().DeactivateFeature(rush, *Features().GetActiveFeaturesForHandler(rush).front());
    Play(rush, {{2, 6}});
    Pass(7200);  // both runs are over
    EXPECT_EQ(Merged(old), "rush-2:6 ");
}

TEST_F(FeatureMergeTest, JoinedRunIsNotEndedByADeviceThatHadNotJoined) {
    rush.needsPoints = true;  // players join with their first points
    Send(std::vector<FeatureDTO>());
    const auto end = [this] {
        Features().DeactivateFeature(rush, *Features().GetActiveFeaturesForHandler(rush).front());
        return Copy();
    };
    Play(rush, {{1, 0}});
    const UserSettingsDTO begun = Copy(), ended = end();
    EXPECT_EQ(Merged(begun), "") << "the player hasn't joined";
    Forget();
    Play(rush, {{1, 5}});
    const UserSettingsDTO joined = Copy();
    EXPECT_EQ(Merged(ended), "rush-1:5 ");
    const UserSettingsDTO paid = end();
    EXPECT_EQ(Merged(joined), "");
    ASSERT_TRUE(Document().Restore({ended.PrivateSettings, ended.PublicSettings}));
    EXPECT_EQ(Merged(From(joined, Now() + 1)), "rush-1:5 ") << "this device can pay";
    EXPECT_EQ(Merged(paid), "") << "the other device has paid";
}

// Both devices have reached two prizes, and one of them a third.
TEST_F(FeatureMergeTest, PrizesUnknownAtTheEndCanStillBeClaimed) {
    Begin(RunOf("rush", 1));
    const auto copyWith = [this](int points) {
        Features().GetFeatureInstanceCustomData(rush)->points = points;
        return Copy();
    };
    const UserSettingsDTO known = copyWith(2), further = copyWith(3);
    Features().DeactivateFeature(rush);
    const UserSettingsDTO ended = Copy();
    Play(rush, {{2, 0}});
    const UserSettingsDTO next = Copy();

    std::string left;
    const auto getOpen = [this] {
        const ActivatedFeature run = Features().GetActivatedFeature(rush);
        FeaturePrizes open;
        for (int i = 1; i <= run->GetCustomInstanceData<RushState>()->points; ++i)
            open.push_back({{}, "", Format("{0} {1}", run->Id(), i)});
        return open;
    };
    const Connection dropped = Features().OnFeatureDropped.Connect(
        [&](const FeatureData&, const UnpaidPrizesGetter& getRest) {
            for (const auto& prize : getRest(getOpen)) left += prize.commonName;
        });
    for (const auto& [here, there] : {std::pair(&further, &ended),
                                      {&further, &next},
                                      {&ended, &further},
                                      {&next, &further},
                                      {&known, &ended}}) {
        Document().Set(known);
        ASSERT_TRUE(Document().Restore({here->PrivateSettings, here->PublicSettings}));
        Merged(*there);
        EXPECT_EQ(std::exchange(left, {}), here == &known ? "" : "rush-1 3");
    }

    // A device without the run's metadata can't pay, and leaves that to the other one.
    const auto goOnWith = [this](const UserSettingsDTO& copy, int run) {
        ASSERT_TRUE(Document().Restore({copy.PrivateSettings, copy.PublicSettings}));
        Send({RunOf("rush", run)});
    };
    Document().Set({});
    goOnWith(next, 2);
    Merged(known);
    EXPECT_EQ(left, "");
    const UserSettingsDTO unpaid = Copy();
    Document().Set(known);
    goOnWith(known, 1);
    Merged(unpaid);
    EXPECT_EQ(std::exchange(left, {}), "rush-1 1rush-1 2");

    // If no device has ended the run and the next one replaces it, it's over for all of them. Its
    // time may not be up, if the service has cancelled it.
    goOnWith(known, 1);
    const UserSettingsDTO here = Copy();
    Forget();
    Document().ResetSettings<Inventory::PersistableState>();
    Pass(100);
    Play(rush, {{2, 0}});
    const UserSettingsDTO other = Copy();
    for (const int passed : {0, 3600}) {
        Pass(passed);
        Document().Set(known);
        ASSERT_TRUE(Document().Restore({here.PrivateSettings, here.PublicSettings}));
        Merged(other);
        EXPECT_EQ(std::exchange(left, {}), "rush-1 1rush-1 2") << passed;
    }
    const UserSettingsDTO paid = Copy();
    goOnWith(known, 1);
    Document().Set(known);
    EXPECT_EQ(Merged(paid), "rush-2:0 ");
    EXPECT_EQ(left, "") << "it can't be paid again";
}

// Players who come back after the end, on a device that has never had the run, still get their
// remaining prizes.
TEST_F(FeatureMergeTest, RunMergedDuringACalendarUpdateIsNotEnded) {
    Send({RunOf("rush", 1)});
    Features().ActivateFeature(rush);
    const UserSettingsDTO other = Copy();
    Forget();
    Pass(7200);
    Send(std::vector<FeatureDTO>());
    Features().UpdateFeatureLists();
    Document().MergeLocalWithData(other);
    while (Features().IsUpdatingFeatureList()) FiberCtrl::Step();
    EXPECT_EQ(Features().GetAllActivatedFeaturesUnfiltered().size(), 1u);
    Refresh();
    EXPECT_TRUE(Features().GetAllActivatedFeaturesUnfiltered().empty())
        << "the service doesn't list the run any more";
    EXPECT_EQ(Merged(From(other, Now() + 1)), "") << "this device can't pay";
    const UserSettingsDTO ended = Copy();
    ASSERT_TRUE(Document().Restore({other.PrivateSettings, other.PublicSettings}));
    Send({RunOf("rush", 1)});
    EXPECT_EQ(Merged(ended), "rush-1:0 ") << "this device can pay";
}

TEST_F(FeatureMergeTest, DeviceThatCannotReadTheMetadataLeavesThePrizesToOthers) {
    FeatureDTO run = RunOf("rush", 1);
    Begin(run);
    const UserSettingsDTO other = Copy();
    Forget();
    Send(std::vector<FeatureDTO>());
    run.Meta = Json::Table({{"prize", "many"}});
    Send({run});
    EXPECT_EQ(Merged(other), "rush-1:0 ");
    EXPECT_FALSE(Features().GetActivatedFeature(rush)) << "it can't be played";
    Pass(3600);
    Refresh();
    EXPECT_EQ(Merged(other), "") << "it's over on this device";
    const UserSettingsDTO ended = Copy();
    ASSERT_TRUE(Document().Restore({other.PrivateSettings, other.PublicSettings}));
    Send({RunOf("rush", 1)});
    EXPECT_EQ(Merged(ended), "rush-1:0 ") << "the other device can pay";
}

TEST_F(FeatureMergeTest, DamagedStateIsRepairedInMergesAndBackups) {
    Send(std::vector<FeatureDTO>());
    Play(rush, {{1, 5}});
    Play(offers, {{1, 10}});
    UserSettingsDTO damaged = Copy();
    Json fmps = *damaged.PrivateSettings.Find("fmps"), types = *fmps.Find("fid"),
         rushes = *types.Find("rush"), offerType = *types.Find("offer");
    Json first = rushes.Find("afid")->Items().front();
    Json second = first, activation = *first.Find("fiad"), data = *activation.Find("afd");
    data.Set("id", "rush-2");
    activation.Set("afd", data);
    second.Set("fiad", activation);
    rushes.Set("afid", Json::List({first, second, Json()}));
    offerType.Set("cdt", "SomethingElse");
    types.Set("rush", rushes);
    types.Set("offer", offerType);
    fmps.Set("fid", types);
    damaged.PrivateSettings.Set("fmps", fmps);

    EXPECT_EQ(Merged(damaged), "rush-2:5 offer-1:10 ") << "in the cloud";
    ASSERT_TRUE(Document().Restore({damaged.PrivateSettings, damaged.PublicSettings}));
    EXPECT_EQ(Features().GetActiveFeaturesForHandler(rush).size(), 1u) << "in a backup";
    EXPECT_TRUE(Features().GetActiveFeaturesForHandler(offers).empty());
    EXPECT_NE(analytics.Text().find("CurrentData=SomethingElse"), std::string::npos);
}

TEST_F(FeatureMergeTest, UnknownFeatureTypesAreTakenFromTheCloud) {
    Send(std::vector<FeatureDTO>());
    UserSettingsDTO other = Copy();
    const char* const strange = R"({"afid":[],"cdt":"Strange","fhpsb":{"a":1}})";
    other.PrivateSettings.Set(
        "fmps",
        Json::Table({{"fid", Json::Table({{"strange", *JsonSerializer::Decode<Json>(strange)}})},
                     {"df", Json::List({"b", "c", "d"})},
                     {"st", 5}}));
    auto state = Document().GetSettings<FeatureManagerPersistableState>();
    state->DeactivatedFeatures = {"a", "b"};
    Document().MergeLocalWithData(other);
    const Json merged = *Document().GetPrivateSettings().Find("fmps");
    EXPECT_EQ(JsonSerializer::Encode(*merged.Find("fid")->Find("strange")), strange);
    EXPECT_EQ(JsonSerializer::Encode(*merged.Find("df")), R"(["a","b","c","d"])");
    EXPECT_EQ(merged.Find("st")->Integer(), Now());
}
