// The one view with what people write to each other. It opens with the first message.
#pragma once
#include "foundation/fibers/routine.h"

struct StoryTextMessageActionData;

struct IStoryTextMessageViewController {
    virtual ~IStoryTextMessageViewController() = default;
    virtual Routine ShowView() = 0;
    // Ends when it lies there, or when the player has seen it.
    virtual Routine ShowMessage(const StoryTextMessageActionData& data, bool waitForTap) = 0;
    virtual Routine CloseView() = 0;
    virtual void CleanUp() = 0;  // at once
    virtual void OnSkip() = 0;   // nobody waits for a tap any more
    virtual bool WaitsForTap() const = 0;
};
