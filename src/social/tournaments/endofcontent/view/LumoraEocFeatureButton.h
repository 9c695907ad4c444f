// The Golden Thimble's side button, with the player's rank and the time left. On the screen after a
// level, points fly into a copy of it.
#pragma once
#include "LumoraEocTournamentAssetModel.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"
#include "liveops/entrypoints/IFeatureTimer.h"
#include "rewards/effects/IRewardEffectTransformInfo.h"

class ClipPlayer;
class Text;

namespace tournaments {
class LumoraEocTournamentSystem;

class LumoraEocTournamentFeatureButton : public FeatureSideButtonInstance, public IImpactEffect {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void TriggerImpactEffect() override { PointsLanded.Raise(); }

    void ShowRank(int rank);  // pulses if it has changed; 0 hides it

    Event<> Clicked, PointsLanded;
    bool AllowsInput = true;

private:
    Ref<Node> rank_;
    Ref<Text> rankValue_;
    Ref<ClipPlayer> pulse_;
    int shownRank_ = 0;
};

class LumoraEocTournamentFeatureButtonController {
public:
    struct Services {
        LumoraEocTournamentSystem& system;
        IMainProgressionModel& mainProgression;
        std::function<void()> startFlow;
    };
    LumoraEocTournamentFeatureButtonController(LumoraEocTournamentFeatureButton& featureButton,
                                               const Services& services, int placeBeforePoints);

private:
    void UpdateState();

    const Ref<LumoraEocTournamentFeatureButton> featureButton_;
    const Services& services_;
    std::vector<Connection> connections_;
};

// Creates a controller each time a button is enabled.
class LumoraEocTournamentFeatureButtonLifecycleHandler
    : ComponentLifecycleHandler<LumoraEocTournamentFeatureButton> {
public:
    explicit LumoraEocTournamentFeatureButtonLifecycleHandler(
        LumoraEocTournamentFeatureButtonController::Services services);

private:
    void InitializeComponent(LumoraEocTournamentFeatureButton& button) override {
        controllers_.try_emplace(&button, button, services_, rankBeforePoints_);
    }
    void TeardownComponent(LumoraEocTournamentFeatureButton& button) override {
        controllers_.erase(&button);
    }

    const LumoraEocTournamentFeatureButtonController::Services services_;
    int rankBeforePoints_ = 0;
    const Connection progressed_;
    std::map<const LumoraEocTournamentFeatureButton*, LumoraEocTournamentFeatureButtonController>
        controllers_;
};

class LumoraEocTournamentFeatureButtonFactory : public IFeatureSideButtonFactory {
public:
    LumoraEocTournamentFeatureButtonFactory(const LumoraEocTournamentActivation& activation,
                                            LumoraEocTournamentViewAssets& assets)
        : activation_(activation), assets_(assets) {}
    std::string Id() const override { return "EocTournament"; }
    bool CanBeShown() const override {
        return activation_.HasActiveFeature() && assets_.AreAssetsAvailable();
    }
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override {
        instance.Owner().Destroy();
    }

private:
    const LumoraEocTournamentActivation& activation_;
    LumoraEocTournamentViewAssets& assets_;
};

// The time left in a run, for all countdowns.
class LumoraEocTournamentTimer : public IFeatureTimer {
public:
    explicit LumoraEocTournamentTimer(const LumoraEocTournamentActivation& activation)
        : activation_(activation) {}
    std::string FeatureType() const override { return LumoraEocTournamentFeatureHandler::type; }
    int GetSecondsLeft() const override { return std::max(activation_.GetSecondsLeft(), 0); }
    std::string CustomLabel() const override;

private:
    const LumoraEocTournamentActivation& activation_;
};
}  // namespace tournaments
