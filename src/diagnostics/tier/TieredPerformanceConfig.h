// Which tables of scores are used on this kind of machine. Part of the downloaded configuration.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

// A table that maps models to scores: content/DeviceScores/FILE.json. Thresholds below 1 are off.
struct PassmarkDatabaseConfiguration {
    std::string file;
    int thresholdLowToNormal = 5500;   // machines up to this score are slow
    int thresholdNormalToHigh = 9000;  // machines from this score on are fast

    void Members(MemberList& m);
};

struct TieredPerformanceConfig {
    std::vector<PassmarkDatabaseConfiguration> passmarkDatabaseConfigurationIOS,
        passmarkDatabaseConfigurationAndroid;  // the first one with the model wins

    void Members(MemberList& m);
    const std::vector<PassmarkDatabaseConfiguration>& GetAll() const {
        return passmarkDatabaseConfigurationAndroid;  // the game reports Android as its platform
    }
};
