// Warns players who give up a level that they'll lose a biscuit.
#pragma once
#include "LevelRushAssetModel.h"
#include "level/session/IConsequence.h"

class LevelRushLives;
struct ILevelRushActivator;
struct ILevelRushProgression;

// Counts down a short delay in OnUpdate, then lets the lives indicator change from one number to
// the other.
struct LevelRushConsequenceWidget : Component {
    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnUpdate() override;

    // Both must be set before the first run, which already reads From.
    int From = 0, To = 0;

private:
    Ref<LevelRushLives> livesIndicator_;
    // In seconds. A loaded value must be above 0, or the animation is never started.
    float animationDelay_ = 0.25f;
};

// Registers itself on construction and keeps references to its services, so they must outlive it.
class LevelRushConsequence : public IConsequence {
public:
    LevelRushConsequence(const ILevelRushActivator& activator,
                         const ILevelRushProgression& progression, LevelRushFeatureAssets& assets,
                         IConsequenceRegistry& registry)
        : activator_(activator), progression_(progression), assets_(assets) {
        registry.Register(*this);
    }
    bool IsValid(const LevelPlayingContext& context) const override;
    Routine Show(IConsequenceView& view) override;

private:
    const ILevelRushActivator& activator_;
    const ILevelRushProgression& progression_;
    LevelRushFeatureAssets& assets_;
};
