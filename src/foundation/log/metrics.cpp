/*
 * Passes marks on to the recorders, but just for the thread that called StartRecording. Marks from
 * other threads are dropped before the list of recorders is touched.
 */
#include "metrics.h"

#include <thread>
#include <utility>

namespace {
std::vector<std::shared_ptr<IMetricsRecorder>> recorders;
std::atomic<std::thread::id> recordedThread;
int recordings = 0;
}  // namespace

void Metrics::StartRecording(std::vector<std::shared_ptr<IMetricsRecorder>> to) {
    recorders = std::move(to);
    recordedThread = std::this_thread::get_id();
    // Numbers count up, so a Scope opened during recording 1 doesn't end a mark of recording 2.
    recording_ = ++recordings;
}

std::string Metrics::StopRecording() {
    recording_ = 0;
    std::string problem;
    // Every recorder is stopped, even after one reports a problem; the first problem is kept.
    for (const auto& recorder : std::exchange(recorders, {})) {
        std::string its = recorder->RecordingStopped();
        if (problem.empty()) problem = std::move(its);
    }
    return problem;
}

void Metrics::NotifyBegin(std::string_view name) {
    if (std::this_thread::get_id() != recordedThread) return;
    for (const auto& recorder : recorders) recorder->Begin(name);
}

void Metrics::NotifyEnd() {
    if (std::this_thread::get_id() != recordedThread) return;
    for (const auto& recorder : recorders) recorder->End();
}
