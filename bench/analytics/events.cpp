// Compares logging an event, until it's on disk, with appending the same number of bytes to a file.
#include "analytics/pipeline/DefaultEvents.h"
#include "analytics/pipeline/EventLogger.h"
#include "analytics/upload/AnalyticsUploads.h"
#include "boot/constants/ConstantsProvider.h"
#include "engine/files/preferences.h"
#include "engine/files/roots.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "persistence/store/InstallId.h"
#include "ratios.h"

#include <fcntl.h>
#include <filesystem>
#include <unistd.h>

namespace {
const std::string folder = std::filesystem::temp_directory_path() / "game-events-bench";

struct Secrets {
    std::string shared = "of the benchmark";
    void Members(MemberList& m) { m("SHARED_GAME_SECRET", shared); }
};

void LoggedEvent(benchmark::State& state) {
    std::filesystem::remove_all(folder);
    fileRoots.data = folder;
    Secrets secrets;
    ConstantsProvider constants;
    constants.AddConstantRepository(secrets);
    Preferences preferences = *Preferences::Open(folder + "/preferences.json");
    KorvanePlayerPrefs::Use(&preferences, &constants);
    EventClasses classes;
    AddDefaultEvents(classes);
    const EventDefinitionRepository definitions(classes);
    GlobalState globalState(classes, definitions);
    TimestampRepository timestamps;
    const ApplicationData data;
    const InstallId installId;
    WebRequestFactory web;
    AnalyticsUploads uploads(
        {data, installId, web, [](std::string_view) { return false; }, [] { return false; }}, 0);
    EventLogger logger({classes, definitions, globalState, timestamps, uploads, uploads},
                       EventLogger::MissingParameters::Thrown);
    for (auto _ : state) {
        logger.LogEvent(GameStartedEvent(true, true));
        state.PauseTiming();
        FiberCtrl::Step();
        FiberCtrl::Step();
        state.ResumeTiming();
    }
    KorvanePlayerPrefs::Use(nullptr, nullptr);
}

void AppendedBytes(benchmark::State& state) {
    std::filesystem::create_directories(folder);
    const std::string path = folder + "/bytes", bytes(330, 'x');
    for (auto _ : state) {
        const int file = open(path.c_str(), O_WRONLY | O_APPEND | O_CREAT, 0600);
        benchmark::DoNotOptimize(write(file, bytes.data(), bytes.size()));
        close(file);
        state.PauseTiming();
        state.ResumeTiming();
    }
    std::filesystem::remove_all(folder);
}

BENCHMARK(LoggedEvent)->Iterations(5000);
BENCHMARK(AppendedBytes)->Iterations(5000);
}  // namespace

const std::vector<Ratio> ratios = {
    {"a logged event against appending its bytes", "LoggedEvent/iterations:5000",
     "AppendedBytes/iterations:5000", 2},
};
