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

// The document that the service gave. It was made of one that ships, and counts only together with
// that: a newer build may come with other settings under the same version.
class PersistentConfiguration {
public:
    explicit PersistentConfiguration(const ISystemInfo& systemInfo) : systemInfo_(systemInfo) {}

    std::optional<Json> Get() const;
    void Save(const Json& rawConfiguration);
    void Reset();

    // The last start with it didn't come to its end: it goes, and isn't kept again. If nothing has
    // crashed, the player was only in a hurry, and that holds until a start comes to its end.
    void Refuse(bool hasCrashed);
    bool IsRefused(const Json& rawConfiguration) const;
    void StartIsComplete();

private:
    struct Refused {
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
    PlayerPrefsSignedString refusedSlot_{"Configuration", "RefusedConfiguration"};
    LocalStorageJSONObject<Refused> refused_{refusedSlot_};
};

class ConfigurationRepository : public IConfigurationRepository,
                                public IConfigurationRepositoryGetter {
public:
    int GetVersion() const override { return version_; }
    std::shared_ptr<const void> GetConfig(TypeId type) const override;

    // One object for each section. What is missing or broken becomes a new object of its type.
    void Set(const Json& document);

private:
    void GenerateInstances(const Json& document);

    int version_ = 0;
    std::vector<std::pair<TypeId, std::shared_ptr<const void>>> configs_;
};

class ConfigurationSystem : private IConfigurationUpdateController {
public:
    // The last run is asked for its outcome: a document that broke its start is thrown away.
    ConfigurationSystem(const ISystemInfo& systemInfo, IApplicationLifeCycleEvents& lifeCycle,
                        const ICrashReporter& crashes);

    ConfigurationRepository repository;
    IConfigurationUpdateController* updateController = this;

private:
    void UpdateRepository() override;
    void UpdateRepository(const Json& rawConfiguration) override;
    void ResetRepository() override;
    std::string LayOver(std::string_view section, std::string_view json) override;

    void FindDocument();

    PersistentConfiguration stored_;
    Json document_;  // in force, below what was laid over it
    Json laidOver_ = Json::Table({});
    bool hasBooted_ = false;
    const Connection bootCompleted_;
};
