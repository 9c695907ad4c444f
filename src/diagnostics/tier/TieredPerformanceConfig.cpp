/*
 * Pairs each field with the name it has in the configuration, so renaming a string here cuts its
 * field off from existing data.
 */
#include "TieredPerformanceConfig.h"

void PassmarkDatabaseConfiguration::Members(MemberList& m) {
    m("file", file);
    m("thresholdLowToNormal", thresholdLowToNormal);
    m("thresholdNormalToHigh", thresholdNormalToHigh);
}

void TieredPerformanceConfig::Members(MemberList& m) {
    m("passmarkDatabaseConfigurationIOS", passmarkDatabaseConfigurationIOS);
    m("passmarkDatabaseConfigurationAndroid", passmarkDatabaseConfigurationAndroid);
}
