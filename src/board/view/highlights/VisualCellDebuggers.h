// For developers: shows the state of each cell on top of the board.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "engine/node/template_path.h"

class Cell;
class Text;
struct IGravitySystem;

// The labels on one cell.
class VisualCellDebugger : public Component {
public:
    void Members(MemberList& m) override;
    void Setup(const GameBoard& gameBoard, const Cell& cell);
    void OnUpdate() override;

private:
    Ref<Node> emptyCellIndicator_, gravityBlocked_;
    Ref<Text> pieceName_, colorName_;
    const Cell* cell_ = nullptr;
    const IGravitySystem* gravitySystem_ = nullptr;
};

class VisualCellDebuggers : public VisualSystem {
public:
    void Members(MemberList& m) override { m("debugger", debugger_); }
    void Initialize(GameBoard& gameBoard, VisualBoard&) override { gameBoard_ = &gameBoard; }
    void Show(bool visible);

private:
    TemplatePath debugger_;
    GameBoard* gameBoard_ = nullptr;
    Ref<Node> root_;
};
