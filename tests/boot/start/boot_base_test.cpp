#include "analytics/events/RecordingAnalytics.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "boot/start/BootBaseWithBootstrapping.h"
#include "boot/start/BootResultEvent.h"
#include "engine/files/temporary_folder.h"
#include "engine/host/host.h"
#include "engine/host/options.h"

#include <gtest/gtest.h>

namespace {
struct IShop {
    virtual ~IShop() = default;
};
struct Shop : IShop, IManager {
    void ManagersConstructed() override { ++told; }
    int told = 0;
};

struct Bootstrapper : IAutomaticBootstrapper {
    std::vector<BuildResult> Boot(std::function<void(float)> onProgress) override {
        onProgress(1);
        return {BuildResult::Of<IApplicationLifeCycleEvents>(lifeCycle),
                BuildResult::Of<IAnalytics>(analytics), BuildResult::Of<Shop, IShop>(shop)};
    }
    FakeLifeCycle lifeCycle;
    RecordingAnalytics analytics{[](EventClasses& events) { events.Add<BootResultEvent>(); }};
    Shop shop;
};

struct SmallGame : BootBaseWithBootstrapping {
    using BootBaseWithBootstrapping::BootBaseWithBootstrapping;
    void InitializeCrashReporter() override {}
    void OnBootProgress(float value) override { progress = value; }
    Routine RegisterManagers(IApplicationLifeCycleEvents&) override {
        EXPECT_THROW(GetBuildResult<IShop>(), std::runtime_error);  // built as a Shop
        EXPECT_THROW(RegisterInRepository<Host>(), std::runtime_error);
        RegisterInRepository<IShop>();
        co_return;
    }
    void BootCompleted() override { host_.Quit(); }
    float progress = 0;
};
}  // namespace

TEST(BootBaseWithBootstrapping, RegistersManagersAndReportsTheLastBoot) {
    TemporaryFolder folder;
    Options options;
    options.headless = true;
    options.dataFolder = folder / "data";
    Host host({"Test", "test", "1.0", 1}, options);
    Bootstrapper bootstrapper;
    SmallGame game(host, bootstrapper);
    game.Start();
    EXPECT_EQ(host.Run(), 0);
    EXPECT_EQ(game.progress, 1);
    EXPECT_EQ(&ManagerRepository::Get<Shop>(), &bootstrapper.shop);
    EXPECT_TRUE(ManagerRepository::Has<IShop>());
    EXPECT_EQ(bootstrapper.shop.told, 1);
    EXPECT_EQ(bootstrapper.analytics.Text(),
              "bootResult DidCompleteBootstrappingPreviousSession=true\n");
    ManagerRepository again;
    EXPECT_FALSE(again.Has<Shop>());
}
