/*
 * Collects timings in memory and writes them to a file when the recording stops, so that writing
 * doesn't disturb what is measured. MetricsRecorder keeps a stack of open marks, while
 * ProfilerRecorder adds up the time between one stage report and the next. Both finish through
 * WriteReport, whose text is empty on success.
 */
#include "metrics_recorders.h"

#include "log.h"

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstring>
#include <fstream>

static constexpr LogCategory metricsReport{"Metrics"};

double MillisecondClock::Now() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    return std::chrono::duration<double, std::milli>(now).count();
}

static std::string WriteReport(const std::string& file, const std::string& text) {
    // Cleared so that the message can't name an error left by an earlier call.
    errno = 0;
    std::ofstream out(file, std::ios::binary);
    out << text;
    // Closing flushes the buffer, so a write that fails late is noticed by the test below.
    out.close();
    return out ? "" : Format("The report can't be written to {0}: {1}", file, strerror(errno));
}

// ---------------------------------------------------------------- marks
MetricsRecorder::MetricsRecorder(std::string dumpFile) : dumpFile_(std::move(dumpFile)) {
    tasks_.reserve(1000);
    stack_.reserve(20);
}

void MetricsRecorder::Begin(std::string_view name) {
    // Taken before the push, the size is the index of the new sample. Indices stay valid when
    // tasks_ grows, which pointers would not.
    stack_.push_back(tasks_.size());
    tasks_.push_back({std::string(name), clock_.Passed()});
}

void MetricsRecorder::End() {
    if (stack_.empty()) return;  // the mark began before the recording
    Sample& sample = tasks_[stack_.back()];
    sample.durationMs = clock_.Passed() - sample.startTimeMs;
    stack_.pop_back();
}

std::string MetricsRecorder::RecordingStopped() {
    Log::Debug(metricsReport, "[Metrics Report]");
    std::string report(firstLine);
    for (const Sample& sample : tasks_) {
        const std::string line =
            Format("{0}\t{1}\t{2}", sample.name, sample.startTimeMs, sample.durationMs);
        report += line + '\n';
        Log::Debug(metricsReport, "[Metric]: {0}", line);
    }
    Log::Debug(metricsReport, "[Metrics Report END]");
    return WriteReport(dumpFile_, report);
}

// ---------------------------------------------------------------- frames
ProfilerRecorder::~ProfilerRecorder() {
    if (listener == this) listener = nullptr;
}

void ProfilerRecorder::StageBegan(std::string_view stage) {
    if (frames_.empty() && stage != first) return;  // the recording began within a frame
    // The time that passed belongs to the stage that ends now. It's added before a new frame is
    // begun, so it counts for the old one, and summed because a stage may run more than once in a
    // frame.
    if (!frames_.empty()) frames_.back()[running_] += sinceStage_.Passed();
    running_ = std::size_t(std::ranges::find(stages_, stage) - stages_.begin());
    // For an unknown stage, running_ equals the old size, which is its index once it's added. The
    // first stage recorded is "Wait", so index 0 marks the start of a frame.
    if (running_ == stages_.size()) stages_.emplace_back(stage);
    if (running_ == 0) frames_.emplace_back();
    std::vector<double>& frame = frames_.back();
    frame.resize(std::max(frame.size(), stages_.size()));
    sinceStage_ = {};
}

std::string ProfilerRecorder::RecordingStopped() {
    listener = nullptr;
    std::string report = "Frame";
    for (const std::string& stage : stages_) report += '\t' + stage;
    for (std::size_t i = 0; i < frames_.size(); ++i) {
        report += Format("\n{0}", i + 1);
        // Frames recorded before some stage first appeared are shorter; zeros keep the columns
        // aligned.
        frames_[i].resize(stages_.size());
        for (const double milliseconds : frames_[i]) report += Format("\t{0:F3}", milliseconds);
    }
    return WriteReport(file_, report + '\n');
}
