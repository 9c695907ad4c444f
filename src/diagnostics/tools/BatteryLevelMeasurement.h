// Measures how much charge something uses, by reading the battery level now and then.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>
#include <vector>

class Commands;

struct BatteryLevelSample {
    float TimeStamp = 0;               // seconds since the measurement began
    float BatteryLevelPercentage = 0;  // 1 is full
};

struct BatteryLevelReport {
    std::string Name, Info;
    std::vector<BatteryLevelSample> Samples;
};

struct IBatteryLevelProvider {
    virtual ~IBatteryLevelProvider() = default;
    virtual float GetBatteryLevel() const = 0;
};

struct BatteryLevelProvider : IBatteryLevelProvider {
    float GetBatteryLevel() const override;
};

// Uses the unscaled time of frames.
class BatteryLevelMeasurer {
public:
    explicit BatteryLevelMeasurer(const IBatteryLevelProvider& provider) : provider_(provider) {}

    // All times are in seconds. The progress goes from 0 to 1.
    Routine Measure(std::shared_ptr<BatteryLevelReport> report, float measureDuration,
                    float sampleFrequency, std::function<void(float)> onProgress = {}) const;

private:
    const IBatteryLevelProvider& provider_;
};

struct BatteryLevelReportLogger {
    static std::string Log(const BatteryLevelReport& report);
    static float CalculateTotalDiff(const BatteryLevelReport& report);
};

class BatteryLevelMeasurementSystem {
public:
    explicit BatteryLevelMeasurementSystem(Commands& commands);

private:
    Routine Measure(float seconds, float every) const;

    const BatteryLevelProvider provider_;
};
