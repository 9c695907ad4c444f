/*
 * Checks what the program learns from its device: version numbers, system facts and the messages
 * of the host's activity. The version tests are plain conversions from text. The other two work on
 * state shared by the whole program, hostFacts and the static ActivityManager, so the order of
 * their steps matters.
 */
#include "engine/host/facts.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "persistence/device/ActivityAndroid.h"
#include "persistence/device/ActivityManager.h"
#include "persistence/device/HostActivityPlugin.h"
#include "persistence/device/SystemInfoHelper.h"
#include "persistence/device/VersionName.h"

#include <gtest/gtest.h>

TEST(VersionName, IsComparedByItsNumbers) {
    // As text, 1.10.0 would come before 1.9.9, because 1 is less than 9.
    EXPECT_GT(VersionName("1.10.0"), VersionName("1.9.9"));
    EXPECT_EQ(VersionName("2"), VersionName("2.0.0"));
    // A fourth part is ignored, and spaces or a plus sign around the numbers do no harm. A part
    // that is no number counts as 0.
    EXPECT_EQ(VersionName("1.2.3.4"), VersionName(" 1 . +2.3"));
    EXPECT_EQ(ToText(VersionName("1.2.x")), "1.2.0");
    EXPECT_EQ(VersionName("2").GetRaw(), "2");
}

TEST(SystemInfoHelper, MissingVersionPartsRepeatTheLastOne) {
    using Helper = SystemInfoHelper;
    // With two parts, the first serves as major and minor and the last as patch: 4.5 gives 4, 4
    // and 5. A text that begins with a dot gives zeros.
    const struct {
        const char* version;
        int major, minor, patch;
    } cases[] = {{"1.2.3", 1, 2, 3},    {"4.5", 4, 4, 5}, {"7", 7, 7, 7},
                 {"10.04.1", 10, 4, 1}, {"", 0, 0, 0},    {".5", 0, 0, 0}};
    for (const auto& one : cases) {
        EXPECT_EQ(Helper::ParseMajorVersion(one.version), one.major) << one.version;
        EXPECT_EQ(Helper::ParseMinorVersion(one.version), one.minor) << one.version;
        EXPECT_EQ(Helper::ParsePatchVersion(one.version), one.patch) << one.version;
    }
    using Number = OperatingSystemVersionNumber;
    EXPECT_EQ(Helper::ParseOperatingSystemVersion("Android OS 10.1 / API-29 (x)"),
              (Number{10, 1, 0}));
    // An empty number between the dots spoils the whole version, while a missing third one, as
    // above, is 0.
    EXPECT_EQ(Helper::ParseOperatingSystemVersion("Android OS 1..2 / API"), Number());
    EXPECT_EQ(Helper::ParseOperatingSystemVersion("Linux 6.1"), Number());
}

TEST(SystemInfo, CachesOnlyNonEmptyValues) {
    const SystemInfo info;
    EXPECT_EQ(info.GetDeviceId(), "");  // without a plug-in
    EXPECT_EQ(ActivityAndroid::Plugin().GetPackageVersionCode(), -1);
    // The facts are global, so they are put back at the end for the tests that follow.
    const HostFacts before = hostFacts;
    hostFacts.deviceId = "loom";
    hostFacts.versionNumber = 7;
    const HostActivityPlugin plugin;
    // The same object answered with an empty text before. Had it kept that, the plug-in's value
    // wouldn't be seen now.
    EXPECT_EQ(info.GetDeviceId(), "loom");
    hostFacts.deviceId = "other";
    EXPECT_EQ(info.GetDeviceId(), "loom");
    EXPECT_EQ(info.GetVersionCode(), "7");
    hostFacts = before;
}

TEST(ActivityManager, IgnoresAResumeThatTheGameHasCaused) {
    int resumed = 0, always = 0, memory = 0;
    const Connection one = ActivityManager::onResumeEvent.Connect([&] { ++resumed; });
    const Connection two = ActivityManager::onResumeNeverIgnoredEvent.Connect([&] { ++always; });
    const Connection three =
        ActivityManager::onTrimMemoryEvent.Connect([&](int level) { memory = level; });
    ActivityManager::PushIgnoreNextOnResumeEventIfNoNewIntent();
    ActivityManager::PushIgnoreNextOnResumeEventIfNoNewIntent();
    ActivityManager::Message("onResume");
    EXPECT_EQ(resumed, 0);
    ActivityManager::Message("onResume");  // one resume uses up both requests
    EXPECT_EQ(resumed, 1);
    EXPECT_EQ(always, 2);

    ActivityManager::PushIgnoreNextOnResumeEventIfNoNewIntent();
    // Taking the request back works with a delay: it still holds after one step and is gone after
    // the second.
    ActivityManager::PopIgnoreNextOnResumeEventIfNoNewIntent();
    FiberCtrl::Step();
    EXPECT_TRUE(ActivityManager::IgnoreNextOnResumeEventIfNoNewIntent());
    FiberCtrl::Step();
    EXPECT_FALSE(ActivityManager::IgnoreNextOnResumeEventIfNoNewIntent());

    // The result tells whether the message was understood. A level that is no number and an
    // unknown name are refused, and memory keeps its 15.
    EXPECT_TRUE(ActivityManager::Message("onTrimMemory", "15"));
    EXPECT_FALSE(ActivityManager::Message("onTrimMemory", "much"));
    EXPECT_FALSE(ActivityManager::Message("onSleep"));
    EXPECT_EQ(memory, 15);
}
