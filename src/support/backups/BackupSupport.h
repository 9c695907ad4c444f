// What customer support needs to give a player an older state back.
#pragma once
#include <string_view>

struct IInventoryManager;
struct IMainLevels;
struct IUserSettings;

struct BackupSummary {
    int maxReachedLevel = 0, coins = 0;
};

struct IUserSupportBackupRestorer {
    virtual ~IUserSupportBackupRestorer() = default;
    virtual bool TryRestore(std::string_view backupData) = 0;
};

struct IUserSupportBackupDetailsProvider {
    virtual ~IUserSupportBackupDetailsProvider() = default;
    virtual BackupSummary GetCurrentUserSettingsDetails() const = 0;
    // Zeros for a text that is no backup.
    virtual BackupSummary GetNewBackupSummary(std::string_view rawBackupData) const = 0;
};

class BackupRestorer : public IUserSupportBackupRestorer {
public:
    explicit BackupRestorer(IUserSettings& userSettings) : userSettings_(userSettings) {}
    bool TryRestore(std::string_view backupData) override;

private:
    IUserSettings& userSettings_;
};

class UserSettingsBackupSummaryProvider : public IUserSupportBackupDetailsProvider {
public:
    UserSettingsBackupSummaryProvider(IInventoryManager& inventoryManager, IMainLevels& mainLevels,
                                      IUserSettings& userSettings)
        : inventoryManager_(inventoryManager),
          mainLevels_(mainLevels),
          userSettings_(userSettings) {}
    BackupSummary GetCurrentUserSettingsDetails() const override;
    BackupSummary GetNewBackupSummary(std::string_view rawBackupData) const override;

private:
    IInventoryManager& inventoryManager_;
    IMainLevels& mainLevels_;
    IUserSettings& userSettings_;
};
