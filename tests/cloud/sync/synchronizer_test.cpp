#include "analytics/events/RecordingAnalytics.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/content/IManualAssetBundlesHandler.h"
#include "cloud/content/ISystemContentLoader.h"
#include "cloud/requests/ConfigurationRecords.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/faked_service.h"
#include "cloud/sync/CloudSynchronizationController.h"
#include "cloud/sync/CloudSynchronizer.h"
#include "cloud/sync/ConfigurationSynchronizer.h"
#include "cloud/sync/ConfigurationSystem.h"
#include "diagnostics/crash/ICrashReporter.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/files/file_system.h"
#include "foundation/flows/full_screen_instant_transition.h"
#include "foundation/flows/full_screen_manager.h"
#include "foundation/log/recorded_log.h"
#include "level/session/ILevelSessionEvents.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "story/tasks/model/ITaskEvents.h"

#include <gtest/gtest.h>

namespace {
using By = AuthenticationMode;
using With = SynchronizationFrequency;

struct Signer : IAuthenticationProvider {
    explicit Signer(AuthenticationMode given) : mode(given) {}
    AuthenticationMode GetAuthorizationMode() const override { return mode; }
    bool IsAvailable() const override { return !secret.empty(); }
    std::string GetSecretPart() const override { return secret; }
    const AuthenticationMode mode;
    std::string secret = "anna";
};

// Notes when it's asked, and what it receives. An answer takes a step.
struct Mirror : CloudSynchronizable<bool> {
    Mirror(std::string& told, std::string name, AuthenticationMode mode,
           SynchronizationFrequency frequency = With::NewSession)
        : told(told), name(std::move(name)), mode(mode), frequency(frequency) {}

    AuthenticationMode GetAuthenticationMode() const override { return mode; }
    SynchronizationFrequency GetSynchronizationFrequency() const override { return frequency; }
    Routine Synchronize(EnumeratorResult<std::optional<bool>> result) override {
        told += name + " ";
        co_yield NextStep;
        result.value = answer;
    }
    void OnNewData(const bool& data) override {
        told += name + (data ? "=yes " : "=no ");
        if (onNewData) onNewData();
    }

    std::string& told;
    const std::string name;
    const AuthenticationMode mode;
    const SynchronizationFrequency frequency;
    std::optional<bool> answer = false;
    std::function<void()> onNewData;
};

struct Line : IInternetConnectionStatus {
    bool IsConnected() const override { return isConnected; }
    bool isConnected = true;
};

struct Synchronizer : testing::Test {
    Synchronizer() {
        FiberCtrl::Begin();
        for (const Signer& signer : {std::cref(device), std::cref(user)})
            service.core.authenticationProviderRepository.Register(signer);
    }

    Mirror& Add(std::string name, AuthenticationMode mode, int priority = 0,
                SynchronizationFrequency frequency = With::NewSession) {
        mirrors.push_back(std::make_unique<Mirror>(told, std::move(name), mode, frequency));
        synchronizer.RegisterCloudSynchronizable(*mirrors.back(), priority);
        return *mirrors.back();
    }
    std::string Run(bool isNewSession = true) {
        const EnumeratorResult<bool> wasRun;
        RunToEnd(synchronizer.Synchronize(wasRun, isNewSession));
        return TakeLog() + (wasRun ? "" : "refused");
    }
    std::string Deliver() {
        synchronizer.Deliver();
        return TakeLog();
    }
    std::string TakeLog() { return std::exchange(told, ""); }

    FakedService service{FakedService::Signs::Nobody};
    Signer device{By::Device}, user{By::User};
    Line line;
    RecordingAnalytics analytics{AddSynchronizationEvents};
    CloudSynchronizer synchronizer{service.core.authenticationProviderRepository, line, analytics};
    std::string told;
    std::vector<std::unique_ptr<Mirror>> mirrors;
};
}  // namespace

TEST_F(Synchronizer, RunsAllInAFixedOrderAndDeliversLater) {
    Add("user", By::User, 5);
    Add("first", By::Device);
    Add("second", By::Device, 0, With::Resume);
    Add("none", By::None);
    Add("urgent", By::Device, 10).answer = {};
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Run(), "none none=no urgent first second user ");
    EXPECT_EQ(Run(false), "second ");
    EXPECT_EQ(Deliver(), "first=no second=no user=no first=no second=no user=no second=no ");
    EXPECT_EQ(Deliver(), "");
    EXPECT_EQ(analytics.Text(),
              "cloudSynchronized IsFirstSynchronization=false\n"
              "cloudSynchronized IsFirstSynchronization=true\n");
    EXPECT_TRUE(SynchronizationState().GetHasEverSynced()) << "even after a restart";
}

TEST_F(Synchronizer, NeedsAConnectionAndRunsOneAtATime) {
    Add("device", By::Device);
    const EnumeratorResult<bool> wasRun;
    int begun = 0;
    const Connection started = synchronizer.SynchronizationStarted.Connect([&] { ++begun; });
    {
        Fiber first(synchronizer.Synchronize(wasRun, true), FiberBucket::Manual);
        first.Step();
        EXPECT_EQ(Run(), "device refused");
    }
    EXPECT_EQ(Run(), "device ") << "the first one was interrupted";
    line.isConnected = false;
    EXPECT_EQ(Run(), "refused");
    EXPECT_EQ(begun, 2);
}

TEST_F(Synchronizer, DropsDataOfAPreviousPlayer) {
    Mirror& theDevice = Add("device", By::Device);
    Add("user", By::User);
    EXPECT_EQ(Run(), "device user ");
    theDevice.onNewData = [this] { user.secret = "ben"; };
    EXPECT_EQ(Deliver(), "device=no ") << "a receiver may change the account";
    theDevice.onNewData = {};

    Run();
    synchronizer.ToggleSynchronizationForUserAuthenticatedSynchronisers(false);
    EXPECT_EQ(Deliver(), "device=no ");
    EXPECT_EQ(Run(), "device ");
    synchronizer.ToggleSynchronizationForUserAuthenticatedSynchronisers(true);
    user.secret = "";
    EXPECT_EQ(Run(), "device ");
    device.secret = "";
    EXPECT_EQ(Run(), "");
}

// ---------------------------------------------------------------- settings
namespace {
struct Prices {
    int hammers = 900;
    std::vector<int> offers;
    void Members(MemberList& m) {
        m("hammers", hammers);
        m("offers", offers);
    }
};
}  // namespace

TEST_F(Synchronizer, BringsNewSettings) {
    const TemporaryFolder content;
    fileRoots.content = content.path;
    ASSERT_TRUE(
        FileSystem::WriteAllBytes(fileRoots.content + "/Configuration/configuration.json",
                                  R"({ Version: 1, Prices: { hammers: 800, offers: [1] } })"));
    ConfigurationSections::Add(
        {"Prices", TypeId::Of<Prices>(), &memberType<Prices>,
         []() -> std::shared_ptr<void> { return std::make_shared<Prices>(); }});
    FakeLifeCycle lastRun;
    const struct : ICrashReporter {
        bool DidCrashInLastSession() const override { return false; }
    } noCrashes;
    ConfigurationSystem settings(service.device, lastRun, noCrashes);
    ConfigurationSynchronizer passenger(synchronizer, service.requests,
                                        service.core.targetingParametersHandler,
                                        settings.repository, *settings.updateController);
    const auto news = [](const char* document) {
        return ConfigurationGetResult{document ? *JsonSerializer::Decode<Json>(document) : Json(),
                                      {}};
    };
    const struct {
        const char* document;
        int code, hammers;
        const char* log;
    } cases[] = {
        {nullptr, 1, 800, ""},
        {nullptr, -1, 800, ""},
        {nullptr, 0, 800, "Was expecting newer configuration but it was null"},
        {R"({"Version":7,"Prices":{"hammers":700,"offers":null}})", 0, 800,
         "Ignored the new configuration, which lacks Prices.offers"},
        {R"({"Version":7,"Prices":{"hammers":700}})", 0, 700, ""},
    };
    for (const auto& c : cases) {
        service.Answer(Endpoints::ConfigurationGet, news(c.document), c.code);
        RecordedLog log;
        Run(false);
        EXPECT_EQ(settings.repository.GetVersion(), 1) << "not before it is delivered";
        Deliver();
        EXPECT_EQ(ConfigGetter<Prices>(settings.repository).Get()->hammers, c.hammers);
        const std::string logged = log.Take();
        EXPECT_TRUE(*c.log ? logged.find(c.log) != logged.npos : true) << logged;
    }
    EXPECT_EQ(service.LastRequest(Endpoints::ConfigurationGet).Version, 1);
    Run(false);
    EXPECT_EQ(service.LastRequest(Endpoints::ConfigurationGet).Version, 7);
}

// ---------------------------------------------------------------- when the game synchronises
namespace {
template <class Kind> struct ScreenOf : Kind {
    Routine ScreenAcquired() override { co_return; }
    void ScreenLost() override {}
    void ScreenReady() override {}
};

struct Triggers : testing::Test,
                  ICloudSynchronizer,
                  ICloudSynchronizableDataDistributor,
                  IManualAssetBundlesHandler,
                  IBackgroundTaskRunner {
    Triggers() { FiberCtrl::Begin(); }

    void RegisterCloudSynchronizable(ICloudSynchronizable&, int) override {}
    Routine Synchronize(EnumeratorResult<bool> wasRun, bool isNewSession) override {
        told += isNewSession ? "all " : "some ";
        wasRun.value = isConnected;
        co_return;
    }
    void ToggleSynchronizationForUserAuthenticatedSynchronisers(bool) override {}
    bool IsSynchronizationEnabledForUserAuthenticatedSynchronisers() const override { return true; }
    void Deliver() override { told += "deliver "; }

    std::optional<ManualAssetBundle> GetAssetBundle(const std::string&) override { return {}; }
    std::optional<AssetBundleInfo> GetCachedAssetBundleInfo(const std::string&) const override {
        return {};
    }
    void RegisterForAutomaticDownload(std::string, OnReady) override {}
    void CheckForDownloads() override { told += "archives "; }

    void AddTask(std::string id, Routine task) override {
        told += id + " ";
        bootTask = std::move(task);
    }

    template <class Kind> std::string ChangeTo() {
        RunToEnd(screens.Push(std::make_shared<ScreenOf<Kind>>()));
        return TakeLog();
    }
    std::string TakeLog() { return std::exchange(told, ""); }

    bool isConnected = true;
    std::string told;
    Routine bootTask;
    FullScreenInstantTransition transition;
    FullScreenManager screens{transition};
    FakeLifeCycle life;
    ITaskEvents tasks;
    ILevelSessionEvents levels;
    CloudSynchronizationController controller{*this, screens, life,   *this,
                                              *this, tasks,   levels, *this};
};
}  // namespace

TEST_F(Triggers, SyncAndDeliverAtSafeMoments) {
    EXPECT_EQ(TakeLog(), "CloudSynchronization ");
    isConnected = false;
    RunToEnd(bootTask);
    EXPECT_EQ(TakeLog(), "all ");
    EXPECT_EQ(ChangeTo<IMainMapState>(), "") << "the game is still being loaded";

    isConnected = true;
    life.BootWasCompleted();
    EXPECT_EQ(TakeLog(), "all deliver ") << "the first successful one";
    EXPECT_EQ(ChangeTo<IFullScreenOwner>(), "archives ");
    EXPECT_EQ(ChangeTo<IMainMapState>(), "some deliver deliver archives ");
    life.ApplicationWillEnterForeground.Raise();
    EXPECT_EQ(TakeLog(), "all deliver ");
}
