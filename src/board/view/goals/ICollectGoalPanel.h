// The panel that shows how much of each goal is still missing. Collected pieces fly into it.
#pragma once
#include "board/model/MatchColors.h"
#include "foundation/values/vector.h"

#include <string_view>
#include <utility>
#include <vector>

class Node;
class VisualGoalPiece;
struct IGoalData;

struct ICollectGoalPanel {
    virtual ~ICollectGoalPanel() = default;
    virtual void TransferToPanelLayer(Node& piece) = 0;  // keeps its place on the screen
    virtual Vector3 GetPiecePanelLayerPosition(const Node& piece) const = 0;
    // Sets place to where the goal's slot shows its icon. Returns false if there is no such slot.
    virtual bool GetFinalPosition(std::string_view pieceId, MatchColors colors,
                                  Vector3& place) const = 0;
    virtual Vector2 GetGoalIconSize() const = 0;
    virtual void UpdateGoalNumber(std::string_view pieceId, MatchColors colors,
                                  bool hadPieceAnimateToGoal, int amountCollected) = 0;
    virtual void SetupGoals(const std::vector<std::pair<IGoalData*, VisualGoalPiece*>>& goals) = 0;
};
