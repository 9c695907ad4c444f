// Haptic feedback for refused moves, cleared clusters and merges. Other parts of the board's view
// use the same service.
#pragma once
#include "BoardFeedback.h"
#include "ClearedClusters.h"
#include "VisualBoard.h"

class GameboardHapticFeedback : public VisualSystem,
                                public IHapticFeedbackContainer,
                                public IHapticFeedbackComponent {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override;

    void Inject(IHapticFeedback& hapticFeedback) override { hapticFeedback_ = &hapticFeedback; }
    IHapticFeedback* GetHapticFeedback() const override { return hapticFeedback_; }

private:
    void OnInvalidTap(Coord coord);
    void Play(HapticFeedbackType type);

    HapticFeedbackType invalidSwapAndTap_ = HapticFeedbackType::Light;
    HapticFeedbackType clearCluster_ = HapticFeedbackType::Light;
    HapticFeedbackType mergeIntoPowerPiece_ = HapticFeedbackType::Light;
    std::string normalPiece_ = "n";  // taps on these are too frequent for feedback
    GameBoard* gameBoard_ = nullptr;
    IHapticFeedback* hapticFeedback_ = nullptr;
    ClearedClusters clearedClusters_;
    std::vector<Connection> connections_;
};
