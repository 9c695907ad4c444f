#include "SoundEffectSystem.h"

#include "board/game/GameBoard.h"
#include "board/matching/MatchStates.h"
#include "board/power/PowerPieceContainer.h"
#include "story/media/IManagedSoundEffectPlayer.h"

void SoundEffectSystem::Members(MemberList& m) {
    m("swap", swap_);
    m("clearFormation", clearFormation_);
}

void SoundEffectSystem::Initialize(GameBoard& gameBoard, VisualBoard&) {
    swapped_ = gameBoard.Input().OnSwap.Connect([this] { Play(swap_); });
    clearedClusters_.StartCounting(gameBoard);
}

void SoundEffectSystem::OnUpdate() {
    for (int left = clearedClusters_.TakeCount(); left > 0; --left) Play(clearFormation_);
}

void SoundEffectSystem::Play(const SoundEffectAsset* sound) {
    if (soundPlayer_) soundPlayer_->Play(sound);
}

void SoundReactions::Members(MemberList& m) {
    m("spawn", spawn_);
    m("hit", hit_);
    m("land", land_);
    m("gone", death_);
}

void SoundReactions::OnInitialized() {
    IGameBoardSoundPlayer& player = GetVisualBoard().SoundPlayer();
    Piece& piece = GetPiece();
    wasHit_ = piece.WasHit.Connect([this, &player](const HitInfo&) { player.Play(hit_); });
    landed_ = GetVisualPiece().Landed.Connect([this, &player] { player.Play(land_); });
    dies_ = piece.DeathSequenceStarted.Connect([this, &player] { player.Play(death_); });
    busyStateChanged_ = piece.Busyness().BusyStateChanged.Connect([this, &player, &piece] {
        const IBusyState* const state = piece.Busyness().Get().get();
        if (dynamic_cast<const MergeSpawnBusyState*>(state) ||
            dynamic_cast<const SpawnDropAnimationBusyState*>(state))
            player.Play(spawn_);
    });
}
