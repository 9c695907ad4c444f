// Recorders that write text files with tabs, for spreadsheets.
#pragma once
#include "frame_stages.h"
#include "metrics.h"

#include <string>

// Milliseconds since it was created.
class MillisecondClock {
public:
    MillisecondClock() : start_(Now()) {}
    double Passed() const { return Now() - start_; }

private:
    static double Now();
    double start_;
};

// Writes when each mark began and how long it took, one line for each.
class MetricsRecorder : public IMetricsRecorder {
public:
    static constexpr std::string_view firstLine = "Name\tStarted\tDuration\n";

    explicit MetricsRecorder(std::string dumpFile);  // written when recording stops

    void Begin(std::string_view name) override;
    void End() override;
    std::string RecordingStopped() override;

private:
    struct Sample {
        std::string name;
        double startTimeMs = 0, durationMs = 0;  // duration: 0 while it's open
    };

    const std::string dumpFile_;
    const MillisecondClock clock_;
    std::vector<Sample> tasks_;       // in the order in which they began
    std::vector<std::size_t> stack_;  // the open ones, as indices
};

// Writes how long the stages of each frame took: a line for each frame, a column for each stage.
class ProfilerRecorder : public IMetricsRecorder, IFrameStages {
public:
    explicit ProfilerRecorder(std::string file) : file_(std::move(file)) { listener = this; }
    ~ProfilerRecorder() override;

    void Begin(std::string_view) override {}
    void End() override {}
    std::string RecordingStopped() override;

private:
    void StageBegan(std::string_view stage) override;

    const std::string file_;
    MillisecondClock sinceStage_;
    std::vector<std::string> stages_;
    std::vector<std::vector<double>> frames_;  // milliseconds by stage
    std::size_t running_ = 0;                  // index of the current stage
};
