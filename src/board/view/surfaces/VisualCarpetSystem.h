// Draws the cloth under the pieces as one surface, and a second one where it takes more than one
// hit. New cloth unrolls from its bolt.
#pragma once
#include "TileMesh.h"
#include "board/view/board/IVisualReveal.h"
#include "board/view/board/VisualBoard.h"
#include "board/view/board/VisualPiece.h"
#include "engine/node/template_path.h"
#include "foundation/values/curve.h"

// The effect at the front of the cloth while a new board is revealed. Each row has its own.
class CarpetBoardRevealEffect : public Component {
public:
    void Members(MemberList& m) override;
    void SetHP(int hp);

private:
    Ref<Node> sprite1HP_, spriteMultiHP_;
};

class VisualCarpetSystem : public VisualSystem, public IVisualRevealSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override;

    void Clear() { pieces_.clear(); }
    void MakeDirty() { isDirty_ = true; }

    float SpawnAnimationDuration() const { return spawnAnimationDuration_; }  // seconds
    float SpawnSpreadRate() const { return spawnSpreadRate_; }                // cells per second

    void Hide(float speedModifier) override;
    void PreReveal() override {}
    Routine AnimateReveal(BoardRevealParams revealParams) override;
    void PostReveal() override {}
    bool RevealsAfterPieces() const override { return false; }

private:
    // One of the two surfaces.
    struct Layer {
        Ref<TileMesh> mesh;
        Curve spawnScale;        // the size of a new cell, from 0 to 1
        int hitPoints;           // shows cloth with at least this many
        int lastCount = 0;       // the number of cells when the layer was last drawn
        bool isGrowing = false;  // some cells were still growing when it was last drawn
    };

    std::vector<Piece*> PiecesOf(const Layer& layer) const;
    void SetShown(bool isShown) const;
    void Redraw(Layer& layer);
    void DrawRevealing(const Layer& layer, float front) const;
    Routine RevealLayer(const Layer* layer, float speed);
    Routine RevealFronts(float speed);

    Layer cloth_{.mesh = {}, .spawnScale = {}, .hitPoints = 0};
    Layer overlay_{.mesh = {}, .spawnScale = {}, .hitPoints = 2};
    float revealAnimationSpeed_ = 15;  // cells per second
    float spawnAnimationDuration_ = 0.5f, spawnSpreadRate_ = 6;
    TemplatePath revealEffect_;

    std::vector<Piece*> pieces_;
    VisualBoard* visualBoard_ = nullptr;
    bool revealsCarpet_ = true;  // set by the last reveal
    bool isRevealing_ = false, isDirty_ = true;
    float edgeBlend_ = 1;
    Connection added_, removed_;
};

// A component of each piece of cloth that tracks how much of it has appeared.
class VisualCarpet : public VisualComponent, public IVisualPieceDontReveal {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void RevealPiece() { revealAnimationFiber_.Start(RevealAnimation()); }

    bool IsWaiting() const { return revealDelay_ > 0; }  // until it's its turn to appear
    float RevealRatio() const { return revealRatio_; }

private:
    Routine RevealAnimation();

    TemplatePath spawnEffect_;
    float revealDuration_ = 1, revealDelay_ = 0;  // seconds
    float revealRatio_ = 1;
    Fiber revealAnimationFiber_;
};
