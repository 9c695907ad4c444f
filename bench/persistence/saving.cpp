// Checks that players don't notice when the game saves. Measures how much time nine out of ten
// frames take at most on the main thread, while a large document changes in each frame and is
// written without pause.
#include "boot/constants/ConstantsProvider.h"
#include "engine/files/preferences.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "foundation/threads/workers.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "ratios.h"

#include <algorithm>
#include <filesystem>
#include <malloc.h>
#include <map>
#include <time.h>

namespace {
constexpr std::size_t framesInARun = 50;
constexpr double otherWork = 0.004;  // seconds, as on a typical screen

// CPU time of this thread, without the disk's work and other programs.
double WorkTime() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

// 40 of these sections make a document of 64 KB.
template <int number> struct Section {
    std::map<std::string, int> amounts;
    void Members(MemberList& m) { m("amounts", amounts); }
    void MergeFromOther(const Section&, const Section*) {}
};

template <int... number>
void AddSections(SettingsSections& sections, std::integer_sequence<int, number...>) {
    (sections.Add<Section<number>>("section" + std::to_string(number), Table::Private), ...);
}

struct Constants {
    std::string secret = "3f2b8a1c-6d4e-4f5a-9b7c-0d1e2f3a4b5c";
    void Members(MemberList& m) { m("SHARED_GAME_SECRET", secret); }
};

template <int... number> void Fill(IUserSettings& settings, std::integer_sequence<int, number...>) {
    for (int i = 0; i < 100; ++i)
        ((settings.GetSettings<Section<number>>()->amounts["an item " + std::to_string(i)] = i),
         ...);
}

struct Player {
    Player() {
        constants.AddConstantRepository(secrets);
        KorvanePlayerPrefs::Use(&preferences, &constants);
        AddSections(sections, std::make_integer_sequence<int, 40>());
        document.emplace(0, synchronizer, UserSettingsInitializationData(), nullptr, sections);
        Fill(*document, std::make_integer_sequence<int, 40>());
    }
    ~Player() {
        document.reset();
        KorvanePlayerPrefs::Use(nullptr, nullptr);
        Workers::Finish();
        std::filesystem::remove_all(folder);
    }

    const std::string folder = std::filesystem::temp_directory_path() / "saving-bench";
    const bool isFolderCreated = std::filesystem::create_directories(folder);
    Preferences preferences = *Preferences::Open(folder + "/preferences");
    Constants secrets;
    ConstantsProvider constants;
    SettingsSections sections;
    SynchronizerSlot synchronizer;
    std::optional<UserSettingsManager> document;
};

// Ignores the slowest tenth of the frames, which depends more on other programs.
void FrameWork(benchmark::State& state, bool saves) {
    mallopt(M_TRIM_THRESHOLD, 512 << 20);  // as in DriverMemory::Prepare
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    Player player;
    const EnumeratorResult<WriteResult> result;
    Fiber fiber(FiberBucket::Manual);
    for (auto _ : state) {
        std::vector<double> frames;
        while (frames.size() < framesInARun) {
            const double start = WorkTime();
            while (WorkTime() - start < otherWork) {
            }
            if (saves) {
                ++player.document->GetSettings<Section<7>>()->amounts["an item 7"];
                player.document->SaveLocalSettings();
                if (fiber.IsTerminated()) fiber.Start(KorvanePlayerPrefs::WriteNow(result));
                fiber.Step();
            }
            KorvanePlayerPrefs::OnFrameEnd();
            frames.push_back(WorkTime() - start);
        }
        std::ranges::sort(frames);
        state.SetIterationTime(frames[framesInARun * 9 / 10]);
    }
}

BENCHMARK_CAPTURE(FrameWork, quiet, false)->UseManualTime()->Iterations(1);
BENCHMARK_CAPTURE(FrameWork, saving, true)->UseManualTime()->Iterations(1);
}  // namespace

const std::vector<Ratio> ratios = {
    {"the main thread's work while the game saves without pause, against 4 ms without saving",
     "FrameWork/saving/iterations:1/manual_time", "FrameWork/quiet/iterations:1/manual_time",
     1.075}};
