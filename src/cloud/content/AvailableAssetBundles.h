// The latest list of archives that the service offers by name. A new version of the program starts
// with an empty list, and so with the manifest and levels that ship with it. Otherwise it would go
// on using those that an older version has downloaded.
#pragma once
#include "IManualAssetBundlesHandler.h"
#include "cloud/requests/ConfigurationRecords.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct IRequestFactory;
struct ISystemInfo;
struct ITargetingParametersHandler;

using AssetBundleInfos = std::map<std::string, AssetBundleInfo>;  // by name

class AvailableAssetBundleHandler final : public CloudSynchronizable<AssetBundlesGetResult> {
public:
    AvailableAssetBundleHandler(ICloudSynchronizer& cloudSynchronizer,
                                IRequestFactory& requestFactory,
                                const ITargetingParametersHandler& targetingParametersHandler,
                                const ISystemInfo& systemInfo);

    const AssetBundleInfos& AvailableAssetBundles() const { return state_.AvailableAssetBundles; }
    Event<const AssetBundleInfos&> AvailableAssetBundlesUpdated;

    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::Device; }
    Routine Synchronize(EnumeratorResult<std::optional<AssetBundlesGetResult>> result) override;
    void OnNewData(const AssetBundlesGetResult& data) override;

private:
    struct PersistableState {
        AssetBundleInfos AvailableAssetBundles;
        int AvailableAssetBundlesVersion = 0, LastSeenBundleVersion = 0;

        void Members(MemberList& m) {
            m("AvailableAssetBundles", AvailableAssetBundles);
            m("AvailableAssetBundlesVersion", AvailableAssetBundlesVersion);
            m("LastSeenBundleVersion", LastSeenBundleVersion);
        }
    };

    IRequestFactory& requestFactory_;
    const ITargetingParametersHandler& targetingParametersHandler_;
    PlayerPrefsSignedString slot_{"AssetBundleManager", "PersistedState"};
    LocalStorageJSONObject<PersistableState> storage_{slot_};
    PersistableState state_ = storage_.Load();
};
