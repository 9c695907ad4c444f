#include "boot/configuration/ConfigurationSections.h"
#include "boot/di/DIContainer.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/sync/ConfigurationSystem.h"
#include "diagnostics/crash/ICrashReporter.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
struct LivesConfig {
    int maximum = 5;
    void Members(MemberList& m) { m("max", maximum); }
};

struct Device : ISystemInfo {
    std::string GetDeviceId() const override { return "device"; }
    std::string GetVersionCode() const override { return std::to_string(version); }
    std::string GetVersionName() const override { return "1." + std::to_string(version); }
    int version = 3;
};

struct Crashes : ICrashReporter {
    bool DidCrashInLastSession() const override { return lastRunCrashed; }
    bool lastRunCrashed = false;
};

struct ConfigurationTest : testing::Test {
    ConfigurationTest() {
        fileRoots.content = folder.path;
        std::filesystem::create_directories(fileRoots.content + "/Configuration");
        Ship(R"({ Version: 1, LivesConfig: { max: 6 } })");
        ConfigurationSections::Add(
            {"LivesConfig", TypeId::Of<LivesConfig>(), &memberType<LivesConfig>,
             []() -> std::shared_ptr<void> { return std::make_shared<LivesConfig>(); }});
    }

    static void Ship(std::string_view document) {
        ASSERT_TRUE(FileSystem::WriteAllBytes(
            fileRoots.content + "/Configuration/configuration.json", document));
    }
    // The version and the lives that the next start has.
    std::string Start() {
        ConfigurationSystem system(device, lastRun, crashes);
        const ConfigGetter<LivesConfig> lives(system.repository);
        return std::to_string(system.repository.GetVersion()) + " " +
               std::to_string(lives.Get()->maximum);
    }
    void Download(const char* document) {
        ConfigurationSystem(device, lastRun, crashes)
            .updateController->UpdateRepository(*JsonSerializer::Decode<Json>(document));
    }

    const TemporaryFolder folder;
    OpenedStore store;
    Device device;
    FakeLifeCycle lastRun;
    Crashes crashes;
};
}  // namespace

TEST_F(ConfigurationTest, DownloadedDocumentIsTiedToItsVersion) {
    EXPECT_EQ(Start(), "1 6");
    Download(R"({"Version":7,"LivesConfig":{"max":8}})");
    EXPECT_EQ(Start(), "7 8");
    device.version = 4;
    EXPECT_EQ(Start(), "1 6");
    device.version = 3;
    EXPECT_EQ(Start(), "7 8");
    Ship(R"({ Version: 1, LivesConfig: { max: 4 } })");
    EXPECT_EQ(Start(), "1 4") << "it was based on another shipped document";
}

TEST_F(ConfigurationTest, ConfigurationThatBreaksAStartIsUsedOnce) {
    const char* const broken = R"({"Version":7,"LivesConfig":{"max":8}})";
    for (const bool hasCrashed : {false, true}) {
        Download(broken);
        EXPECT_EQ(Start(), "7 8");
        lastRun.lastRunCompletedBoot = false;
        crashes.lastRunCrashed = hasCrashed;
        EXPECT_EQ(Start(), "1 6");
        EXPECT_EQ(Start(), "1 6") << "this one wasn't completed, either";
        lastRun.lastRunCompletedBoot = true;
        crashes.lastRunCrashed = false;
        {
            ConfigurationSystem running(device, lastRun, crashes);
            const auto arrives = [&] {
                running.updateController->UpdateRepository(*JsonSerializer::Decode<Json>(broken));
                return running.repository.GetVersion();
            };
            EXPECT_EQ(arrives(), 1) << "it would also break this start";
            lastRun.BootWasCompleted();
            EXPECT_EQ(arrives(), 7);
        }
        EXPECT_EQ(Start(), hasCrashed ? "1 6" : "7 8") << "without a crash, it's used again";
    }
    Download(R"({"Version":8,"LivesConfig":{"max":8}})");
    EXPECT_EQ(Start(), "8 8");
}

TEST_F(ConfigurationTest, MissingOrInvalidSectionsHaveDefaults) {
    Download(R"({"Version":7})");
    EXPECT_EQ(Start(), "7 5");
    Download(R"({"Version":8,"LivesConfig":"many"})");
    EXPECT_EQ(Start(), "8 5");
    lastRun.lastRunCompletedBoot = false;
    Ship("{ Version: ");
    EXPECT_EQ(Start(), "0 5");
}

TEST_F(ConfigurationTest, AnUpdateReplacesObjectsAndLeavesTheOldOnesAlone) {
    ConfigurationSystem system(device, lastRun, crashes);
    const ConfigGetter<LivesConfig> lives(system.repository);
    const auto before = lives.Get();
    int updates = 0;
    const Connection kept = system.repository.ConfigurationUpdated.Connect([&] { ++updates; });
    system.updateController->UpdateRepository(
        *JsonSerializer::Decode<Json>(R"({"LivesConfig":{"max":9}})"));
    EXPECT_EQ(before->maximum, 6);
    EXPECT_EQ(lives.Get()->maximum, 9);
    system.updateController->ResetRepository();
    EXPECT_EQ(lives.Get()->maximum, 6);
    EXPECT_EQ(updates, 2);
}

TEST_F(ConfigurationTest, JsonOverridesOnlyItsOwnMembers) {
    ConfigurationSystem system(device, lastRun, crashes);
    const ConfigGetter<LivesConfig> lives(system.repository);
    const struct {
        const char *section, *json, *wrong;
        int maximum;
    } cases[] = {
        {"LivesConfig", R"({"max": 8})", "", 8},
        {"LivesConfig", "{}", "", 8},
        {"Moths", "{}", "There is no section \"Moths\"", 8},
        {"LivesConfig", "{moths", "{moths can't be read", 8},
        {"LivesConfig", R"({"maks": 9})", R"({"maks": 9} doesn't fit)", 8},
    };
    for (const auto& c : cases) {
        const std::string wrong = system.updateController->OverrideSection(c.section, c.json);
        EXPECT_TRUE(wrong.starts_with(c.wrong) && wrong.empty() == !*c.wrong) << wrong;
        EXPECT_EQ(lives.Get()->maximum, c.maximum);
    }
    system.updateController->UpdateRepository(
        *JsonSerializer::Decode<Json>(R"({"Version":7,"LivesConfig":{"max":9}})"));
    EXPECT_EQ(lives.Get()->maximum, 8) << "even over a newer document";
    EXPECT_EQ(Start(), "7 9") << "the change was only for this run";
}
