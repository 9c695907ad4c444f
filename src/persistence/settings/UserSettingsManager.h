// Holds the current sections of the player's document, writes them when one has changed, and merges
// them with copies from the cloud.
#pragma once
#include "SettingsSections.h"
#include "SynchronizationRoles.h"
#include "UserSettingsInitializationData.h"

struct IUserSettingsCloudSynchronizer;
struct IUserSettingsDataValidation;

class UserSettingsManager : public IUserSettings,
                            public ICloudDataCache,
                            public ILocalDataCache,
                            public IDataMerger,
                            public IChangeDetector {
public:
    // dataVersion is stored, but never read. Only tests pass a validation.
    UserSettingsManager(int dataVersion, IUserSettingsCloudSynchronizer& synchronizer,
                        UserSettingsInitializationData initialization,
                        const IUserSettingsDataValidation* validation = nullptr,
                        const SettingsSections& sections = SettingsSections::All());

    void SaveLocalSettings() override { savePending_ = true; }
    std::vector<LiveSection> GetAllSettings() const override;
    void SyncUserSettings() override;
    Routine SyncUserSettingsAndWaitForFinish() override;
    SettingsTables UserSettingsToHashTable() const override;
    std::expected<void, std::string> Restore(std::string_view userSettingsJson) override;
    std::expected<void, std::string> Restore(const SettingsTables& tables) override;

    bool HasCachedData() const override { return cloudSettings_.has_value(); }
    const UserSettingsDTO& Get() const override;
    void Set(std::optional<UserSettingsDTO> userSettings) override;

    Json GetPrivateSettings() const override { return ToTable(Table::Private); }
    Json GetPublicSettings() const override { return ToTable(Table::Public); }
    void Save() override { SaveLocalSettings(); }
    void ReplaceForNextStart(const UserSettingsDTO& userSettings) override;
    bool IsReplaced() const override { return isReplaced_; }

    void MergeLocalWithData(const UserSettingsDTO& userSettings) override;

    bool AnyLocalChanges() const override;
    void GetChanges(Json& valuesToSet, Json& valuesToUnset) const override;

private:
    std::shared_ptr<void> FindSection(TypeId type) const override;
    void ResetSection(TypeId type) override;
    std::shared_ptr<void> ReadSection(TypeId type, const SettingsTables& raw) const override;
    SettingsTables ReadTables(std::string_view json) const override;

    // The cloud's copy. "Unmerged" has the sections that couldn't be merged, because this program
    // doesn't know them or can't read them: each as it was last merged, or null.
    struct CloudCopy : UserSettingsDTO {
        Json Unmerged;

        void Members(MemberList& m) {
            UserSettingsDTO::Members(m);
            m("unmerged", Unmerged);
        }
        bool IsUnmerged(const std::string& key) const { return Unmerged.Find(key) != nullptr; }
    };

    void LoadCloudCopy();
    void LoadSections();
    void MergeReadableSections();
    void CacheCloudCopy(std::optional<CloudCopy> copy);
    void StoreCloudCopy() const;
    Json FindUnmerged(const UserSettingsDTO& copy) const;
    SettingsTables GetMergedTables() const;
    static bool MergeSection(const LiveSection& live, const SettingsTables& newest,
                             const SettingsTables& last);
    void WriteChanges();
    std::string ToText(Table side) const;
    const std::string& TextOf(std::size_t section) const;
    bool IsChanged(std::size_t section) const;
    SettingsTables ConvertCopy(const UserSettingsDTO& copy) const;
    Json ToTable(Table side) const;

    void ReadTable(Table side, const Json& table);
    // Returns what is wrong, or an empty string.
    static std::string ReadRestored(Table side, const Json& table,
                                    std::vector<LiveSection>& restored);
    void RestoreSections(const SettingsTables& before);

    const int dataVersion_;
    IUserSettingsCloudSynchronizer& synchronizer_;
    const UserSettingsInitializationData initialization_;
    const IUserSettingsDataValidation* const validation_;

    // The text that was last written for a section. It's outdated if the section was requested
    // since then, or if somebody still holds it.
    struct Written {
        std::string text;
        bool isOutdated = true;
    };
    void MarkAllOutdated() const { written_.assign(sections_.size(), {}); }

    std::vector<LiveSection> sections_;  // in the order in which they are merged
    mutable std::vector<Written> written_;
    std::optional<CloudCopy> cloudSettings_;
    std::vector<std::string> cloudTexts_;  // the cloud's sections as we would write them, or ""
    bool savePending_ = false, isReplaced_ = false;
    Connection synced_, flushRequested_;
};
