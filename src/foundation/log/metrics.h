// Marks in the code that tell recorders how long things take. With no recorder a mark costs one
// comparison. Only marks of the thread that started the recording count.
#pragma once
#include <atomic>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct IMetricsRecorder {
    virtual ~IMetricsRecorder() = default;
    virtual void Begin(std::string_view name) = 0;
    virtual void End() = 0;                      // of the innermost one
    virtual std::string RecordingStopped() = 0;  // says what went wrong, or nothing
};

class Metrics {
public:
    static void StartRecording(std::vector<std::shared_ptr<IMetricsRecorder>> recorders);
    static std::string StopRecording();  // says what went wrong first, or nothing
    static bool Enabled() { return recording_; }

    static void Begin(std::string_view name) {
        if (recording_) TellBegin(name);
    }
    static void End() {
        if (recording_) TellEnd();
    }

    // Begins here and ends with its block.
    class Scope {
    public:
        explicit Scope(std::string_view name) : recording_(Metrics::recording_) { Begin(name); }

        // A name that has to be made first is only asked for while somebody records.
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
    static void TellBegin(std::string_view name);
    static void TellEnd();

    static inline std::atomic<int> recording_ = 0;  // its number, 0 for none
};
