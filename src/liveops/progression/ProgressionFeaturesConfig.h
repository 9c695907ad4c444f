// Which features open at a level, and when they tell of themselves. The configuration says so under
// "ProgressionFeaturesConfig"; an update of it counts from the next question on.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "foundation/records/members.h"

#include <optional>
#include <vector>

// When a view is shown without the player asking for it. "First time" is for ever, on this device.
NAMED_ENUM(AutoShowViewBehaviour, Never, PlacementAlways, PlacementFirstTime,
           PlacementFirstTimePerFeatureInstance, FeatureButtonAlways, FeatureButtonFirstTime,
           FeatureButtonFirstTimePerFeatureInstance)

enum class ShowsViewsAt { Placement, FeatureButton };

// Whether such a view comes now.
bool ShouldShow(AutoShowViewBehaviour behaviour, ShowsViewsAt now, bool hasBeenSeen);
bool IsPerFeatureInstance(AutoShowViewBehaviour behaviour);

struct ProgressionFeatureConfigEntry {
    std::string Id;
    bool FeatureEnabled = false;
    int UnlocksAtLevel = 0;   // so many levels are won
    int PreviewAtLevel = -1;  // this level is the next one
    AutoShowViewBehaviour IntroViewBehaviour = AutoShowViewBehaviour::PlacementFirstTime;
    AutoShowViewBehaviour InfoViewBehaviour = AutoShowViewBehaviour::Never;

    void Members(MemberList& m);

    // What it needs is fetched from here on: some levels before it is first seen.
    bool ShouldPrepare(int progress) const;
};

struct ProgressionFeaturesConfig {
    std::vector<ProgressionFeatureConfigEntry> Features;
    void Members(MemberList& m) { m("Features", Features); }
};

struct IProgressionFeatureConfigGetter {
    virtual ~IProgressionFeatureConfigGetter() = default;
    // The first one with exactly this id. A feature without one is switched off.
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
