// Which tables of scores count on this kind of machine. The downloaded configuration has it.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

// One table, content/DeviceScores/FILE.json: from models to scores. A threshold below 1 is off.
struct PassmarkDatabaseConfiguration {
    std::string file;
    int thresholdLowToNormal = 5500;   // up to here a machine is slow
    int thresholdNormalToHigh = 9000;  // from here on it's fast

    void Members(MemberList& m);
};

struct TieredPerformanceConfig {
    std::vector<PassmarkDatabaseConfiguration> passmarkDatabaseConfigurationIOS,
        passmarkDatabaseConfigurationAndroid;  // the first that knows a model counts

    void Members(MemberList& m);
    const std::vector<PassmarkDatabaseConfiguration>& GetAll() const {
        return passmarkDatabaseConfigurationAndroid;  // whose form this machine's facts have
    }
};
