// Lets customer support give players an older save back.
#pragma once
#include <string>
#include <string_view>

class ReplacedSaves;
struct IInventoryManager;
struct IMainLevels;
struct IUserSettings;

// The player's current document, in the format that IUserSettings::Restore reads.
std::string ExportDocument(const IUserSettings& userSettings);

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
    // Returns zeros if the text isn't a JSON object.
    virtual BackupSummary GetNewBackupSummary(std::string_view rawBackupData) const = 0;
};

// Restores a backup, and keeps what it replaces. Players keep what they have paid for since.
class BackupRestorer : public IUserSupportBackupRestorer {
public:
    BackupRestorer(IUserSettings& userSettings, ReplacedSaves& replaced)
        : userSettings_(userSettings), replacedSaves_(replaced) {}
    bool TryRestore(std::string_view backupData) override;

private:
    IUserSettings& userSettings_;
    ReplacedSaves& replacedSaves_;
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
