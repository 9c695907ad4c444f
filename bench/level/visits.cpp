// Measures what a visit to a level costs in addition to its board: levels are won by command, or
// their boards are only loaded and dropped. The player has unlimited lives. Otherwise, most of the
// time would be spent on writing analytics events about lives to the disk.
#include "board/matching/MovesAdjustmentResult.h"
#include "board/play/GameboardAccess.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/play/LevelRecordings.h"
#include "boot/start/RunGame.h"
#include "cloud/content/MockAssetBundles.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "foundation/console/commands.h"
#include "level/databases/LevelDatabaseBundles.h"
#include "ratios.h"

#include <cstdio>
#include <filesystem>
#include <sys/wait.h>
#include <time.h>
#include <unistd.h>

namespace {
// The boards of these levels are loaded, once in each round.
constexpr int firstIndex = 10, lastIndex = 29, rounds = 10;

void LoadBoards() {
    struct : IGameBoardClientSettings {
        bool HintsEnabled() const override { return true; }
        void SetHintsEnabled(bool) override {}
    } settings;
    struct : IVisualGameboardFacadeFactory {
        std::unique_ptr<IVisualGameboardFacade> Create(GameBoard&, ILevelAttempt&) override {
            return nullptr;
        }
    } noVisuals;
    LevelRecordings recordings("", "");
    GameboardAccess access(settings, recordings, noVisuals);
    ILevelAssetDatabasesSync sync;
    MockAssetBundles noNewer;
    LevelAssetDatabasesSystem databases(sync, noNewer);
    const ILevelAssetDatabase& levels = databases.databaseGetter.Get("main");
    for (int round = 0; round < rounds; ++round)
        for (int index = firstIndex; index <= lastIndex; ++index)
            access.CreateGameBoard(levels.Get(index, "")->LoadAsset().get(), nullptr, {});
}

// CPU time of this thread, because it doesn't matter how long other threads write to the disk.
double ThreadCpuTime() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

// Seconds from the first "Mark" to the second.
double Measure(const std::string& folder, const std::string& command) {
    Options options;
    options.service = "none";
    options.headless = true;
    options.step = 0.02;
    options.dataFolder = folder;
    options.commands = {"Level 31", "Items.Give LivesManager.UnlimitedLives 36000", "Mark", command,
                        "Mark"};
    Host host({"Bench", "bench", "1", 1}, options);
    std::vector<double> marks;
    host.GetCommands().Add("Mark", "", [&] { marks.push_back(ThreadCpuTime()); });
    host.GetCommands().Add("LoadBoards", "", [] { LoadBoards(); });
    RunGame(host);
    return marks.at(1) - marks.at(0);
}

// Each run is a process of its own, with a new player.
void MeasureAlone(benchmark::State& state, const std::string& command) {
    for (auto _ : state) {
        std::string folder = std::filesystem::temp_directory_path() / "visits-XXXXXX";
        int ends[2];
        if (!mkdtemp(folder.data()) || pipe(ends) != 0)
            return state.SkipWithError("can't create a temporary folder");
        if (fork() == 0) {
            if (!std::freopen("/dev/null", "w", stdout)) _exit(1);
            const double seconds = Measure(folder, command);
            _exit(write(ends[1], &seconds, sizeof seconds) != sizeof seconds);
        }
        close(ends[1]);
        double seconds = 0;
        const bool measured = read(ends[0], &seconds, sizeof seconds) == sizeof seconds;
        close(ends[0]);
        wait(nullptr);
        std::filesystem::remove_all(folder);
        if (!measured) return state.SkipWithError("the game didn't run");
        state.SetIterationTime(seconds);
    }
}

void Boards(benchmark::State& state) { MeasureAlone(state, "LoadBoards"); }
void Visits(benchmark::State& state) {
    std::string command = "Levels.Visit";
    for (int i = 0; i < rounds * (lastIndex - firstIndex + 1); ++i) command += " won";
    MeasureAlone(state, command);
}
BENCHMARK(Boards)->UseManualTime();
BENCHMARK(Visits)->UseManualTime();
}  // namespace

// A board is loaded in a sixth of a millisecond. Winning a level also pays the player, saves,
// requests what the next levels need, and immediately writes about ten analytics events to the
// disk.
const std::vector<Ratio> ratios = {{"visits to levels, against only loading their boards",
                                    "Visits/manual_time", "Boards/manual_time", 15}};
