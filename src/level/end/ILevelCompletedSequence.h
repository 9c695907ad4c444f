// After a win, a view shows one thing after another: the rewards, a present, a new piece. Each of
// these is a sequence. At the end, the player chooses what comes next.
#pragma once
#include "foundation/fibers/routine.h"
#include "ui/views/elements/IViewElements.h"

#include <map>
#include <memory>

class LevelCompletedViewWithSequences;
class LevelPlayingContext;

using LevelCompletedViewElements = IViewElementsController<LevelCompletedViewWithSequences>;

struct ILevelCompletedSequence {
    virtual ~ILevelCompletedSequence() = default;
    // If true, the next sequence starts without a tap. After the last one, the player always
    // chooses where to go.
    virtual bool FinishAutomatically() const = 0;
    virtual bool ShouldSequenceRun(const LevelPlayingContext& context) = 0;
    virtual Routine Start(LevelCompletedViewElements& viewController) = 0;
    // Runs after Start if the player must tap to go on, which is only possible once this has ended.
    virtual Routine BlockShowingInputOptions(LevelCompletedViewElements& viewController) = 0;
    // Not called for the last sequence if the player has chosen the next level.
    virtual Routine Finish(LevelCompletedViewElements& viewController, bool isLastSequence) = 0;
    // Called after the last sequence, even if the view was closed early.
    virtual void CleanUp() = 0;
};

// A sequence that adds to the rewards that are shown together.
struct ILevelCompletedSequenceWithRewards : ILevelCompletedSequence {
    virtual std::map<std::string, int> GetVisualRewards() = 0;  // amounts by item key
    // The rewards don't fly away while this is true, for example because a video may still
    // double them.
    virtual bool DelaysRewards() const { return false; }
};

struct ILevelCompletedSequences {
    virtual ~ILevelCompletedSequences() = default;
    virtual std::unique_ptr<ILevelCompletedSequence> GetNext() = 0;  // null after the last one
};

struct ILevelCompletedSequencesFactory {
    virtual ~ILevelCompletedSequencesFactory() = default;
    virtual std::unique_ptr<ILevelCompletedSequences> Create() = 0;
    // Creates the sequences that should run after this level.
    virtual std::vector<std::unique_ptr<ILevelCompletedSequence>> CreateAllValid(
        const LevelPlayingContext& context) = 0;
};

struct ILevelCompletedFlowPopups {
    virtual ~ILevelCompletedFlowPopups() = default;
    virtual Routine ShowAnyRequiredPopups() = 0;  // on the way to the next level
};
