/*
 * Times nested sections with a stack of open samples, and keeps the latest time for each name in a
 * list. BeginSample pushes a name and its start, and EndSample pops the newest one and stores how
 * long it took. All state is static and has no lock, so the calls must come from one thread. The
 * command handler clears it when it is built.
 */
#include "KorvaneProfiler.h"

#include "foundation/collections/contains.h"
#include "foundation/console/commands.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "persistence/device/IActivityEvents.h"

#include <algorithm>

static constexpr LogCategory profiler{"KorvaneProfiler"};

// Cuts off fractions: 12.9 ms becomes 12, and anything below 1 ms becomes 0.
int KorvaneProfiler::Open::Milliseconds() const { return int((RealTime() - start) * 1000); }

void KorvaneProfiler::BeginSample(std::string_view name) {
    if (name.empty()) return Log::Warning(profiler, "Sample name cannot be null or empty");
    // Only open samples are compared. A name that has ended can begin again, and its new time
    // replaces the old one.
    if (Contains(sampleStack_, name, &Open::name))
        return Log::Warning(profiler, "Trying to start a new sample when it's already begun");
    sessionSetup_ = true;
    Log::Info(profiler, "Sample Begin: {0}", name);
    // The -1 marks a sample that hasn't ended. Storing it now also reserves its place, so an outer
    // section is listed before its inner ones although it ends after them.
    StoreSample(name, -1);
    sampleStack_.push_back({std::string(name), RealTime()});
}

void KorvaneProfiler::EndSample() {
    // Tells a session that never began from one whose samples have all ended, which the next check
    // handles.
    if (!sessionSetup_)
        return Log::Warning(profiler, "Session not setup for profiler. Call BeginSample to setup.");
    if (sampleStack_.empty())
        return Log::Warning(profiler, "Trying to stop a sample when there are none left");
    const Open sample = std::move(sampleStack_.back());
    sampleStack_.pop_back();
    Log::Info(profiler, "Sample Created: {0} {1}ms", sample.name, sample.Milliseconds());
    StoreSample(sample.name, sample.Milliseconds());
}

void KorvaneProfiler::StoreSample(std::string_view name, double milliseconds) {
    const auto stored = std::ranges::find(timings_, name, &Timing::name);
    // A repeated name keeps its place and only its last time: 12 and then 9 leaves 9, not a sum.
    if (stored != timings_.end())
        stored->milliseconds = milliseconds;
    else
        timings_.push_back({std::string(name), milliseconds});
}

void KorvaneProfiler::LogSampleStack() {
    Log::Info(profiler, "=========SAMPLE STACK==========");
    // These samples are still running, so the figures are the times so far.
    for (auto open = sampleStack_.rbegin(); open != sampleStack_.rend(); ++open)
        Log::Info(profiler, "{0} - {1}", open->name, open->Milliseconds());
    Log::Info(profiler, "===============================");
}

std::string KorvaneProfiler::ConstructProfileData() {
    std::string data;
    for (const Timing& one : timings_) data += Format("{0} - {1}ms\n", one.name, one.milliseconds);
    return data;
}

void KorvaneProfiler::Reset() {
    sampleStack_.clear();
    timings_.clear();
    sessionSetup_ = false;
}

void KorvaneProfiler::LogQuitting() {
    if (sessionSetup_) Log::Info(profiler, "On Applicaiton Quit");  // tools may search for this
}

KorvaneProfilerCommandHandler::KorvaneProfilerCommandHandler(Commands& commands,
                                                             IActivityEvents& activityEvents)
    : quitting_(activityEvents.Quitting.Connect(KorvaneProfiler::LogQuitting)) {
    // Static state outlives a handler, so samples from an earlier one would otherwise show up
    // here.
    KorvaneProfiler::Reset();
    commands.Add("KorvaneProfiler.LogSamples", "Logs the current samples", [] {
        const std::string data = KorvaneProfiler::ConstructProfileData();
        Log::Info(profiler, "{0}", data);
        // Drops the last line break. Empty text is handled first, because size() - 1 would wrap
        // around.
        PrintLine(data.empty() ? "no samples" : data.substr(0, data.size() - 1));
    });
}
