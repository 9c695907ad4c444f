/*
 * Runs the benchmarks of the program that it is linked into, and prints how their times compare.
 * The library passes finished runs to a reporter, which keeps the smallest time per iteration
 * under each benchmark's full name. Only when all have run does main look up the two names of each
 * ratio. A limit is only printed: exceeding it doesn't change the exit code.
 */
#include "ratios.h"

#include <algorithm>
#include <cstdio>
#include <map>

namespace {
// Keeps the best time of each benchmark, because other load on the machine only makes it slower.
class BestTimes : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override { return true; }

    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            if (run.error_occurred)
                std::fprintf(stderr, "%s: %s\n", run.run_name.function_name.c_str(),
                             run.error_message.c_str());
            // Repetitions also produce summaries such as the mean, which aren't times of a single
            // run.
            if (run.run_type != Run::RT_Iteration || run.error_occurred) continue;
            // True for benchmarks with UseRealTime or UseManualTime.
            const bool real = !run.run_name.time_type.empty();
            // The accumulated times are totals in seconds: 0.05 s over 1000 iterations is 50 µs.
            const double time = (real ? run.real_accumulated_time : run.cpu_accumulated_time) /
                                double(run.iterations);
            // Must come before the name is added below, so that counters are printed for the first
            // repetition only.
            if (!seconds_.contains(run.run_name.str()))
                for (const auto& [name, value] : run.counters)
                    std::printf("%s, %s: %.3g\n", run.run_name.function_name.c_str(), name.c_str(),
                                double(value));
            // emplace leaves an existing entry as it is, so times of 5, 4 and 6 leave 5, 4 and 4.
            const auto best = seconds_.emplace(run.run_name.str(), time).first;
            best->second = std::min(best->second, time);
        }
    }

    void Print(const Ratio& ratio) const {
        const auto time = seconds_.find(ratio.benchmark), known = seconds_.find(ratio.baseline);
        if (time == seconds_.end() || known == seconds_.end()) {
            std::printf("%-60s not measured\n", ratio.label.c_str());
            return;
        }
        std::printf("%-60s %6.2f   at most %g   (%.4g against %.4g µs)\n", ratio.label.c_str(),
                    time->second / known->second, ratio.limit, time->second * 1e6,
                    known->second * 1e6);
    }

private:
    std::map<std::string, double> seconds_;
};
}  // namespace

int main(int count, char** arguments) {
    std::vector<char*> all(arguments, arguments + count);
    char repetitions[] = "--benchmark_repetitions=9", shortRuns[] = "--benchmark_min_time=0.05",
         mixed[] = "--benchmark_enable_random_interleaving=true";
    all.insert(all.begin() + 1, {repetitions, shortRuns, mixed});  // the given arguments win
    count = int(all.size());
    // Removes the flags that it knows and lowers count, so what remains afterwards is an unknown
    // argument.
    benchmark::Initialize(&count, all.data());
    if (benchmark::ReportUnrecognizedArguments(count, all.data())) return 1;
    BestTimes times;
    try {
        benchmark::RunSpecifiedBenchmarks(&times);
    } catch (const std::exception& error) {  // such as a display that can't be used
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    for (const Ratio& ratio : ratios) times.Print(ratio);
}
