#include "boot/configuration/IConfigGetter.h"
#include "boot/lifecycle/ApplicationLifeCycle.h"
#include "boot/lifecycle/ComponentRegistries.h"
#include "boot/lifecycle/GameSessionManager.h"
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/calendar_clock.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
std::string heard;

struct Clock : ComponentLifecycleBroadcaster {};
struct Alarm : Clock {};
struct IQuits {
    virtual ~IQuits() = default;
};
struct QuitButton : Component, IQuits {};

template <class T> struct Handler : ComponentLifecycleHandler<T> {
    Handler(const char* name, InitializationTiming timing)
        : ComponentLifecycleHandler<T>(timing), name(name) {}
    void InitializeComponent(T&) override { heard += std::string("+") + name + " "; }
    void TeardownComponent(T&) override { heard += std::string("-") + name + " "; }
    const char* name;
};

struct LifecycleTest : testing::Test {
    std::string TakeLog() { return std::exchange(heard, {}); }
    NodeTree tree;
    Node& scene = tree.CurrentScene();
};
}  // namespace

TEST_F(LifecycleTest, HandlersGetTheComponentsOfTheirClassInTheirOrder) {
    using enum InitializationTiming;
    const Handler<Clock> clocks("clock", Creation), later("first run", FirstRun);
    const Handler<Alarm> alarms("alarm", EnableDisable);
    Node& node = scene.AddChild("node");
    node.Add<Alarm>();
    EXPECT_EQ(TakeLog(), "+clock +alarm ");
    tree.Update();
    EXPECT_EQ(TakeLog(), "+first run ");
    node.SetActive(false);
    node.SetActive(true);
    EXPECT_EQ(TakeLog(), "-alarm +alarm ");
    node.Destroy();
    tree.DeleteDestroyed();
    EXPECT_EQ(TakeLog(), "-alarm -clock -first run ");
}

TEST_F(LifecycleTest, InterfaceHandlersNeedALifecycleBroadcaster) {
    const Handler<IQuits> first("one", InitializationTiming::Creation),
        second("two", InitializationTiming::Creation);
    Node& silent = scene.AddChild("silent");
    silent.Add<QuitButton>();
    EXPECT_EQ(TakeLog(), "");
    auto node = std::make_unique<Node>("node");
    node->Add<QuitButton>();
    node->Add<QuitButton>();
    node->Add<LifecycleBroadcaster>();
    scene.Add(std::move(node));
    EXPECT_EQ(TakeLog(), "+one +one +two +two ");
}

TEST_F(LifecycleTest, LateAndRemovedHandlersAreNotNotified) {
    Node& node = scene.AddChild("node");
    node.Add<Clock>();
    {
        const Handler<Clock> late("late", InitializationTiming::Creation);
        node.Destroy();
        tree.DeleteDestroyed();
        EXPECT_EQ(TakeLog(), "-late ");
    }
    scene.AddChild("another").Add<Clock>();
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(LifecycleTest, RegistriesListActiveComponents) {
    struct : ComponentLifecycleHandlerWithRegistry<Clock> {
        using ComponentLifecycleHandlerWithRegistry::Components;
    } clocks;
    struct : IComponentLifecycleHandlerListener<Clock> {
        void OnInitializeComponent(Clock&) override { heard += "+ "; }
        void OnTeardownComponent(Clock&) override { heard += "- "; }
    } listener;
    const ComponentLifecycleHandlerRegistry<Clock> exactlyClocks(listener);
    Clock& clock = scene.AddChild("clock").Add<Clock>();
    Clock& alarm = scene.AddChild("alarm").Add<Alarm>();
    EXPECT_EQ(clocks.Components(), (std::vector{&clock, &alarm}));
    EXPECT_EQ(exactlyClocks.Components(), std::vector{&clock});
    for (Clock* const one : clocks.Components()) one->Owner().SetActive(false);
    EXPECT_TRUE(clocks.Components().empty() && exactlyClocks.Components().empty());
    EXPECT_EQ(TakeLog(), "+ + - - ");
}

TEST(ApplicationLifeCycle, RemembersWhetherTheLastBootWasCompleted) {
    struct Slot : ILocalStorageString {
        void Save(std::string_view data) override { text = data; }
        std::string Load() const override { return text; }
        bool Exists() const override { return !text.empty(); }
        void Delete() override { text.clear(); }
        std::string text;
    } slot;
    // Returns whether the run before has completed its boot.
    const auto run = [&](bool boots) {
        BootSessionStore store(slot);
        store.TransferSession();
        if (boots) store.SetBootCompleted(true);
        return store.DidCompleteBootstrappingPreviousSession();
    };
    EXPECT_FALSE(run(true));
    EXPECT_TRUE(run(false));
    EXPECT_FALSE(run(true));
}

TEST(ApplicationLifeCycle, RaisesBootOnceAndReturnsOnlyAfterwards) {
    struct : IBootSessionStore {
        void SetBootCompleted(bool) override {}
        void TransferSession() override {}
        bool DidCompleteBootstrappingPreviousSession() const override { return true; }
    } store;
    IActivityEvents activity;
    ApplicationLifeCycleEvents events(store, activity);
    std::string told;
    const Connection boot = events.BootCompleted.Connect([&] { told += "boot "; });
    const Connection back = events.ApplicationWillEnterForeground.Connect([&] { told += "back "; });
    activity.Resumed.Raise();
    events.BootWasCompleted();
    events.BootWasCompleted();
    activity.Resumed.Raise();
    EXPECT_EQ(told, "boot back ");
}

// Normally, the next save would come ten seconds after the last one.
TEST(ApplicationLifeCycle, CompletedBootIsSavedBeforeACrash) {
    FiberCtrl::Begin();
    OpenedStore store;
    IActivityEvents activity;
    for (const bool known : {false, true}) {
        ApplicationLifeCycleSystem run(activity);
        EXPECT_EQ(run.applicationLifeCycleEvents.DidCompleteBootstrappingPreviousSession(), known);
        KorvanePlayerPrefs::SetInt("runs", known);
        KorvanePlayerPrefs::OnFrameEnd();
        run.applicationLifeCycleEvents.BootWasCompleted();
        FiberCtrl::Step();
        KorvanePlayerPrefs::OnFrameEnd();
        Workers::Finish();
        store.Reopen();
    }
}

// Each start finds out how the one before has ended: before its question, during it, in the frame
// of the answer, or later.
TEST(ApplicationLifeCycle, QuittingAtABootQuestionIsNotAFailedBoot) {
    FiberCtrl::Begin();
    OpenedStore store;
    IActivityEvents activity;
    const auto question = []() -> Routine { co_yield NextStep; };
    std::string told;
    for (const int steps : {0, 1, 2, 3, 0}) {
        ApplicationLifeCycleSystem run(activity);
        ApplicationLifeCycleEvents& events = run.applicationLifeCycleEvents;
        told += events.DidCompleteBootstrappingPreviousSession() ? "fine " : "broken ";
        Fiber start(events.WaitForPlayer(question()), FiberBucket::Manual);
        for (int i = 0; i < steps; ++i) start.Step();
        KorvanePlayerPrefs::OnFrameEnd();
        Workers::Finish();
        store.Reopen();
    }
    EXPECT_EQ(told, "broken broken fine fine broken ");
}

// The first session of an installation is announced once others can listen. The next ones begin
// after a long pause, or if an update changes the version after its first dot, such as from 1.2.3
// to 1.2.4.
TEST(GameSessions, BeginWhenThePlayerWasAwayForLong) {
    struct : IConfigGetter<GameSessionConfig> {
        std::shared_ptr<const GameSessionConfig> Get() const override {
            return std::make_shared<GameSessionConfig>(GameSessionConfig{1800});
        }
    } configuration;
    struct : ISystemInfo {
        std::string GetDeviceId() const override { return "device"; }
        std::string GetVersionCode() const override { return "3"; }
        std::string GetVersionName() const override { return version; }
        std::string version = "1.2.3";
    } device;
    struct : IKorvaneDateTime {
        DateTime UtcNow() const override { return now; }
        DateTime now = DateTime::On(2024, 3, 5);
    } clock;
    const CalendarClockOverride replaced(clock);
    const OpenedStore store;
    const struct {
        const char* version;
        int secondsAway, sessions;
    } starts[] = {
        {"1.2.3", 0, 1}, {"1.2.3", 60, 0}, {"1.2.3", 3600, 1}, {"1.2.4", 60, 1}, {"2.2.4", 60, 0}};
    for (const auto& [version, secondsAway, sessionsThen] : starts) {
        device.version = version;
        FiberCtrl::Begin();
        IActivityEvents activity;
        GameSessionManager sessions(configuration, device, activity);
        int told = 0;
        const Connection started = sessions.NewSessionStarted.Connect([&] { ++told; });
        EXPECT_FALSE(sessions.HasPendingSessionForRecipient(&store));
        clock.now.ticks += TimeSpan::FromSeconds(secondsAway).ticks;
        for (int i = 0; i < 3; ++i) FiberCtrl::Step();
        EXPECT_EQ(told, sessionsThen) << version << " " << secondsAway;
        EXPECT_EQ(sessions.HasPendingSessionForRecipient(&store), told > 0);
        sessions.ConsumeSessionForRecipient(&store);
        EXPECT_FALSE(sessions.HasPendingSessionForRecipient(&store));
        activity.FocusChanged.Raise(false);
        activity.Quitting.Raise();
    }
}
