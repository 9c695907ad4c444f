#include "BackupSupport.h"

#include "ReplacedSaves.h"
#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryItem.h"
#include "economy/items/InventoryService.h"
#include "foundation/records/json_serializer.h"
#include "level/next/MainLevels.h"
#include "level/next/MainProgressionModel.h"
#include "liveops/features/FeatureManagerPersistableState.h"
#include "liveops/seasonpass/SeasonPassFeature.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/store/KorvanePlayerPrefs.h"

std::string ExportDocument(const IUserSettings& userSettings) {
    SettingsTables tables = userSettings.UserSettingsToHashTable();
    return JsonSerializer::Encode(
        Json::Table({{"privateSettings", std::move(tables.privateSettings)},
                     {"publicSettings", std::move(tables.publicSettings)}}));
}

bool BackupRestorer::TryRestore(std::string_view backupData) {
    std::string present = ExportDocument(userSettings_);
    const auto items = userSettings_.GetSettings<Inventory::PersistableState>();
    const auto features = userSettings_.GetSettings<FeatureManagerPersistableState>();
    if (!userSettings_.Restore(backupData)) return false;
    userSettings_.GetSettings<Inventory::PersistableState>()->KeepPaymentsOf(*items);
    KeepPassesOf(*features, *userSettings_.GetSettings<FeatureManagerPersistableState>());
    replacedSaves_.Add(std::move(present));
    userSettings_.SaveLocalSettings();
    KorvanePlayerPrefs::WriteAtFrameEnd();
    return true;
}

BackupSummary UserSettingsBackupSummaryProvider::GetCurrentUserSettingsDetails() const {
    const int farthest = mainLevels_.GetFarthestUnlockedLevelIndex();
    return {mainLevels_.GetHumanNumberFromLevelIndex(farthest), inventoryManager_.Coins()};
}

BackupSummary UserSettingsBackupSummaryProvider::GetNewBackupSummary(
    std::string_view rawBackupData) const {
    const auto document = JsonSerializer::Decode<Json>(rawBackupData);
    if (!document || document->Is() != Json::Kind::Table) return {};
    using Progression = MainProgressionModel::PersistableState;
    const auto inventory =
        userSettings_.GetSettingsFromRawData<Inventory::PersistableState>(rawBackupData);
    inventory->KeepPaymentsOf(*userSettings_.GetSettings<Inventory::PersistableState>());
    const auto progression = userSettings_.GetSettingsFromRawData<Progression>(rawBackupData);
    return {mainLevels_.GetHumanNumberFromLevelIndex(progression->progress),
            inventory->Get(InventoryItem::Coin)};
}
