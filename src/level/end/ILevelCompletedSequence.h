// After a won level its view shows one thing after another: what was paid, a present, a new piece.
// Each is a sequence; at the end the player says what comes next.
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
    virtual bool FinishAutomatically() const = 0;  // waits for the player only as the last one
    virtual bool ShouldSequenceRun(const LevelPlayingContext& context) = 0;
    virtual Routine Start(LevelCompletedViewElements& viewController) = 0;
    // Between Start and the moment when the player may go on.
    virtual Routine BlockShowingInputOptions(LevelCompletedViewElements& viewController) = 0;
    // Not for the last one, if the next level was chosen.
    virtual Routine Finish(LevelCompletedViewElements& viewController, bool isLastSequence) = 0;
    virtual void CleanUp() = 0;  // always, after the last one
};

// Adds to the rewards that are lined up together.
struct ILevelCompletedSequenceWithRewards : ILevelCompletedSequence {
    virtual std::map<std::string, int> GetVisualRewards() = 0;  // amounts by key
    // As long as this is true nothing flies away, such as coins that a video is about to double.
    virtual bool MustBeWaitedFor() const { return false; }
};

struct ILevelCompletedSequences {
    virtual ~ILevelCompletedSequences() = default;
    virtual std::unique_ptr<ILevelCompletedSequence> GetNext() = 0;  // null after the last one
};

struct ILevelCompletedSequencesFactory {
    virtual ~ILevelCompletedSequencesFactory() = default;
    virtual std::unique_ptr<ILevelCompletedSequences> Create() = 0;
    // Those that take part, new ones each time.
    virtual std::vector<std::unique_ptr<ILevelCompletedSequence>> CreateAllValid(
        const LevelPlayingContext& context) = 0;
};

struct ILevelCompletedFlowPopups {
    virtual ~ILevelCompletedFlowPopups() = default;
    virtual Routine ShowAnyRequiredPopups() = 0;  // on the way to the next level
};
