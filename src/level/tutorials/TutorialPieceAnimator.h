// Shows a tutorial's move with the pieces themselves. Only moves their visuals, because the board
// controls where the pieces are.
#pragma once
#include "board/model/MatchColors.h"
#include "board/view/board/VisualBoard.h"
#include "foundation/values/curve.h"

#include <optional>

struct IVisualTutorialHighlight;

class TutorialPieceAnimator : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void OnDestroyed() override;

    void Initialize(Node* visualBoard);
    void SetupInputPieces(Coord from, Coord to);  // for a tap, pass the same cell twice
    void SetupHightlightPieces(const std::vector<Coord>& cells);

    // `progress` goes from 0 to 1 in each iteration.
    void ProgressTapPieceAnimation(float progress);
    void ProgressSwapPieceAnimation(float progress);
    void StartNextIteration() { highlighted_ = false; }
    void Reset();  // the pieces glide back to their places

private:
    struct ColorHighlightMultiplier {
        MatchColors color = MatchColors::None;
        float multiplier = 1;
        void Members(MemberList& m);
    };

    struct VisualPieceInfo {
        Ref<VisualPiece> piece;
        Ref<Node> visual;  // the part of the piece that moves; may be null
        Vector3 startPosition, startScale;
        std::string idAndColor;
        float highlightMultiplier = 1;

        IVisualTutorialHighlight* Highlight() const;
    };

    // A piece's visual that is gliding back.
    struct ReturningPiece {
        Ref<Node> visual;
        Vector3 position, scale, positionOffset, scaleOffset;
        float time = 0;
    };

    std::optional<VisualPieceInfo> Capture(Coord at);
    void HighlightEqualPieces();
    void Return(const std::optional<VisualPieceInfo>& piece);

    float triggerHighlightAtProgressValue_ = 0;
    Curve highlightCurve_;
    Curve swapPieceToTargetCurve_;  // 0: its own cell, 1: the cell of the other piece
    Curve swapPieceScaleCurve_, tapPieceScaleCurve_;
    std::vector<ColorHighlightMultiplier> highlightMultiplierOverrides_;

    Ref<VisualBoard> visualBoard_;
    bool highlighted_ = false;  // in this iteration
    std::optional<VisualPieceInfo> inputPieceFrom_, inputPieceTo_;
    std::vector<VisualPieceInfo> highlightPieces_;
    std::vector<ReturningPiece> returningPieces_;
};
