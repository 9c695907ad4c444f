// For levels without a goal panel: collected pieces don't fly anywhere.
#pragma once
#include "board/view/goals/ICollectGoalPanel.h"
#include "engine/node/node.h"

struct DummyCollectGoalPanel : ICollectGoalPanel {
    void TransferToPanelLayer(Node&) override {}
    // TransferToPanelLayer leaves the piece where it is, so its own position is still the right
    // answer here.
    Vector3 GetPiecePanelLayerPosition(const Node& piece) const override { return piece.position; }
    // False means that there is no target. The Vector3 isn't written then, so callers must not
    // rely on it.
    bool GetFinalPosition(std::string_view, MatchColors, Vector3&) const override { return false; }
    Vector2 GetGoalIconSize() const override { return {}; }
    void UpdateGoalNumber(std::string_view, MatchColors, bool, int) override {}
    void SetupGoals(const std::vector<std::pair<IGoalData*, VisualGoalPiece*>>&) override {}
};
