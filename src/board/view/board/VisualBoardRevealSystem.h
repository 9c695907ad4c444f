// Makes the pieces of a new board appear, in a wave from the middle of the bottom row. If the board
// has regions, all pieces appear at once, and the view moves from the last region to the one where
// the game begins.
#pragma once
#include "IVisualReveal.h"
#include "VisualBoard.h"
#include "foundation/fibers/fiber_runner.h"
#include "foundation/values/curve.h"

class VisualBoardCamera;
struct ILevelRegionSystem;
struct IScrollingBoardSystem;

class VisualBoardRevealSystem : public VisualSystem, public IPlayingAnimation {
public:
    Event<> OnRevealStart, OnRevealComplete;

    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;

    void HidePieces();
    void HideSystems(float speedModifier);
    Routine Reveal(BoardRevealParams revealParams);  // may end while the last pieces still grow
    Routine RevealRegionsOnly();                     // for boards whose pieces are already visible
    bool IsPlaying() const override { return !animationRunner_.IsDone(); }
    bool HasAlreadyRevealedBoardOnce() const { return hasAlreadyRevealedBoardOnce_; }

private:
    struct PieceToReveal {
        Ref<VisualPiece> visualPiece;
        Coord coord;
    };

    std::vector<IVisualRevealSystem*> Layers() const;
    void FinishLayers();  // once for each reveal, even if it is cut short
    Routine RevealSystems(BoardRevealParams revealParams, bool afterPieces);
    Routine RevealPieces(float speed);
    static Routine RevealPieceAnimation(Ref<VisualPiece> piece, Curve scalePop);

    int NumRegions() const;
    void CentreView();
    Routine PanToActiveRegion();

    VisualBoard* visualBoard_ = nullptr;
    VisualBoardCamera* boardCamera_ = nullptr;
    const ILevelRegionSystem* regionSystem_ = nullptr;
    const IScrollingBoardSystem* scrollingBoardSystem_ = nullptr;
    Curve scalePopAnimation_;
    float mainLayerSpreadSpeed_ = 15;  // cells per second
    std::vector<PieceToReveal> piecesToReveal_;
    int minX_ = 0, maxX_ = 0;  // from column 0 to the farthest hidden pieces
    bool hasAlreadyRevealedBoardOnce_ = false, areLayersRevealed_ = true;
    Connection boardCameraChanged_;
    FiberRunner animationRunner_;
};
