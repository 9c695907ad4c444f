#include "boot/lifecycle/fake_life_cycle.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "foundation/threads/workers.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/TimeTracker.h"
#include "persistence/store/opened_store.h"
#include "sample_inventory.h"

#include <csignal>
#include <gtest/gtest.h>
#include <random>
#include <sys/wait.h>
#include <unistd.h>

namespace {
SettingsSections SampleSections() {
    SettingsSections sections;
    sections.Add<SampleInventory>("in", Table::Private);
    return sections;
}

// Stores the same number as a preference, in the player's document and as a timer's duration.
struct Player {
    int Coins() { return document.GetSettings<SampleInventory>()->amounts["Coin"]; }
    int Seconds() const {
        const auto timer = timers.GetTimer("tea");
        return timer ? int(timer->GetDuration()) : 0;
    }
    static int Plain() { return KorvanePlayerPrefs::GetInt("plain"); }

    void Set(int number) {
        KorvanePlayerPrefs::SetInt("plain", number);
        document.GetSettings<SampleInventory>()->amounts["Coin"] = number;
        document.SaveLocalSettings();
        timers.AddTimer("tea", number);
    }

    const SettingsSections sections = SampleSections();
    SynchronizerSlot synchronizer;
    UserSettingsManager document{0, synchronizer, {}, nullptr, sections};
    FakeLifeCycle lifeCycle;
    TimeTracker timers{lifeCycle};
};

// Changes the player's numbers in each frame, and saves again and again. Before each save, reports
// a number that is already on the disk.
void PlayForEver(OpenedStore& store, int reports) {
    store.Reopen();
    Player player;
    const EnumeratorResult<WriteResult> result;
    result.value.written = true;  // the first number is already on the disk
    Fiber fiber(FiberBucket::Manual);
    for (int number = player.Coins() + 1, saving = number - 1;; ++number) {
        player.Set(number);
        if (fiber.IsTerminated()) {
            if (!result.value.written || write(reports, &saving, sizeof saving) < 0) _exit(1);
            saving = number;
            fiber.Start(KorvanePlayerPrefs::WriteNow(result));
        }
        fiber.Step();
        KorvanePlayerPrefs::OnFrameEnd();
        usleep(100);
    }
}

// Runs PlayForEver in another process, and kills it this many microseconds after its first report.
// Returns the last number that it reported.
int KillAfter(int microseconds, OpenedStore& store) {
    int ends[2];
    if (pipe(ends)) throw std::runtime_error("Can't create a pipe");
    const pid_t child = fork();
    if (child == 0) PlayForEver(store, ends[1]);
    close(ends[1]);
    if (child < 0) throw std::runtime_error("Can't create a process");
    int last = 0;
    const auto readReport = [&] { return read(ends[0], &last, sizeof last) == sizeof last; };
    const bool begun = readReport();
    usleep(unsigned(microseconds));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    while (begun && readReport()) continue;
    close(ends[0]);
    return last;
}
}  // namespace

TEST(KilledProgram, KeepsEveryConfirmedSaveAndNoPartialOne) {
    Workers::Finish();  // forked processes don't get the threads
    OpenedStore store;
    std::mt19937 random(1);
    int confirmed = 0;
    for (int i = 0; i < 200; ++i) {
        const int longest = confirmed ? 10'000 : 10'000 * (i + 1);  // a slow disk gets more time
        confirmed = std::max(confirmed, KillAfter(int(random() % unsigned(longest)), store));
        store.Reopen();
        Player player;
        ASSERT_EQ(player.Coins(), player.Seconds());
        ASSERT_EQ(player.Coins(), player.Plain());
        ASSERT_GE(player.Coins(), confirmed);
        ASSERT_FALSE(store.preferences->AreAllSavesDamaged());
    }
    EXPECT_GT(confirmed, 0);
}
