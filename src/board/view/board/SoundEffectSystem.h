// Plays all sounds of a board. It triggers those for swaps and cleared clusters itself.
#pragma once
#include "BoardFeedback.h"
#include "ClearedClusters.h"
#include "VisualBoard.h"
#include "VisualPiece.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "ui/sounds/SoundEffectAsset.h"

struct IManagedSoundEffectPlayer;

class SoundEffectSystem : public VisualSystem, public IGameBoardSoundPlayer {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override;

    void InjectDependencies(IManagedSoundEffectPlayer& player) { soundPlayer_ = &player; }
    void Play(const SoundEffectAsset* sound) override;

private:
    SoundEffect swap_, clearFormation_;
    IManagedSoundEffectPlayer* soundPlayer_ = nullptr;
    ClearedClusters clearedClusters_;
    Connection swapped_;
};

class SoundEffectSystemLifeCycleHandler final : ComponentLifecycleHandler<SoundEffectSystem> {
public:
    explicit SoundEffectSystemLifeCycleHandler(IManagedSoundEffectPlayer& player)
        : ComponentLifecycleHandler(InitializationTiming::FirstRun), player_(player) {}

private:
    void InitializeComponent(SoundEffectSystem& system) override {
        system.InjectDependencies(player_);
    }

    IManagedSoundEffectPlayer& player_;
};

// A component of pieces. Plays a sound when the piece is made by a merge or drops out of a
// container, and when it is hit, lands or dies.
class SoundReactions : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    SoundEffect spawn_, hit_, land_, death_;
    Connection wasHit_, landed_, dies_, busyStateChanged_;
};
