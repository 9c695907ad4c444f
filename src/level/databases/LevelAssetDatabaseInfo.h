// Level databases that lie in archives: one ships, and the service may list newer ones.
#pragma once
#include "foundation/events/event.h"

#include <deque>
#include <string>
#include <vector>

struct LevelAssetDatabaseInfo {
    std::string databaseId;
    std::string dashboardName;           // under which the service lists it
    std::string embeddedBundleFileName;  // in shipped/Levels; empty when none ships

    bool HasEmbeddedBundle() const { return !embeddedBundleFileName.empty(); }
};

struct MainLevelDatabaseInfo : LevelAssetDatabaseInfo {
    static constexpr const char* ID = "main";
    MainLevelDatabaseInfo() : LevelAssetDatabaseInfo{ID, "Main_New", "main.assetbundle"} {}
};

class AvailableLevelAssetDatabaseInfo {
public:
    Event<const std::string&> DatabaseWithIdWasRegistered;

    void Register(LevelAssetDatabaseInfo info);  // of two with one id the first stays
    // Null when there is none.
    const LevelAssetDatabaseInfo* GetDatabaseInfo(const std::string& databaseId) const;
    const LevelAssetDatabaseInfo* GetDatabaseInfoFromDashboardName(const std::string& name) const;
    std::vector<std::string> AvailableDatabaseIds() const;

private:
    std::deque<LevelAssetDatabaseInfo> databaseInfos_;
};
