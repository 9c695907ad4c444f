// Makes cells flash when a power piece or a booster hits them, or when their pieces merge into a
// power piece.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/node/template_path.h"
#include "foundation/values/curve.h"

class Cells;
struct CellAttackInfo;

// One flash. It deactivates its node at the end, and can then be reused.
class VisualCellHighlight : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    void StartAnimation(Coord animateAt, Vector2 place);
    bool IsAnimatingAt(Coord at) const;

private:
    void Show();

    Ref<Sprite> highlight_;
    Curve alphaCurve_;  // its time runs from 0 to 1 over the duration
    float duration_ = 0, time_ = 0;
    Coord animatingAt_;
};

class VisualCellHighlightSystem : public VisualSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;

private:
    void CellWasHit(const CellAttackInfo& info);
    void StartHighlightAt(Coord coord);
    Ref<VisualCellHighlight> CreateNewHighlightInstance();

    TemplatePath highlightPrefab_;
    int preSpawnAmount_ = 0;
    std::vector<Ref<VisualCellHighlight>> highlights_;
    const VisualBoard* visualBoard_ = nullptr;
    const Cells* cells_ = nullptr;
    Connection cellAttacked_, mergingIntoPowerPiece_;
};
