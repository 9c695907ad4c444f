// Level databases in archives. One ships with the game, and the service may offer newer ones.
#pragma once
#include "foundation/events/event.h"

#include <deque>
#include <string>
#include <vector>

struct LevelAssetDatabaseInfo {
    std::string databaseId;
    std::string dashboardName;           // its name on the service
    std::string embeddedBundleFileName;  // in shipped/Levels; empty if none ships

    bool HasEmbeddedBundle() const { return !embeddedBundleFileName.empty(); }
};

struct MainLevelDatabaseInfo : LevelAssetDatabaseInfo {
    static constexpr const char* ID = "main";
    MainLevelDatabaseInfo() : LevelAssetDatabaseInfo{ID, "Main_New", "main.assetbundle"} {}
};

class AvailableLevelAssetDatabaseInfo {
public:
    Event<const std::string&> DatabaseWithIdWasRegistered;

    void Register(LevelAssetDatabaseInfo info);  // ignored if the id is already taken
    // Null if there is none.
    const LevelAssetDatabaseInfo* GetDatabaseInfo(const std::string& databaseId) const;
    const LevelAssetDatabaseInfo* GetDatabaseInfoFromDashboardName(const std::string& name) const;
    std::vector<std::string> AvailableDatabaseIds() const;

private:
    std::deque<LevelAssetDatabaseInfo> databaseInfos_;
};
