// One configuration document for all modules: the one shipped with the build, or the last one
// downloaded, as long as this build stored it and the last start with it went well.
#pragma once
#include "boot/configuration/IConfigurationRepository.h"
#include "foundation/events/event.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <optional>
#include <vector>

struct IApplicationLifeCycleEvents;
struct ICrashReporter;
struct ISystemInfo;

// Stores the document that the service sent. It's based on the shipped one, and is used only while
// that stays the same: a newer build may ship other settings under the same version.
class PersistentConfiguration {
public:
    explicit PersistentConfiguration(const ISystemInfo& systemInfo) : systemInfo_(systemInfo) {}

    std::optional<Json> Get() const;
    void Save(const Json& rawConfiguration);
    void Reset();

    // Call this if the last start with the document wasn't completed. Deletes it, and doesn't store
    // it again. If nothing has crashed, the player may just have closed the game, so the document
    // can be stored again after the next complete start.
    void Reject(bool hasCrashed);
    bool IsRejected(const Json& rawConfiguration) const;
    void OnStartCompleted();

private:
    struct RejectedDocument {
        std::string Digest;
        bool HasCrashed = false;

        void Members(MemberList& m) {
            m("Digest", Digest);
            m("HasCrashed", HasCrashed);
        }
    };

    int VersionCode() const;

    const ISystemInfo& systemInfo_;
    PlayerPrefsSignedString document_{"Configuration", "PersistentConfiguration"};
    PlayerPrefsSignedString version_{"Configuration", "LastStoredBundleVersion"};
    PlayerPrefsSignedString rejectedSlot_{"Configuration", "RefusedConfiguration"};
    LocalStorageJSONObject<RejectedDocument> rejected_{rejectedSlot_};
};

class ConfigurationRepository : public IConfigurationRepository,
                                public IConfigurationRepositoryGetter {
public:
    int GetVersion() const override { return version_; }
    std::shared_ptr<const void> GetConfig(TypeId type) const override;

    // Creates one object for each section. Missing or broken values get their defaults.
    void Set(const Json& document);

private:
    void GenerateInstances(const Json& document);

    int version_ = 0;
    std::vector<std::pair<TypeId, std::shared_ptr<const void>>> configs_;
};

class ConfigurationSystem : private IConfigurationUpdateController {
public:
    // If the last start wasn't completed, the stored document is deleted.
    ConfigurationSystem(const ISystemInfo& systemInfo, IApplicationLifeCycleEvents& lifeCycle,
                        const ICrashReporter& crashes);

    ConfigurationRepository repository;
    IConfigurationUpdateController* updateController = this;

private:
    void UpdateRepository() override;
    void UpdateRepository(const Json& rawConfiguration) override;
    void ResetRepository() override;
    std::string OverrideSection(std::string_view section, std::string_view json) override;

    void LoadDocument();

    PersistentConfiguration stored_;
    Json document_;  // the current document, without the changes in overrides_
    Json overrides_ = Json::Table({});
    bool hasBooted_ = false;
    const Connection bootCompleted_;
};
