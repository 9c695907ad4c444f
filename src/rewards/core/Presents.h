// Shows packages as parcels, which jump while they wait, and burst open.
#pragma once
#include "IRewardPackageIconProvider.h"
#include "IVisualReward.h"
#include "RewardPackage.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/motion/figure.h"
#include "engine/motion/particles.h"
#include "ui/sounds/SoundEffectAsset.h"

struct IManagedSoundEffectPlayer;
struct IRewardIconFactory;

class PresentVisuals : public ComponentLifecycleBroadcaster, public IVisualReward {
public:
    static constexpr auto path = "RewardsPresents/Present";
    void Members(MemberList& m) override;
    void OnCreated() override;

    void SetStyle(PresentStyle style);
    Routine ReadyToOpen() override;
    Routine Open() override;

    Event<const SoundEffect&> SoundTriggered;

private:
    void PlaySoundsOf(const std::shared_ptr<TrackEntry>& entry);

    Ref<Figure> skeletonGraphic_;
    std::string appearAnimation_, jumpAnimation_, openAnimation_;
    float openDuration_ = 0;
    Ref<Particles> burst_;
    Ref<Node> glow_;                             // shown while it can be opened
    std::map<std::string, SoundEffect> sounds_;  // by the figure's events
    std::vector<Connection> connections_;
};

class PresentSounds : public ComponentLifecycleHandler<PresentVisuals> {
public:
    explicit PresentSounds(IManagedSoundEffectPlayer& player)
        : ComponentLifecycleHandler(InitializationTiming::Creation), player_(player) {}

private:
    void InitializeComponent(PresentVisuals& present) override;
    void TeardownComponent(PresentVisuals& present) override { connections_.erase(&present); }

    IManagedSoundEffectPlayer& player_;
    std::map<const PresentVisuals*, Connection> connections_;
};

// Shows a package with a single item as that item, until its flying icon takes over.
class SingleItemVisuals : public Component, public IVisualReward {
public:
    static constexpr auto path = "RewardsPresents/SingleItem";
    void Hold(std::unique_ptr<Node> icon);

    void Members(MemberList& m) override;
    void OnCreated() override;
    Routine ReadyToOpen() override;
    Routine Open() override;
    void OnEndOfFrame() override;

private:
    bool isOpen_ = false;
    Ref<Node> content_;
    Curve appearCurve_, openCurve_;
    Ref<Particles> burst_;
};

class RewardPackageIconProvider : public IRewardPackageIconProvider {
public:
    explicit RewardPackageIconProvider(IRewardIconFactory& rewardIconFactory)
        : rewardIconFactory_(rewardIconFactory) {}
    const std::type_info& RewardPackageType() const override {
        return typeid(PresentsRewardPackage);
    }
    std::unique_ptr<Node> CreateIcon(const RewardPackage& rewardPackage) override;

private:
    std::unique_ptr<Node> CreateSingleItemIcon(const GameItemsPackage& package);

    IRewardIconFactory& rewardIconFactory_;
};

class RewardsPresentsSystem {
public:
    RewardsPresentsSystem(IRewardPackageIconProviderRegistry& registry,
                          IRewardIconFactory& rewardIconFactory)
        : iconProvider_(rewardIconFactory) {
        registry.Register(iconProvider_);
    }

private:
    RewardPackageIconProvider iconProvider_;
};
