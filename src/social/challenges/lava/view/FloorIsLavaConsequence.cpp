#include "FloorIsLavaConsequence.h"

#include "social/challenges/elimination/BattleRoyaleData.h"
#include "social/challenges/elimination/IBattleRoyale.h"
#include "social/challenges/lava/FloorIsLavaReadiness.h"

bool FloorIsLavaConsequence::IsValid(const LevelPlayingContext& context) const {
    return !FlowContextMatching::IsNightmareLevel(context) && readyQuery_.CanShowFeature() &&
           progression_.ProgressionState() == BattleRoyaleProgressionState::InProgress;
}

Routine FloorIsLavaConsequence::Show(IConsequenceView& view) {
    auto element = assets_.GetAssetModel().CreateFloorIsLavaConsequenceWidget();
    element->Find<FloorIsLavaConsequenceWidget>()->UpdateVisuals(
        {progression_.Progress(), progression_.ProgressRequiredForCompletion()});
    view.AddConsequence(std::move(element));
    return {};
}
