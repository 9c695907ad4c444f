// Marks in the code that let recorders measure how long things take. Without a recorder, a mark
// costs one comparison. Only the thread that started the recording is measured.
#pragma once
#include <atomic>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct IMetricsRecorder {
    virtual ~IMetricsRecorder() = default;
    virtual void Begin(std::string_view name) = 0;
    virtual void End() = 0;                      // of the innermost mark
    virtual std::string RecordingStopped() = 0;  // returns what went wrong, or ""
};

class Metrics {
public:
    static void StartRecording(std::vector<std::shared_ptr<IMetricsRecorder>> recorders);
    static std::string StopRecording();  // returns the first thing that went wrong, or ""
    static bool Enabled() { return recording_; }

    static void Begin(std::string_view name) {
        if (recording_) NotifyBegin(name);
    }
    static void End() {
        if (recording_) NotifyEnd();
    }

    // Measures from here to the end of the block.
    class Scope {
    public:
        explicit Scope(std::string_view name) : recording_(Metrics::recording_) { Begin(name); }

        // For a name that must be built first. The function that builds it is only called during a
        // recording.
        template <class Name>
            requires requires(Name name) { name(); }
        explicit Scope(Name name) : recording_(Metrics::recording_) {
            if (recording_) Begin(name());
        }
        ~Scope() {
            if (recording_ == Metrics::recording_) End();
        }
        Scope(const Scope&) = delete;

    private:
        int recording_;
    };

private:
    static void NotifyBegin(std::string_view name);
    static void NotifyEnd();

    static inline std::atomic<int> recording_ = 0;  // number of the current recording; 0: none
};
