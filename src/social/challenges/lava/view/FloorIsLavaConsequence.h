// Warns players who give up a level that they'll be out of the sprint.
#pragma once
#include "FloorIsLavaAssetModel.h"
#include "FloorIsLavaCounter.h"
#include "level/session/IConsequence.h"

struct IBattleRoyaleProgression;
struct IFloorIsLavaReadyQuery;

class FloorIsLavaConsequenceWidget : public Component {
public:
    void Members(MemberList& m) override { m("progressCounter", progressCounter_); }
    void UpdateVisuals(const FloorIsLavaCounterData& data) const {
        progressCounter_->UpdateVisuals(data);
    }

private:
    Ref<FloorIsLavaCounter> progressCounter_;
};

class FloorIsLavaConsequence : public IConsequence {
public:
    FloorIsLavaConsequence(IFloorIsLavaAssets& assets, const IFloorIsLavaReadyQuery& readyQuery,
                           const IBattleRoyaleProgression& progression,
                           IConsequenceRegistry& registry)
        : assets_(assets), readyQuery_(readyQuery), progression_(progression) {
        registry.Register(*this);
    }
    // Only valid during a sprint, and not in dreams.
    bool IsValid(const LevelPlayingContext& context) const override;
    Routine Show(IConsequenceView& view) override;

private:
    IFloorIsLavaAssets& assets_;
    const IFloorIsLavaReadyQuery& readyQuery_;
    const IBattleRoyaleProgression& progression_;
};
