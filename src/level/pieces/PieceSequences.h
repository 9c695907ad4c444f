// Two sequences that follow the rewards after a win: one shows how close the next new piece is, the
// other presents the piece once the player has reached it.
#pragma once
#include "IPieceProgressionController.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber_runner.h"
#include "level/end/ILevelCompletedSequence.h"

class PieceProgressionWidget;
class PieceUnlockedWidget;

class PieceProgressSequence : public ILevelCompletedSequence {
public:
    explicit PieceProgressSequence(IPieceProgressionController& progressionController)
        : progressionController_(progressionController) {}

    bool FinishAutomatically() const override { return true; }
    bool ShouldSequenceRun(const LevelPlayingContext& context) override;
    Routine Start(LevelCompletedViewElements& viewController) override;
    Routine BlockShowingInputOptions(LevelCompletedViewElements&) override { co_return; }
    Routine Finish(LevelCompletedViewElements&, bool isLastSequence) override;
    void CleanUp() override { fiberRunner_.Terminate(); }

private:
    Routine Show(Ref<PieceProgressionWidget> widget, LevelCompletedViewWithSequences* view);

    IPieceProgressionController& progressionController_;
    Ref<PieceProgressionWidget> widget_;
    bool skipped_ = false;
    FiberRunner fiberRunner_;
};

class PieceUnlockedSequence : public ILevelCompletedSequence {
public:
    explicit PieceUnlockedSequence(IPieceProgressionController& progressionController)
        : progressionController_(progressionController) {}

    bool FinishAutomatically() const override { return false; }
    bool ShouldSequenceRun(const LevelPlayingContext& context) override;
    Routine Start(LevelCompletedViewElements& viewController) override;
    Routine BlockShowingInputOptions(LevelCompletedViewElements&) override { co_return; }
    Routine Finish(LevelCompletedViewElements& viewController, bool isLastSequence) override;
    void CleanUp() override;

private:
    Routine HideWidget(LevelCompletedViewWithSequences* view, Routine leaving);

    IPieceProgressionController& progressionController_;
    Ref<PieceUnlockedWidget> widget_;
    bool wasShown_ = false;
};
