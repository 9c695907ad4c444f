/*
 * Reads the battery level at intervals and prints how far it moved. The command's routine creates
 * a report, the measurer fills it over many frames, and the logger turns it into text once the
 * measurer has ended. Time advances only with frames, so there is at most one reading a frame.
 */
#include "BatteryLevelMeasurement.h"

#include "engine/host/facts.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

float BatteryLevelProvider::GetBatteryLevel() const { return hostFacts.battery; }

Routine BatteryLevelMeasurer::Measure(std::shared_ptr<BatteryLevelReport> report,
                                      float measureDuration, float sampleFrequency,
                                      std::function<void(float)> onProgress) const {
    const double start = frameClock.unscaledTime;
    const auto elapsed = [start] { return float(frameClock.unscaledTime - start); };
    const auto tell = [&](float progress) {
        if (onProgress) onProgress(progress);
    };
    // A duration of 0 or less takes no samples, and the progress goes straight to 1.
    while (elapsed() < measureDuration) {
        report->Samples.push_back({elapsed(), provider_.GetBatteryLevel()});
        tell(elapsed() / measureDuration);
        // The next reading is due relative to this one, so lateness isn't made up: after a reading
        // at 1.02 with an interval of 1, it is due at 2.02.
        const float next = elapsed() + sampleFrequency;
        // Waits at least one step, so an interval of 0 means one reading a frame instead of an
        // endless loop.
        do co_yield NextStep;
        while (elapsed() < next && elapsed() <= measureDuration);
    }
    tell(1);
}

// Needs at least one sample, which Log checks first. A loss is negative: from 0.80 to 0.78 gives
// -0.02, logged as -2.00 %.
float BatteryLevelReportLogger::CalculateTotalDiff(const BatteryLevelReport& report) {
    return report.Samples.back().BatteryLevelPercentage -
           report.Samples.front().BatteryLevelPercentage;
}

std::string BatteryLevelReportLogger::Log(const BatteryLevelReport& report) {
    const std::string head = Format("{0}\n{1}\n", report.Name, report.Info);
    if (report.Samples.empty()) return head;
    return head + Format("Total diff percentage: {0:F2} %", CalculateTotalDiff(report) * 100);
}

// ---------------------------------------------------------------- the command
BatteryLevelMeasurementSystem::BatteryLevelMeasurementSystem(Commands& commands) {
    commands.Add("Battery.Measure", "Measures how much charge the game uses in this time",
                 {{"seconds"}, {"every"}},
                 [this, &commands](float seconds, float every) -> Routine {
                     if (!hostFacts.hasBattery && hostFacts.battery >= 1)
                         return commands.Fail("This machine has no battery"), Routine();
                     return Measure(seconds, every);
                 });
}

Routine BatteryLevelMeasurementSystem::Measure(float seconds, float every) const {
    const auto report = std::make_shared<BatteryLevelReport>();
    report->Name = "Battery";
    report->Info = Format("{0} seconds, read every {1}", seconds, every);
    // The temporary measurer lives until this whole expression ends, so it still exists while the
    // inner routine is suspended.
    co_yield BatteryLevelMeasurer(provider_).Measure(report, seconds, every);
    PrintLine(BatteryLevelReportLogger::Log(*report));
}
