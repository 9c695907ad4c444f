// The settings for ads. They're read once, so changes only take effect after a restart.
#pragma once
#include "AdConfig.h"
#include "AdGroupContext.h"
#include "boot/configuration/IConfigGetter.h"

struct IAdConfigurationProvider {
    virtual ~IAdConfigurationProvider() = default;
    virtual const AdConfiguration& ActiveConfiguration() const = 0;
    // Returns the first entry for this place, or null.
    virtual const RewardedVideoContextConfiguration* GetRewardedVideoPlacementConfig(
        const AdGroupContext& adGroupContext) const = 0;
};

class AdConfigurationProvider : public IAdConfigurationProvider {
public:
    // Only stores the getter, which must outlive this object. Nothing is read until the settings
    // are first needed.
    explicit AdConfigurationProvider(const IConfigGetter<AdConfigContainer>& getter)
        : getter_(getter) {}

    const AdConfiguration& ActiveConfiguration() const override {
        // The first call fetches the settings, and later calls reuse them. As cached_ isn't
        // replaced afterwards, returned references stay valid as long as this object.
        if (!cached_) cached_ = getter_.Get();
        return cached_->active;
    }
    const RewardedVideoContextConfiguration* GetRewardedVideoPlacementConfig(
        const AdGroupContext& adGroupContext) const override {
        // Searches in the configured order for an exact match, so a second entry for the same
        // place has no effect. Entries with isActive set to false are returned too, so callers
        // must check that themselves. The pointer leads into the cached settings.
        const auto& videos = ActiveConfiguration().rewardedVideoConfiguration;
        for (const auto& entry : videos.rewardedVideoContextConfiguration)
            if (entry.rewardedVideoContext == adGroupContext.value) return &entry;
        return nullptr;
    }

private:
    const IConfigGetter<AdConfigContainer>& getter_;
    // Mutable because the const getters fill it on first use. Sharing ownership keeps the settings
    // alive for the pointers handed out.
    mutable std::shared_ptr<const AdConfigContainer> cached_;
};
