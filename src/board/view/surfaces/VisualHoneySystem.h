// Honey and dye. Each is drawn as one surface over all cells that have such a piece.
#pragma once
#include "TileMesh.h"
#include "board/view/board/IVisualReveal.h"
#include "board/view/board/VisualBoard.h"
#include "board/view/board/VisualPiece.h"
#include "ui/sounds/SoundEffectAsset.h"

class PieceDefinition;

// Honey is above the pieces. During a game it can only be removed. It appears bit by bit, like
// clouds.
class VisualHoneySystem : public VisualSystem, public IVisualRevealSystem {
public:
    static void AddShaders();

    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override;
    void Clear() { pieces_.clear(); }

    void Hide(float speedModifier) override;
    void PreReveal() override { lastCount_ = -1; }
    Routine AnimateReveal(BoardRevealParams revealParams) override;
    void PostReveal() override {}
    bool RevealsAfterPieces() const override { return false; }

private:
    void DrawMesh();

    Ref<TileMesh> tileMesh_;
    float revealDuration_ = 1.5f;  // seconds
    int dissolveTextureSize_ = 512;
    std::vector<Piece*> pieces_;
    int lastCount_ = 0;
    Connection removed_;
};

// Dye is below the pieces, and spreads to new cells during the game.
class VisualSpreadableSystem : public VisualSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override;

private:
    struct Tile {
        Piece* piece;
        float amount;  // 1: complete
    };

    void BuildMesh();

    Ref<TileMesh> tileMesh_;
    float spreadDuration_ = 0.3f;  // seconds until a new cell is full
    SoundEffect spreadSound_;
    const PieceDefinition* spreadableDefinition_ = nullptr;
    std::vector<Tile> tiles_;
    bool isDirty_ = false;
    Connection added_, removed_;
};

// The views of single pieces. They draw nothing, because the systems above draw them all.
class VisualHoney : public VisualComponent {
    void OnInitialized() override {}
};
class VisualSpreadable : public VisualComponent, public IVisualPieceDontReveal {
    void OnInitialized() override {}
};
