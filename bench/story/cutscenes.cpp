// Measures the overhead of a cutscene, with a thousand records that take no time.
#include "ratios.h"
#include "story/cutscenes/CutsceneAsset.h"
#include "story/cutscenes/CutsceneSystem.h"

void RegisterCutsceneClasses();

namespace {
constexpr int records = 1000;

// Satisfies the system's need for a loader. Its routine ends at once and sets no result.
struct NoArchives : ICutsceneLoader {
    Routine LoadCutsceneAsset(std::string, EnumeratorResult<CutsceneAssetResult>) override {
        co_return;
    }
};

CutsceneAsset Scene() {
    // A static, because the classes must be registered before a scene is read, but Scene is called
    // many times.
    static const bool registered = (RegisterCutsceneClasses(), true);
    (void)registered;
    std::string text;
    // Numbers from 10000 to 10999 make each guid different but equally long.
    for (int i = 0; i < records; ++i)
        text += std::string(text.empty() ? "" : ", ") + R"({ "_type_": "WaitAction", "guid": ")" +
                std::to_string(10000 + i) + R"(RpZ0aXNhc2NlbmVzaWQ==", "duration": 0 })";
    return CutsceneAsset("Scene", R"({ "groups": [{ "actions": [)" + text + "] }] }");
}

void Reading(benchmark::State& state) {
    CutsceneAsset scene = Scene();
    for (auto _ : state) benchmark::DoNotOptimize(scene.ForceReload());
}
BENCHMARK(Reading);

void Walking(benchmark::State& state) {
    CutsceneAsset scene = Scene();
    NoArchives archives;
    const CutsceneSystem system(archives);
    for (auto _ : state) {
        const CutsceneResult made = system.factory.Create(scene);
        // A new scene is created and run to its end within one iteration. The fiber is Manual
        // because it is stepped right here.
        Fiber(made.scene->Run(), FiberBucket::Manual).StepUntilTerminated();
    }
}
BENCHMARK(Walking);
}  // namespace

// A limit of 1 means that running the records may take no longer than reading them from text.
const std::vector<Ratio> ratios = {
    {"running a thousand records that take no time", "Walking", "Reading", 1},
};
