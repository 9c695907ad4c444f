// The "ProgressionFeaturesConfig" section of the configuration: the levels at which features open,
// and when their views open by themselves. Updates take effect at once.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "foundation/records/members.h"

#include <optional>
#include <vector>

// When a view opens by itself. "FirstTime" means only once on this device, and
// "FirstTimePerFeatureInstance" once in each run.
NAMED_ENUM(AutoShowViewBehaviour, Never, PlacementAlways, PlacementFirstTime,
           PlacementFirstTimePerFeatureInstance, FeatureButtonAlways, FeatureButtonFirstTime,
           FeatureButtonFirstTimePerFeatureInstance)

enum class ViewTrigger { Placement, FeatureButton };

// True if a view with this behaviour opens now.
bool ShouldShow(AutoShowViewBehaviour behaviour, ViewTrigger now, bool hasBeenSeen);
bool IsPerFeatureInstance(AutoShowViewBehaviour behaviour);

struct ProgressionFeatureConfigEntry {
    std::string Id;
    bool FeatureEnabled = false;
    int UnlocksAtLevel = 0;   // number of levels won
    int PreviewAtLevel = -1;  // announced when this level comes next; -1: never
    AutoShowViewBehaviour IntroViewBehaviour = AutoShowViewBehaviour::PlacementFirstTime;
    AutoShowViewBehaviour InfoViewBehaviour = AutoShowViewBehaviour::Never;

    void Members(MemberList& m);

    // True from some levels before the feature's preview or opening. Always true without a preview.
    bool ShouldDownloadAssets(int progress) const;
};

struct ProgressionFeaturesConfig {
    std::vector<ProgressionFeatureConfigEntry> Features;
    void Members(MemberList& m) { m("Features", Features); }
};

struct IProgressionFeatureConfigGetter {
    virtual ~IProgressionFeatureConfigGetter() = default;
    // Returns the first entry with exactly this id. A feature without an entry is switched off.
    virtual std::optional<ProgressionFeatureConfigEntry> TryGetConfig(
        std::string_view featureId) const = 0;

    std::optional<ProgressionFeatureConfigEntry> TryGetEnabled(std::string_view featureId) const {
        auto entry = TryGetConfig(featureId);
        return entry && entry->FeatureEnabled ? std::move(entry) : std::nullopt;
    }
};

class ProgressionFeatureConfigGetter : public IProgressionFeatureConfigGetter {
public:
    explicit ProgressionFeatureConfigGetter(IConfigGetter<ProgressionFeaturesConfig>& config)
        : config_(config) {}
    std::optional<ProgressionFeatureConfigEntry> TryGetConfig(
        std::string_view featureId) const override;

private:
    IConfigGetter<ProgressionFeaturesConfig>& config_;
};
