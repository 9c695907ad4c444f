// Remembers which intro and info views the player has seen on this device.
#pragma once
#include "foundation/records/members.h"

#include <map>

struct IUserSettings;
struct ProgressionFeatureConfigEntry;

struct IProgressionFeaturesModel {
    virtual ~IProgressionFeaturesModel() = default;
    virtual bool HasIntroViewBeenSeen(const std::string& featureId) const = 0;
    virtual bool HasInfoViewBeenSeen(const std::string& featureId) const = 0;
    virtual void SetIntroViewHasBeenSeen(const std::string& featureId, bool seen) = 0;
    virtual void SetInfoViewHasBeenSeen(const std::string& featureId, bool seen) = 0;
    // Call this when another run begins: views that open once per run count as unseen again.
    virtual void ResetForNewFeatureInstance(const std::string& featureId,
                                            const ProgressionFeatureConfigEntry& config) = 0;
};

// The "pgfps" section of the player's document. It isn't merged, because each device shows the
// views itself.
struct ProgressionFeaturesPersistableState {
    std::map<std::string, bool> HasIntroViewBeenSeen, HasInfoViewBeenSeen;  // by feature id

    void Members(MemberList& m) {
        m("introSeen", HasIntroViewBeenSeen);
        m("infoSeen", HasInfoViewBeenSeen);
    }
    void MergeFromOther(const ProgressionFeaturesPersistableState&,
                        const ProgressionFeaturesPersistableState*) {}
};

class ProgressionFeaturesModel : public IProgressionFeaturesModel {
public:
    explicit ProgressionFeaturesModel(IUserSettings& userSettings) : userSettings_(userSettings) {}

    bool HasIntroViewBeenSeen(const std::string& featureId) const override;
    bool HasInfoViewBeenSeen(const std::string& featureId) const override;
    void SetIntroViewHasBeenSeen(const std::string& featureId, bool seen) override;
    void SetInfoViewHasBeenSeen(const std::string& featureId, bool seen) override;
    void ResetForNewFeatureInstance(const std::string& featureId,
                                    const ProgressionFeatureConfigEntry& config) override;

private:
    using Views = std::map<std::string, bool> ProgressionFeaturesPersistableState::*;
    bool IsSeen(Views views, const std::string& featureId) const;
    void SetSeen(Views views, const std::string& featureId, bool seen);

    IUserSettings& userSettings_;
};
