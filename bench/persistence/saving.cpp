// Whether the player feels it when the game saves: the slowest of many frames, with a full document
// that changes in each of them and is written without pause.
#include "boot/constants/ConstantsProvider.h"
#include "engine/files/preferences.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "foundation/threads/workers.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "ratios.h"

#include <chrono>
#include <filesystem>
#include <map>
#include <thread>

namespace {
using Clock = std::chrono::steady_clock;
constexpr int framesInARun = 50;
constexpr auto drawing = std::chrono::milliseconds(4);          // what a usual screen takes
constexpr auto wholeFrame = std::chrono::microseconds(16'667);  // the rest of it is waited for

// 40 of them are a document of 100 KB, as players have after some years.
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
    const bool made = std::filesystem::create_directories(folder);
    Preferences preferences = *Preferences::Open(folder + "/preferences");
    Constants secrets;
    ConstantsProvider constants;
    SettingsSections sections;
    IdleSynchronizer synchronizer;
    std::optional<UserSettingsManager> document;
};

void SlowestFrame(benchmark::State& state, bool saves) {
    Player player;
    const EnumeratorResult<WriteResult> result;
    Fiber fiber(FiberBucket::Manual);
    for (auto _ : state) {
        Clock::duration slowest{};
        for (int i = 0; i < framesInARun; ++i) {
            const auto start = Clock::now();
            while (Clock::now() - start < drawing) {
            }
            if (saves) {
                ++player.document->GetSettings<Section<7>>()->amounts["an item 7"];
                player.document->SaveLocalSettings();
                if (fiber.IsTerminated()) fiber.Start(KorvanePlayerPrefs::WriteNow(result));
                fiber.Step();
            }
            KorvanePlayerPrefs::OnFrameEnd();
            std::this_thread::sleep_until(start + wholeFrame);
            slowest = std::max(slowest, Clock::now() - start);
        }
        state.SetIterationTime(std::chrono::duration<double>(slowest).count());
    }
}

BENCHMARK_CAPTURE(SlowestFrame, quiet, false)->UseManualTime()->Iterations(1);
BENCHMARK_CAPTURE(SlowestFrame, saving, true)->UseManualTime()->Iterations(1);
}  // namespace

const std::vector<Ratio> ratios = {
    {"the slowest frame while the game saves without pause, against frames without saving",
     "SlowestFrame/saving/iterations:1/manual_time", "SlowestFrame/quiet/iterations:1/manual_time",
     1.1}};
