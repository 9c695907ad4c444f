// The view with the messages that people write to each other. It opens with the first message.
#pragma once
#include "foundation/fibers/routine.h"

struct StoryTextMessageActionData;

struct IStoryTextMessageViewController {
    virtual ~IStoryTextMessageViewController() = default;
    virtual Routine ShowView() = 0;
    // Ends when the message is there or, with waitForTap, when the player has tapped.
    virtual Routine ShowMessage(const StoryTextMessageActionData& data, bool waitForTap) = 0;
    virtual Routine CloseView() = 0;
    virtual void CleanUp() = 0;  // closes the view at once
    virtual void OnSkip() = 0;   // stops waiting for taps
    virtual bool WaitsForTap() const = 0;
};
